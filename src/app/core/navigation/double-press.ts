import { TIME_TO_SEE } from '@app/core/navigation/time-to-see';

/** How far apart two taps of one double tap may lie, in pixels. */
const MAX_DISTANCE = 20;

const LAYER = 'ion-router-outlet > *, [role=dialog]';

/** What lies under the finger: a page or a window over it, the step that it shows, and the button. */
const findTarget = (element: Element) => {
  const layer = element.closest(LAYER);
  const step = layer?.querySelector('[data-step]')?.getAttribute('data-step');
  // The tabs lie outside of the pages: they count as part of the page that is open.
  return { layer: layer ?? location.pathname, step, button: element.closest('button') };
};

const nameOf = (button: Element | null) => button && (button.ariaLabel ?? button.textContent);

/**
 * Drops the second press of a double press where the first one has brought up something else under the finger: another
 * page, step, window or button.
 */
export const ignoreDoublePresses = (): void => {
  let last: { press: PointerEvent; target: ReturnType<typeof findTarget>; buttons: Set<Element | null> } | undefined;

  const isStray = (press: MouseEvent): boolean => {
    if (!last) return false;
    const { layer, step, button } = findTarget(press.target as Element);
    // A browser counts a mouse's clicks in `detail`. Many phones send 1 with every tap: there time and distance tell.
    const isTap = last.press.pointerType !== 'mouse' && (press as PointerEvent).pointerType !== 'mouse';
    const isQuick = press.timeStamp - last.press.timeStamp < TIME_TO_SEE;
    const isNear = Math.hypot(press.x - last.press.x, press.y - last.press.y) < MAX_DISTANCE;
    if (press.detail < 2 && !(isTap && isQuick && isNear)) return false;

    // A button that was only drawn anew is a new element with the same name.
    const isReplaced =
      last.target.button?.isConnected === false &&
      (nameOf(button) !== nameOf(last.target.button) || last.buttons.has(button));
    return layer !== last.target.layer || step !== last.target.step || isReplaced;
  };

  // The focus moves with "mousedown": a field that has just got the focus would lose it, and show an error if empty.
  document.addEventListener('mousedown', (press) => isStray(press) && press.preventDefault(), { capture: true });
  document.addEventListener(
    'click',
    (press: PointerEvent) => {
      if (!press.detail) return; // by keyboard, or by the program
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
