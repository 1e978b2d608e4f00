import { end, findProgram, isProgram } from './find-program.ts';

/**
 * Finds the browser for the browser tests: the one that CHROMIUM_PATH names, a Chromium on PATH, or on a Mac and on Windows
 * the installed Chrome, which isn't on PATH there.
 */
export function findBrowser(): { executablePath: string } | { channel: string } {
  const named = process.env['CHROMIUM_PATH'];
  if (named) return isProgram(named) ? { executablePath: named } : end(`CHROMIUM_PATH names no program: ${named}`);
  if (process.platform !== 'linux') return { channel: 'chrome' };
  const names = ['chromium', 'chromium-browser', 'google-chrome'];
  return { executablePath: findProgram(names, 'chromium', ', or name one in CHROMIUM_PATH') };
}
