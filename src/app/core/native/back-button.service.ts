import { Injectable } from '@angular/core';

/** What the phone's back button does. */
@Injectable({ providedIn: 'root' })
export class BackButtonService {
  registerListener(): Promise<void> {
    throw new Error('The back button is not built yet');
  }

  onBackButton(): void {
    throw new Error('The back button is not built yet');
  }

  /** Without its query. */
  getCurrentRoute(): string {
    throw new Error('The back button is not built yet');
  }

  /** One handler for each path; the last one counts. */
  addRouteHandler(_path: string, _handler: () => void): void {
    throw new Error('The back button is not built yet');
  }

  removeRouteHandler(_path: string): void {
    throw new Error('The back button is not built yet');
  }
}
