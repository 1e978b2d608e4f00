import { fetchWithRetry } from './fetch-with-retry';

const [opening] = performance.getEntriesByType('navigation') as PerformanceNavigationTiming[];

const isReachable = (): Promise<boolean> =>
  fetchWithRetry(location.href, { cache: 'no-store' }).then(
    ({ status }) => status < 500,
    () => false,
  );

/**
 * Called if the app's code couldn't be loaded. Reloads the page once. If that fails too, or the host doesn't answer,
 * tells the customer, and reloads as soon as the host can be reached.
 */
async function startAnew(): Promise<void> {
  if ((await isReachable()) && opening?.type !== 'reload') return location.reload();

  const notice = document.createElement('p');
  notice.role = 'alert';
  notice.style.cssText = 'margin: 40vh 30px 0; text-align: center; font-family: sans-serif';
  notice.textContent =
    'Algo deu errado. Não conseguimos carregar as informações. Verifique sua conexão e tente novamente.';
  document.getElementById('outline')?.replaceWith(notice);
  addEventListener('online', () => location.reload());
  // Also check every 20 s: if only the host was down, the device stayed online and raises no `online` event.
  setInterval(async () => {
    if (await isReachable()) location.reload();
  }, 20_000);
}

// Call `startAnew` if one of the app's scripts can't be loaded. Listen in the capture phase (`true`), because a
// script's `error` event doesn't bubble.
addEventListener(
  'error',
  ({ target }) => {
    // Only the app's own scripts are modules: ignore the failure of any other script.
    if (target instanceof HTMLScriptElement && target.type === 'module') void startAnew();
  },
  true,
);
