import { type BrowserPlugin, type OpenOptions } from '@capacitor/browser';
import { registerPlugin, WebPlugin } from '@capacitor/core';

/**
 * Replaces the phone's in-app browser when the shop runs in a browser. Opens the URL in a new tab, and reports when the
 * customer closes the tab.
 */
class BrowserTab extends WebPlugin implements BrowserPlugin {
  private tab?: Window;

  async open({ url }: OpenOptions): Promise<void> {
    const tab = window.open(url);
    if (!tab) throw this.unavailable('The browser allows no new tab');
    this.tab = tab;
    const watch = setInterval(() => {
      if (!tab.closed) return;
      clearInterval(watch);
      this.notifyListeners('browserFinished', null);
    }, 500);
  }

  async close(): Promise<void> {
    this.tab?.close();
  }
}

/**
 * The phone's in-app browser. Don't import it from its package: in a browser, the package never reports that the
 * customer has closed the page.
 */
export const InAppBrowser = registerPlugin<BrowserPlugin>('Browser', { web: () => new BrowserTab() });
