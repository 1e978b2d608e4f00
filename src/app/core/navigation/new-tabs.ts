/**
 * Lets the browser open a link in a new tab or window if the customer presses it with Ctrl, ⌘ or Shift. Call this
 * before anything else listens for clicks: the app's own listeners would open the link in the same tab.
 */
export const leaveNewTabsToBrowser = (): void =>
  document.addEventListener(
    'click',
    (press) => {
      const isForNewTab = press.ctrlKey || press.metaKey || press.shiftKey;
      if (isForNewTab && (press.target as Element).closest('a[href]')) press.stopImmediatePropagation();
    },
    { capture: true },
  );
