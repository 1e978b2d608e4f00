import { insist } from './insist';

const [opening] = performance.getEntriesByType('navigation') as PerformanceNavigationTiming[];

const isReachable = (): Promise<boolean> =>
  insist(location.href, { cache: 'no-store' }).then(
    ({ status }) => status < 500,
    () => false,
  );

/**
 * For a start whose own code didn't load. Reloads the page once; if that fails too, or the host doesn't answer, tells the
 * customer and reloads as soon as the host can be reached.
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
  // The `online` event doesn't come when the network only lost the answers: check every 20 s too.
  setInterval(async () => {
    if (await isReachable()) location.reload();
  }, 20_000);
}

// Capture phase (`true`): a script's error doesn't bubble. The app's own scripts are modules, foreign ones aren't.
addEventListener(
  'error',
  ({ target }) => {
    if (target instanceof HTMLScriptElement && target.type === 'module') void startAnew();
  },
  true,
);
