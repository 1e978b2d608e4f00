import { type BrowserPlugin, type OpenOptions } from '@capacitor/browser';
import { registerPlugin, WebPlugin } from '@capacitor/core';

/** What answers in a browser: a tab of its own for the outside page, and word of its end as on a phone. */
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

/** The phone's in-app browser. Its package would register it with an answer for browsers that never tells of the end. */
export const InAppBrowser = registerPlugin<BrowserPlugin>('Browser', { web: () => new BrowserTab() });
