/** As long as a page's answers may take. */
const ESPERA = 8000;
const GESTOS = ['wheel', 'touchstart', 'pointerdown', 'keydown'];

export const rolagemDe = (pagina: HTMLElement): HTMLElement | null =>
  pagina.querySelector<HTMLElement>('.qor-page-content');

/** A page that is built anew grows while its answers come: it is led to its place until the customer takes over. */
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
