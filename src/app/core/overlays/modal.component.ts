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
import { actAsDialog } from '@app/core/overlays/act-as-dialog';
import { ModalBaseDirective } from '@app/core/overlays/modal-base.directive';
import { OpenOverlays } from '@app/core/overlays/open-overlays';
import { ButtonsModule } from '@app/ui-kit/buttons/buttons.module';

/** As long as the transitions of the style sheet. */
const CLOSING_TIME = 200;

/** A box over everything, for any content. The content stays in the page while the frame is closed. */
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
    '(click)': 'onClick($event)',
    '(keydown.escape)': 'onEscape($event)',
  },
})
export class ModalComponent extends ModalBaseDirective {
  /** Most of the screen's height, and below the app's other overlays. */
  readonly fullscreen = input(false, { transform: booleanAttribute });

  /** What the modal service shows, in its place after any projected content. */
  readonly content = signal<ComponentRef<unknown> | undefined>(undefined);
  readonly modalContainer = viewChild('modalContainer', { read: ViewContainerRef });

  private readonly modalContent = viewChild<ElementRef<HTMLElement>>('modalContent');

  constructor() {
    super();
    OpenOverlays.register(this.open, () => this.handleClick());
    // New content begins anew, also in a frame that is open.
    actAsDialog(() => this.open() && [this.content()], this.modalContent);

    effect((onCleanup) => {
      if (this.open()) return;
      const timer = setTimeout(() => this.onAnimationDone(), CLOSING_TIME);
      onCleanup(() => clearTimeout(timer));
    });
  }

  protected handleClick(): void {
    if (this.disabled()) return;
    this.open.set(false);
    this.closeClick.emit();
  }

  /** A tap beside the box; the second of a double tap was meant for what opened it. */
  protected onClick(event: MouseEvent): void {
    if (event.target === event.currentTarget && event.detail < 2) this.handleClick();
  }

  /** Of several frames around each other only the innermost closes, and none when a widget inside used the key. */
  protected onEscape(event: Event): void {
    if (event.defaultPrevented) return;
    event.preventDefault();
    this.handleClick();
  }

  private onAnimationDone(): void {
    // Opened again, but not drawn yet.
    if (!this.open()) this.afterClose.emit();
  }
}
