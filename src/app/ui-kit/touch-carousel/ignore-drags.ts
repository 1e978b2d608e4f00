/** In pixels. If the mouse moves no further than this during a press, the press is a click, not a drag. */
const TREMOR = 5;

/**
 * Drops the click at the end of a drag with the mouse, because it would open the card or link under the pointer. After
 * a drag with a finger, the browser sends no click.
 */
export function ignoreDrags(strip: HTMLElement): void {
  let pressed: PointerEvent | undefined;
  // Listen for "pointerdown", because the browser sends no "mousedown" if the carousel's library has cancelled the
  // press.
  strip.addEventListener('pointerdown', (event) => (pressed = event.pointerType === 'mouse' ? event : undefined), true);
  strip.addEventListener(
    'click',
    (event) => {
      const isKeyboard = !event.detail;
      if (!pressed || isKeyboard) return;
      if (Math.hypot(event.clientX - pressed.clientX, event.clientY - pressed.clientY) <= TREMOR) return;
      event.stopPropagation();
      event.preventDefault();
    },
    true,
  );
}
