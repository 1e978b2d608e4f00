import { fetchWithRetry } from './fetch-with-retry';

const [opening] = performance.getEntriesByType('navigation') as PerformanceNavigationTiming[];

const isReachable = (): Promise<boolean> =>
  fetchWithRetry(location.href, { cache: 'no-store' }).then(
    ({ status }) => status < 500,
    () => false,
  );

/** Shows a text in place of the grey outline. Does nothing once the app has started. */
function tell(text: string): void {
  const notice = document.createElement('p');
  notice.role = 'alert';
  notice.style.cssText = 'margin: 40vh 30px 0; text-align: center; font-family: sans-serif';
  notice.textContent = text;
  document.getElementById('outline')?.replaceWith(notice);
}

/**
 * Called if the app's code couldn't be loaded. Reloads the page once. If that fails too, or the host doesn't answer,
 * tells the customer, and reloads as soon as the host can be reached.
 */
async function startAnew(): Promise<void> {
  if ((await isReachable()) && opening?.type !== 'reload') return location.reload();

  tell('Algo deu errado. Não conseguimos carregar as informações. Verifique sua conexão e tente novamente.');
  addEventListener('online', () => location.reload());
  // Also check every 20 s: if only the host was down, the device stayed online and raises no `online` event.
  setInterval(async () => {
    if (await isReachable()) location.reload();
  }, 20_000);
}

// Listen in the capture phase (`true`), because a script's `error` event doesn't bubble.
addEventListener(
  'error',
  ({ target, error }) => {
    // Only the app's own scripts are modules: ignore the failure of any other script.
    if (target instanceof HTMLScriptElement && target.type === 'module') void startAnew();
    // A file whose preload has failed is requested once more: otherwise, Safari wouldn't request it again even after a
    // reload. `cache` replaces what another browser may have stored: a page that the host sent instead of a script.
    else if (target instanceof HTMLLinkElement) void fetch(target.href, { cache: 'reload' }).catch(() => undefined);
    // Chrome before 94 and an iPhone before iOS 16.4 can't read the app's code. Android updates its browser, and the
    // part of it that phone apps use, in the Play Store; an iPhone's browser comes with the system.
    else if (error instanceof SyntaxError) {
      const browser = 'o Google Chrome e o Android System WebView na Play Store';
      const outdated = navigator.userAgent.includes('Android') ? browser : 'o sistema do seu aparelho';
      tell(`Para usar este aplicativo, atualize ${outdated}.`);
    }
  },
  true,
);
