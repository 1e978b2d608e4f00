import assert from 'node:assert/strict';
import { spawn } from 'node:child_process';
import type { ChildProcess } from 'node:child_process';
import { once } from 'node:events';
import { join } from 'node:path';
import type { Readable } from 'node:stream';
import type { TestContext } from 'node:test';
import { setTimeout } from 'node:timers/promises';
import { findProgram } from '../../tools/find-program.ts';

const PORT = '4401';

/** In ms. Long, for slow or busy machines. */
const PATIENCE = 60_000;

const IPHONE =
  'Mozilla/5.0 (iPhone; CPU iPhone OS 18_5 like Mac OS X) AppleWebKit/605.1.15 (KHTML, like Gecko) Version/18.5 Mobile/15E148 Safari/604.1';

/** Repeats an attempt until it succeeds. */
export const eventually = async <T>(attempt: () => Promise<T>): Promise<T> => {
  for (const end = Date.now() + PATIENCE; ; await setTimeout(50)) {
    try {
      return await attempt();
    } catch (error) {
      if (Date.now() > end) throw error;
    }
  }
};

/** Sends a command of the WebDriver protocol: https://www.w3.org/TR/webdriver2/#endpoints */
const send = async (method: 'GET' | 'POST' | 'DELETE', path: string, body = {}) => {
  const response = await fetch(`http://localhost:${PORT}${path}`, {
    method,
    signal: AbortSignal.timeout(PATIENCE),
    ...(method === 'POST' && { body: JSON.stringify(body) }),
  });
  const { value } = await response.json();
  if (!response.ok) throw new Error(`${value.error}: ${value.message}`);
  return value;
};

/** Starts the driver of Safari on a Mac, elsewhere that of WebKitGTK. Returns the options for its browser. */
const startDriver = async (processes: ChildProcess[]): Promise<object> => {
  if (process.platform === 'darwin') {
    processes.push(spawn('safaridriver', ['-p', PORT], { stdio: 'inherit' }));
    return { browserName: 'safari' };
  }

  const packages = 'webkit2gtk-driver xvfb';
  const driver = findProgram(['WebKitWebDriver'], packages);
  // Xvfb is an invisible screen. It writes its number to the fourth stream as soon as it is ready.
  const screen = spawn(findProgram(['Xvfb'], packages), ['-displayfd', '3'], {
    stdio: ['ignore', 'ignore', 'ignore', 'pipe'],
  });
  processes.push(screen);
  const [display] = await once(screen.stdio[3] as Readable, 'data');
  const env = {
    DISPLAY: `:${display}`.trim(),
    XDG_CONFIG_HOME: join(import.meta.dirname, 'config'),
    // Without a graphics card, drawing by OpenGL crashes now and then.
    WEBKIT_DISABLE_COMPOSITING_MODE: '1',
    WEBKIT_SKIA_ENABLE_CPU_RENDERING: '1',
  };
  processes.push(spawn(driver, ['-p', PORT], { stdio: 'ignore', env: { ...process.env, ...env } }));
  return { 'webkitgtk:browserOptions': { args: ['--automation', `--user-agent=${IPHONE}`] } };
};

/**
 * Runs in the browser. Finds the button, link or field with this name or text. Returns null while anything moves,
 * because a press could miss its target.
 */
const findTarget = (name: string): HTMLElement | null => {
  const isMoving = ({ playState, effect }: Animation) =>
    playState === 'running' && effect?.getComputedTiming().endTime !== Infinity;
  if (document.getAnimations().some(isMoving)) return null;

  const layer = [...document.querySelectorAll('[role=dialog]:not([inert])')].at(-1) ?? document.body;
  const named = [...layer.querySelectorAll<HTMLElement>('*')].filter(
    (element) =>
      (element.ariaLabel ?? element.textContent).replace(/\s+/g, ' ').trim() === name &&
      element.checkVisibility({ visibilityProperty: true }),
  );
  const innermost = named.find((element) => !named.some((other) => other !== element && element.contains(other)));
  const target = innermost instanceof HTMLLabelElement ? innermost.control : innermost;
  if (!target) return null;

  // The driver itself scrolls only the window, but each page of the app scrolls in an element.
  target.scrollIntoView({ block: 'center', behavior: 'instant' });

  // If something loads right now and moves the target, the press hits something else: stop this press.
  const page = Object.assign(window, { target, isMissed: true });
  const checkPress = (click: Event) => {
    page.isMissed = !page.target.contains(click.target as Node);
    if (page.isMissed) click.stopImmediatePropagation();
    if (page.isMissed) click.preventDefault();
  };
  addEventListener('click', checkPress, { capture: true, once: true });
  return target;
};

/** Opens a browser with the engine of every iPhone, until the test ends. */
export const openWebKit = async (test: TestContext) => {
  const processes: ChildProcess[] = [];
  let session = '';
  test.after(async () => {
    if (session) await send('DELETE', session).catch(console.error);
    await Promise.all(processes.map((child) => child.kill() && once(child, 'exit')));
  });

  const alwaysMatch = await startDriver(processes);
  await eventually(() => send('GET', '/status'));
  session = `/session/${(await send('POST', '/session', { capabilities: { alwaysMatch } })).sessionId}`;
  const command = (path: string, body?: object) => send('POST', `${session}/${path}`, body);
  await command('window/rect', { width: 390, height: 844 });

  const run = (script: (...args: string[]) => unknown, ...args: string[]) =>
    command('execute/sync', { script: `return (${script})(...arguments)`, args });
  /** Returns the text that the customer sees. */
  const text = (): Promise<string> => run(() => document.body.innerText);
  return {
    open: (url: string) => command('url', { url }),
    back: () => command('back'),
    text,
    /** Waits until the customer sees this text. */
    see: (wanted: RegExp) => eventually(async () => assert.match(await text(), wanted)),
    press: (name: string) =>
      eventually(async () => {
        const target = await run(findTarget, name);
        assert(target, `"${name}" isn't there, or something is moving`);
        await command(`element/${Object.values(target)[0]}/click`);
        // Undefined if the press has opened another document.
        const isMissed = await run(() => Reflect.get(window, 'isMissed'));
        assert(!isMissed, `"${name}" moved away from the press`);
      }),
    /** Types into the field that has the focus. */
    type: (text: string) => {
      const actions = [...text].flatMap((value) => ['keyDown', 'keyUp'].map((type) => ({ type, value })));
      return command('actions', { actions: [{ type: 'key', id: 'keyboard', actions }] });
    },
  };
};
