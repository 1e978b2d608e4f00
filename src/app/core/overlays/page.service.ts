import { type ComponentRef, inject, Injectable } from '@angular/core';
import { ComponentInjector } from '@app/core/overlays/component-injector.service';
import { PageComponent } from '@app/core/overlays/page.component';

export interface PageOptions {
  title: string;
  /** HTML, which Angular sanitises. */
  text: string;
}

/** Shows a long text that covers the whole page. */
@Injectable({ providedIn: 'root' })
export class PageService {
  private readonly componentInjector = inject(ComponentInjector);
  private page?: ComponentRef<PageComponent>;

  /** Opens a long text in place of any text that is still open. */
  openPage({ title, text }: PageOptions): void {
    this.page ??= this.componentInjector.createComponentInApplication(PageComponent);
    this.page.setInput('title', title);
    this.page.setInput('text', text);
    this.page.instance.open.set(true);
  }
}
