/*
 * Shows a title and a text in one page component, which the first call creates and later calls
 * reuse, so that a new text replaces the one before.
 */
import { type ComponentRef, inject, Injectable } from '@angular/core';
import { ComponentInjector } from '@app/core/overlays/component-injector.service';
import { PageComponent } from '@app/core/overlays/page.component';

export interface PageOptions {
  title: string;
  /** HTML, which Angular sanitises. */
  text: string;
}

@Injectable({ providedIn: 'root' })
export class PageService {
  private readonly componentInjector = inject(ComponentInjector);
  private page?: ComponentRef<PageComponent>;

  openPage({ title, text }: PageOptions): void {
    this.page ??= this.componentInjector.createComponentInApplication(PageComponent);
    this.page.setInput('title', title);
    this.page.setInput('text', text);
    // Opens only after both inputs have their new values.
    this.page.instance.open.set(true);
  }
}
