/**
 * The app's own code didn't arrive, and nothing else is there to say so: its address is loaded anew, once. Where that
 * fails too, or no host answers, the customer is told, and the app comes with the connection.
 */
const [opening] = performance.getEntriesByType('navigation') as PerformanceNavigationTiming[];

async function startAnew(): Promise<void> {
  const isReachable = await fetch(location.href, { cache: 'no-store' }).then(
    ({ status }) => status < 500,
    () => false,
  );
  if (isReachable && opening?.type !== 'reload') return location.reload();

  const notice = document.createElement('p');
  notice.role = 'alert';
  notice.style.cssText = 'margin: 40vh 30px 0; text-align: center; font-family: sans-serif';
  notice.textContent =
    'Algo deu errado. Não conseguimos carregar as informações. Verifique sua conexão e tente novamente.';
  document.getElementById('outline')?.replaceWith(notice);
  addEventListener('online', () => location.reload());
}

// It reaches the window only on its way down. Scripts of others come without a module.
addEventListener(
  'error',
  ({ target }) => {
    if (target instanceof HTMLScriptElement && target.type === 'module') void startAnew();
  },
  true,
);
