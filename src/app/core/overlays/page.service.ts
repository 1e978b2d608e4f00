import { Injectable } from '@angular/core';

export interface PageOptions {
  title: string;
  /** Formatted text: markup in it is sanitised, not shown. */
  text: string;
}

/** A long text over the whole page. */
@Injectable({ providedIn: 'root' })
export class PageService {
  /** A second call while the page is open replaces title and text. */
  openPage(_options: PageOptions): void {
    throw new Error('The full-page text is not built yet');
  }
}
