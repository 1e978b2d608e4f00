import { type BrowserPlugin, type OpenOptions } from '@capacitor/browser';
import { registerPlugin, WebPlugin } from '@capacitor/core';

/** Replaces the plugin in a browser: opens the outside page in a tab, and reports when the tab is closed. */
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
 * The phone's in-app browser. Not imported from the package, whose code for browsers never reports that the page was
 * closed.
 */
export const InAppBrowser = registerPlugin<BrowserPlugin>('Browser', { web: () => new BrowserTab() });
