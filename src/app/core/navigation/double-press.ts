import { TIME_TO_SEE } from '@app/core/navigation/time-to-see';

/** In pixels: how far apart the two taps of a double tap may be. */
const MAX_DISTANCE = 20;

const LAYER = 'ion-router-outlet > *, [role=dialog]';

/** Returns what was pressed: the page or dialog, the step that the page shows, and the button. */
const findTarget = (element: Element) => {
  const layer = element.closest(LAYER);
  const step = layer?.querySelector('[data-step]')?.getAttribute('data-step');
  // The tabs at the bottom of the screen lie outside of the pages: treat them as part of the open page.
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
    // `detail` is 2 for the second click of a double click. Many phones always send 1, so compare the time and place of
    // taps.
    const isTap = last.press.pointerType !== 'mouse' && (press as PointerEvent).pointerType !== 'mouse';
    const isQuick = press.timeStamp - last.press.timeStamp < TIME_TO_SEE;
    const isNear = Math.hypot(press.x - last.press.x, press.y - last.press.y) < MAX_DISTANCE;
    if (press.detail < 2 && !(isTap && isQuick && isNear)) return false;

    // Angular may replace a button by a new element when it renders the page again. If the name is the same, treat both
    // elements as the same button.
    const isReplaced =
      last.target.button?.isConnected === false &&
      (nameOf(button) !== nameOf(last.target.button) || last.buttons.has(button));
    return layer !== last.target.layer || step !== last.target.step || isReplaced;
  };

  // Also ignore the "mousedown" of an ignored press. Otherwise the press would take the focus from the field that the
  // first press has focused, and an empty field would show an error.
  document.addEventListener('mousedown', (press) => isStray(press) && press.preventDefault(), { capture: true });
  document.addEventListener(
    'click',
    (press: PointerEvent) => {
      if (!press.detail) return; // pressed by the keyboard, or by a call of `click()`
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
