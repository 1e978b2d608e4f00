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

  /** The text becomes the component's content as it is: markup in it is shown, not obeyed. */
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
    // Leaves the application by itself, unless that has ended before.
    reference.destroy();
  }

  private resolveNgContent(text?: string): Node[][] {
    return text === undefined ? [] : [[this.document.createTextNode(text)]];
  }
}
