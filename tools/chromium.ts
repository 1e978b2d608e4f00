import { end, findProgram, isProgram } from './find-program.ts';

/** Finds the browser for the browser tests: CHROMIUM_PATH, or a Chromium on PATH. */
export function findChromium(): string {
  const named = process.env['CHROMIUM_PATH'];
  if (named) return isProgram(named) ? named : end(`CHROMIUM_PATH names no program: ${named}`);
  return findProgram(['chromium', 'chromium-browser', 'google-chrome'], 'chromium', ', or name one in CHROMIUM_PATH');
}
