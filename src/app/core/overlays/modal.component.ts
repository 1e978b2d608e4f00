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

/** In ms: the length of the animation. Must be the same as in the style sheet. */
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
    '(mousedown)': 'onMousedown($event)',
    '(click)': 'onClick($event)',
    '(keydown.escape)': 'onEscape($event)',
  },
})
export class ModalComponent extends ModalBaseDirective {
  readonly fullscreen = input(false, { transform: booleanAttribute });

  /** The component that `ModalService` shows in this modal. */
  readonly content = signal<ComponentRef<unknown> | undefined>(undefined);
  readonly modalContainer = viewChild('modalContainer', { read: ViewContainerRef });

  private readonly modalContent = viewChild<ElementRef<HTMLElement>>('modalContent');
  private openedAt = 0;
  /**
   * True if the last press began inside the modal's box. Such a press doesn't close the modal, even if it ends beside
   * the box: the customer may be selecting text.
   */
  private pressedInside = false;

  constructor() {
    super();
    OpenOverlays.register(this.open, () => this.handleClick());
    // Read `content()` here, so that new content gets the focus even if the modal is already open.
    actAsDialog(() => this.open() && [this.content()], this.modalContent);

    effect((onCleanup) => {
      this.openedAt = performance.now();
      if (this.open()) return;
      const timer = setTimeout(() => this.onAnimationDone(), SLIDING_TIME);
      onCleanup(() => clearTimeout(timer));
    });
  }

  /**
   * Keeps the focus in the modal after a press beside its box: an empty field that loses the focus shows an error. Must
   * not return false, because Angular would then block every press, also those on the fields.
   */
  protected onMousedown(event: Event): void {
    this.pressedInside = event.target !== event.currentTarget;
    if (!this.pressedInside) event.preventDefault();
  }

  protected handleClick(): void {
    if (this.disabled()) return;
    this.open.set(false);
    this.closeClick.emit();
  }

  /**
   * Closes the modal after a tap beside its box. Ignores a tap right after the opening, because it was meant for the
   * page.
   */
  protected onClick(event: MouseEvent): void {
    const isEarly = performance.now() - this.openedAt < SLIDING_TIME + TIME_TO_SEE;
    if (event.target === event.currentTarget && !this.pressedInside && !isEarly) this.handleClick();
  }

  /**
   * Closes the modal after a press on the Escape key. Does nothing if a widget or another modal within this modal has
   * already used the key.
   */
  protected onEscape(event: Event): void {
    if (event.defaultPrevented) return;
    event.preventDefault();
    this.handleClick();
  }

  private onAnimationDone(): void {
    // Emit nothing if the modal was opened again during the closing animation. The timer that calls this method may not
    // have been cleared yet.
    if (!this.open()) this.afterClose.emit();
  }
}
