/** Pixels that a hand may stray in a press. */
const TREMOR = 5;

/**
 * The end of a drag opens nothing: neither a card, which doesn't hear of it, nor the link that lies under it. The
 * pointer's way counts, for a strip may have nowhere to go. A finger's drag is no click in the first place.
 */
export function ignoreDrags(strip: HTMLElement): void {
  let pressed: PointerEvent | undefined;
  // Not "mousedown": whoever moves the slides may have prevented that one.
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
