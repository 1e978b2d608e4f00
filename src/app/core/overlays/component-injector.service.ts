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

/** Puts components over the pages, outside their tree. */
@Injectable({ providedIn: 'root' })
export class ComponentInjector {
  private readonly application = inject(ApplicationRef);
  private readonly environmentInjector = inject(EnvironmentInjector);
  private readonly document = inject(DOCUMENT);

  /** `text` becomes the component's content, as plain text. */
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
    // This detaches the view too.
    reference.destroy();
  }

  private resolveNgContent(text?: string): Node[][] {
    return text === undefined ? [] : [[this.document.createTextNode(text)]];
  }
}
