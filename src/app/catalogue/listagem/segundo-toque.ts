/** As long as the second press of a double tap may take. */
const INTERVALO = 500;

/** For a press that leads away: the second of a double tap was meant for the page that went, not for what lies there. */
export const ignorarSegundoToque = (): void => {
  const ignorar = (toque: MouseEvent) => {
    if (toque.detail < 2) return;
    toque.preventDefault();
    toque.stopPropagation();
  };
  document.addEventListener('click', ignorar, { capture: true });
  setTimeout(() => document.removeEventListener('click', ignorar, { capture: true }), INTERVALO);
};
