/** In pixels. A mouse that moves no further during a press is not dragging. */
const TREMOR = 5;

/**
 * Drops the click at the end of a drag with the mouse, because it would open the card or link under the pointer. After
 * a drag with a finger, the browser sends no click.
 */
export function ignoreDrags(strip: HTMLElement): void {
  let pressed: PointerEvent | undefined;
  // Not "mousedown": the carousel's library may have cancelled it.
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
