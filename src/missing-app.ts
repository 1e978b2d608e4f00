import { insist } from './insist';

/**
 * The app's own code didn't arrive, and nothing else is there to say so: its address is loaded anew, once. Where that
 * fails too, or no host answers, the customer is told, and the app comes as soon as it can.
 */
const [opening] = performance.getEntriesByType('navigation') as PerformanceNavigationTiming[];

const isReachable = (): Promise<boolean> =>
  insist(location.href, { cache: 'no-store' }).then(
    ({ status }) => status < 500,
    () => false,
  );

async function startAnew(): Promise<void> {
  if ((await isReachable()) && opening?.type !== 'reload') return location.reload();

  const notice = document.createElement('p');
  notice.role = 'alert';
  notice.style.cssText = 'margin: 40vh 30px 0; text-align: center; font-family: sans-serif';
  notice.textContent =
    'Algo deu errado. Não conseguimos carregar as informações. Verifique sua conexão e tente novamente.';
  document.getElementById('outline')?.replaceWith(notice);
  addEventListener('online', () => location.reload());
  // Nothing tells of a network that has only swallowed answers.
  setInterval(async () => {
    if (await isReachable()) location.reload();
  }, 20_000);
}

// It reaches the window only on its way down. Scripts of others come without a module.
addEventListener(
  'error',
  ({ target }) => {
    if (target instanceof HTMLScriptElement && target.type === 'module') void startAnew();
  },
  true,
);
