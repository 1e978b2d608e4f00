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

/** In ms, as in the style sheet. */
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

  /** The component that the modal service shows, after any projected content. */
  readonly content = signal<ComponentRef<unknown> | undefined>(undefined);
  readonly modalContainer = viewChild('modalContainer', { read: ViewContainerRef });

  private readonly modalContent = viewChild<ElementRef<HTMLElement>>('modalContent');
  private openedAt = 0;

  constructor() {
    super();
    OpenOverlays.register(this.open, () => this.handleClick());
    // New content takes the focus anew, also in a frame that is open already.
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

  /** A tap beside the box closes it, unless it comes too early: then it was meant for the page. */
  protected onClick(event: MouseEvent): void {
    const isEarly = performance.now() - this.openedAt < SLIDING_TIME + TIME_TO_SEE;
    if (event.target === event.currentTarget && !isEarly) this.handleClick();
  }

  /** Closes only the innermost of nested frames, and no frame where a widget inside has used the key. */
  protected onEscape(event: Event): void {
    if (event.defaultPrevented) return;
    event.preventDefault();
    this.handleClick();
  }

  private onAnimationDone(): void {
    // The frame may have been opened again before the effect could clear this timer.
    if (!this.open()) this.afterClose.emit();
  }
}
