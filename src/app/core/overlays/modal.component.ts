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
import { TIME_TO_SEE } from '@app/core/device/time-to-see';
import { actAsDialog } from '@app/core/overlays/act-as-dialog';
import { ModalBaseDirective } from '@app/core/overlays/modal-base.directive';
import { OpenOverlays } from '@app/core/overlays/open-overlays';
import { ButtonsModule } from '@app/ui-kit/buttons/buttons.module';

/** As long as the transitions of the style sheet. */
const SLIDING_TIME = 200;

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
  private openedAt = 0;

  constructor() {
    super();
    OpenOverlays.register(this.open, () => this.handleClick());
    // New content begins anew, also in a frame that is open.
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

  /** A tap beside the box. One that comes too early, or is the second of a double tap, was meant for what lay there. */
  protected onClick(event: MouseEvent): void {
    const isEarly = event.detail > 1 || performance.now() - this.openedAt < SLIDING_TIME + TIME_TO_SEE;
    if (event.target === event.currentTarget && !isEarly) this.handleClick();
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
