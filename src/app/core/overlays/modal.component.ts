import {
  booleanAttribute,
  Component,
  type ComponentRef,
  effect,
  type ElementRef,
  input,
  signal,
  viewChild,
  ViewContainerRef,
} from '@angular/core';
import { TIME_TO_SEE } from '@app/core/navigation/time-to-see';
import { actAsDialog } from '@app/core/overlays/act-as-dialog';
import { ModalBaseDirective } from '@app/core/overlays/modal-base.directive';
import { OpenOverlays } from '@app/core/overlays/open-overlays';
import { ButtonsModule } from '@app/ui-kit/buttons/buttons.module';

/** In ms. The style sheet has the same time. */
const SLIDING_TIME = 200;

/** A box over all pages, for any content. The content stays in the document while the modal is closed. */
@Component({
  selector: 'qor-modal',
  imports: [ButtonsModule],
  templateUrl: './modal.component.html',
  styleUrl: './modal.component.scss',
  host: {
    class: 'qor-modal qor-common-backdrop',
    role: 'dialog',
    'aria-modal': 'true',
    '[attr.inert]': "open() ? null : ''",
    '[class.show]': 'open()',
    '[class.bottom]': 'bottom()',
    '[class.phone]': 'isMobile',
    '[class.fullscreen]': 'fullscreen()',
    // A press beside the box must not take the focus from an empty field inside: the field would show an error.
    '(mousedown)': '$event.target === $event.currentTarget && $event.preventDefault()',
    '(click)': 'onClick($event)',
    '(keydown.escape)': 'onEscape($event)',
  },
})
export class ModalComponent extends ModalBaseDirective {
  /** Takes most of the screen's height, and lies beneath the app's other overlays. */
  readonly fullscreen = input(false, { transform: booleanAttribute });

  /** The component that `ModalService` shows, below any projected content. */
  readonly content = signal<ComponentRef<unknown> | undefined>(undefined);
  readonly modalContainer = viewChild('modalContainer', { read: ViewContainerRef });

  private readonly modalContent = viewChild<ElementRef<HTMLElement>>('modalContent');
  private openedAt = 0;

  constructor() {
    super();
    OpenOverlays.register(this.open, () => this.handleClick());
    // Reads `content()`, so that new content gets the focus even if the modal is already open.
    actAsDialog(() => this.open() && [this.content()], this.modalContent);

    effect((onCleanup) => {
      this.openedAt = performance.now();
      if (this.open()) return;
      const timer = setTimeout(() => this.onAnimationDone(), SLIDING_TIME);
      onCleanup(() => clearTimeout(timer));
    });
  }

  protected handleClick(): void {
    if (this.disabled()) return;
    this.open.set(false);
    this.closeClick.emit();
  }

  /** A tap beside the box closes the modal. An early tap doesn't: it was meant for the page beneath. */
  protected onClick(event: MouseEvent): void {
    const isEarly = performance.now() - this.openedAt < SLIDING_TIME + TIME_TO_SEE;
    if (event.target === event.currentTarget && !isEarly) this.handleClick();
  }

  /** Closes only the innermost of nested modals. Closes none if a widget inside has used the key. */
  protected onEscape(event: Event): void {
    if (event.defaultPrevented) return;
    event.preventDefault();
    this.handleClick();
  }

  private onAnimationDone(): void {
    // The modal may have been opened again before the effect could clear this timer.
    if (!this.open()) this.afterClose.emit();
  }
}
