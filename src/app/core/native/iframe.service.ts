import { Injectable } from '@angular/core';

export interface IframeOptions {
  /** False when left out. */
  isLoginRequired?: boolean;
  /** Opens the app's own page for this outside page, not the in-app browser. */
  iframeId?: number | null;
  /** True when left out. */
  navigateHomeOnClose?: boolean;
}

/** Outside pages inside the phone app. */
@Injectable({ providedIn: 'root' })
export class IframeService {
  /** Whether the end of the in-app browser leads home; a deep link clears it. */
  navigateHome = false;

  open(_url: string | null | undefined, _options: IframeOptions = {}): Promise<void> {
    throw new Error('Outside pages are not built yet');
  }

  showDialog(_iframeId: number): void {
    throw new Error('Outside pages are not built yet');
  }

  /** Listens for the end of the in-app browser. */
  navigateHomeOnClose(): Promise<void> {
    throw new Error('Outside pages are not built yet');
  }

  updateCart(): void {
    throw new Error('Outside pages are not built yet');
  }

  redirectToHome(): void {
    throw new Error('Outside pages are not built yet');
  }

  /** Resolves once the in-app browser is closed. */
  close(): Promise<void> {
    throw new Error('Outside pages are not built yet');
  }
}
