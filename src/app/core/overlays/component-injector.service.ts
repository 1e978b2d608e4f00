import {
  ApplicationRef,
  type ComponentRef,
  createComponent,
  DOCUMENT,
  EnvironmentInjector,
  inject,
  Injectable,
  type Type,
} from '@angular/core';

/** Creates components that lie over all pages, such as dialogs and toasts. */
@Injectable({ providedIn: 'root' })
export class ComponentInjector {
  private readonly application = inject(ApplicationRef);
  private readonly environmentInjector = inject(EnvironmentInjector);
  private readonly document = inject(DOCUMENT);

  /** Creates the component at the end of the document. `text` becomes its content, as plain text. */
  createComponentInApplication<T>(component: Type<T>, text?: string): ComponentRef<T> {
    const reference = createComponent(component, {
      environmentInjector: this.environmentInjector,
      projectableNodes: this.resolveNgContent(text),
    });
    this.application.attachView(reference.hostView);
    this.document.getElementById('component-injector-target')?.append(reference.location.nativeElement);
    return reference;
  }

  destroyComponentInApplication(reference: ComponentRef<unknown>): void {
    // `destroy` also removes the component from change detection, so `detachView` isn't needed.
    reference.destroy();
  }

  private resolveNgContent(text?: string): Node[][] {
    return text === undefined ? [] : [[this.document.createTextNode(text)]];
  }
}
