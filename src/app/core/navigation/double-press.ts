import { TIME_TO_SEE } from '@app/core/navigation/time-to-see';

/** In pixels: how far apart the two taps of a double tap may be. */
const MAX_DISTANCE = 20;

const LAYER = 'ion-router-outlet > *, [role=dialog]';

/** What was pressed: the page or dialog, the step that it shows, and the button. */
const findTarget = (element: Element) => {
  const layer = element.closest(LAYER);
  const step = layer?.querySelector('[data-step]')?.getAttribute('data-step');
  // The tabs at the foot of the screen are outside of the pages: treat them as part of the open page.
  return { layer: layer ?? location.pathname, step, button: element.closest('button') };
};

const nameOf = (button: Element | null) => button && (button.ariaLabel ?? button.textContent);

/**
 * Ignores the second press of a double press if the first press has put something else under the finger: another page,
 * step, dialog or button.
 */
export const ignoreDoublePresses = (): void => {
  let last: { press: PointerEvent; target: ReturnType<typeof findTarget>; buttons: Set<Element | null> } | undefined;

  const isStray = (press: MouseEvent): boolean => {
    if (!last) return false;
    const { layer, step, button } = findTarget(press.target as Element);
    // `detail` counts the quick clicks of a mouse. Many phones always send 1: compare the time and place of taps
    // instead.
    const isTap = last.press.pointerType !== 'mouse' && (press as PointerEvent).pointerType !== 'mouse';
    const isQuick = press.timeStamp - last.press.timeStamp < TIME_TO_SEE;
    const isNear = Math.hypot(press.x - last.press.x, press.y - last.press.y) < MAX_DISTANCE;
    if (press.detail < 2 && !(isTap && isQuick && isNear)) return false;

    // A new element with the same name is the same button, which Angular has rendered again.
    const isReplaced =
      last.target.button?.isConnected === false &&
      (nameOf(button) !== nameOf(last.target.button) || last.buttons.has(button));
    return layer !== last.target.layer || step !== last.target.step || isReplaced;
  };

  // Also ignore the "mousedown" of a stray press. It would take the focus from a field that the first press has
  // focused, and an empty field would then show an error.
  document.addEventListener('mousedown', (press) => isStray(press) && press.preventDefault(), { capture: true });
  document.addEventListener(
    'click',
    (press: PointerEvent) => {
      if (!press.detail) return; // a press by keyboard, or `click()`
      if (isStray(press)) {
        press.preventDefault();
        press.stopPropagation();
      }
      last = {
        press,
        target: findTarget(press.target as Element),
        buttons: new Set(document.querySelectorAll('button')),
      };
    },
    { capture: true },
  );
};
