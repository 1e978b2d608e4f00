/** In ms. The page's data may take this long to arrive. */
const ESPERA = 8000;
const GESTOS = ['wheel', 'touchstart', 'pointerdown', 'keydown'];

export const rolagemDe = (pagina: HTMLElement): HTMLElement | null => {
  const conteudo = pagina.querySelector<HTMLElement>('.qor-page-content');
  // In a low window, the content may scroll together with what stands below it.
  return conteudo && getComputedStyle(conteudo).overflowY === 'visible' ? conteudo.parentElement : conteudo;
};

/**
 * Restores the scroll position `topo` of a page whose elements had to be created anew. Repeats this while the page
 * grows with its data, until the customer scrolls, taps or types.
 */
export const voltarARolagem = (pagina: HTMLElement, topo: number): void => {
  const inicio = performance.now();
  const rolar = setInterval(() => {
    const conteudo = rolagemDe(pagina);
    if (!pagina.isConnected || performance.now() - inicio > ESPERA) parar();
    else if (conteudo && conteudo.scrollTop !== topo) conteudo.scrollTop = topo;
  }, 50);
  const parar = () => {
    clearInterval(rolar);
    for (const gesto of GESTOS) removeEventListener(gesto, parar, true);
  };
  for (const gesto of GESTOS) addEventListener(gesto, parar, { capture: true, passive: true });
};
