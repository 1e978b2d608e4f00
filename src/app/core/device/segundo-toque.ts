/** What a press belongs to: a page, or what lies over it. */
const CAMADA = '.ion-page, [role=dialog]';

/** The second of a double press was meant for what the first has hit, not for what lies there since. */
export const ignorarSegundoToque = (): void => {
  let tocada: Element | null = null;
  const ouvir = (toque: MouseEvent) => {
    const camada = (toque.target as Element).closest(CAMADA);
    if (toque.detail < 2) tocada = camada;
    else if (camada !== tocada) {
      toque.preventDefault();
      toque.stopPropagation();
    }
  };
  document.addEventListener('click', ouvir, { capture: true });
};
