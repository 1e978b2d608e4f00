import { TIME_TO_SEE } from '@app/core/device/time-to-see';

/** What a press belongs to: a page, or what lies over it. */
const CAMADA = 'ion-router-outlet > *, [role=dialog]';

/** How far a finger strays between two quick taps. */
const DESVIO = 20;

const nome = (botao?: Element | null) => botao && (botao.ariaLabel ?? botao.textContent);
const botoes = () => new Set<Element | null>(document.querySelectorAll('button'));

/** The second of a double press was meant for what the first has hit, not for what lies there since. */
export const ignorarSegundoToque = (): void => {
  let tocada: Element | string | undefined;
  let apertado: Element | null | undefined;
  let aoLado = new Set<Element | null>();
  let anterior: PointerEvent | undefined;
  const ouvir = (toque: PointerEvent) => {
    if (!toque.detail) return; // by keyboard, or by the program
    // What frames the pages, as the tabs do, belongs to the one that is open.
    const alvo = toque.target as Element;
    const camada = alvo.closest(CAMADA) ?? location.pathname;
    const botao = alvo.closest('button');
    // The browser counts a mouse's presses. Many phones call every tap a first one: there time and place tell.
    const isSegundo =
      toque.detail > 1 ||
      (anterior &&
        toque.pointerType !== 'mouse' &&
        toque.timeStamp - anterior.timeStamp < TIME_TO_SEE &&
        Math.hypot(toque.x - anterior.x, toque.y - anterior.y) < DESVIO);
    anterior = toque;
    // One that is only drawn anew keeps its name; one that has moved up was there before.
    const isOutro = apertado?.isConnected === false && (nome(botao) !== nome(apertado) || aoLado.has(botao));
    if (isSegundo && (camada !== tocada || isOutro)) {
      toque.preventDefault();
      toque.stopPropagation();
      // A third press is meant for what lies there.
      if (camada === tocada) apertado = botao;
    } else [tocada, apertado, aoLado] = [camada, botao, botoes()];
  };
  document.addEventListener('click', ouvir, { capture: true });
};
