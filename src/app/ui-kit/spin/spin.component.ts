import {
  booleanAttribute,
  Component,
  computed,
  DestroyRef,
  ElementRef,
  inject,
  input,
  linkedSignal,
  type OnDestroy,
  type OnInit,
  output,
  signal,
} from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { escape } from 'es-toolkit';
import { debounceTime, Subject } from 'rxjs';
import { LayoutUtilsService } from '@app/core/device/layout-utils.service';
import { DialogService } from '@app/core/overlays/dialog.service';
import { MessageService } from '@app/core/overlays/message.service';
import { UnidadeDiferentePipe } from '@app/core/shared/pipes/unidade-diferente.pipe';
import { ButtonsModule } from '@app/ui-kit/buttons/buttons.module';

export interface SpinChange {
  /** The event of the last of several quick presses. Its type is "decrementClick" if that press was on "-". */
  event: Event;
  quantity: number;
  /** Change of the quantity since the last `changed`; negative for a decrease. */
  difference: number;
  /** The page calls this once the store has answered. The widget then shows the input `quantity` again. */
  answered: () => void;
}

/** Buttons that change a product's quantity in the cart. Several quick presses cause one `changed`, after a pause. */
@Component({
  selector: 'qor-spin',
  imports: [ButtonsModule, UnidadeDiferentePipe],
  templateUrl: './spin.component.html',
  styleUrl: './spin.component.scss',
  host: {
    role: 'group',
    tabindex: '-1',
    '[attr.aria-label]': 'productName()',
    '[class]': '"size-" + size()',
    '(keydown.enter)': 'pressInside($event)',
  },
})
export class SpinComponent implements OnInit, OnDestroy {
  /** Tells screen readers which product the buttons belong to. Also shown in the question before a removal. */
  readonly productName = input.required<string>();
  readonly quantity = input.required<number>();
  /** There is no maximum if the value isn't a number. */
  readonly max = input(999, { transform: (max: unknown) => Number.parseInt(String(max), 10) });
  readonly disableOnMax = input(true, { transform: booleanAttribute });
  readonly disabled = input(false, { transform: booleanAttribute });
  /** Makes the widget as wide as the surrounding element, with a text button while the product isn't in the cart. */
  readonly large = input(false, { transform: booleanAttribute });
  /** Keeps the phone's buttons on a wide screen. Has an effect only together with `large`. */
  readonly squared = input(false, { transform: booleanAttribute });
  readonly size = input<'ex-small' | 'small' | 'medium'>('medium');
  readonly addIcon = input('icon-add');
  readonly addLabel = input('Adicionar');
  readonly styleSpin = input(false, { transform: booleanAttribute });
  readonly confimDeletion = input(false, { transform: booleanAttribute });
  readonly titleModalConfimDeletion = input('Deseja realmente remover o item?');
  /** The weight or size that one step adds; 0 for products sold by the piece. */
  readonly quantityUnity = input<number>();
  readonly unityMeasureAbbreviation = input('kg');
  readonly debounceTime = input(300);
  /** A pack of `quantidade` units. An extra button adds a whole pack. */
  readonly volumePrincipal = input<{ quantidade: number } | null>();
  /** Also lets the keyboard focus the element around each button. */
  readonly focusable = input(false, { transform: booleanAttribute });
  readonly ariaControls = input<string>();

  readonly changed = output<SpinChange>();
  readonly openedConfirmDeleteModal = output<boolean>();

  /** The quantity in the last `changed`. A new value of the input `quantity` replaces it. */
  private readonly reportedQuantity = linkedSignal(this.quantity);
  /** The change by presses since the last `changed`. A new value of the input `quantity` doesn't reset it. */
  private readonly unreportedChange = signal(0);
  protected readonly quantityEvent = computed(() => Math.max(this.reportedQuantity() + this.unreportedChange(), 0));

  /** True after the first press. Only then do screen readers read the quantity aloud, not while the cart loads. */
  protected readonly isPressed = signal(false);

  private readonly isDesktop = inject(LayoutUtilsService).isDesktop();
  protected readonly isOpen = computed(() => this.quantity() > 0);
  protected readonly isAddButton = computed(() => this.large() && !this.isOpen());
  protected readonly hasTextSteps = computed(() => this.large() && (!this.isDesktop || this.squared()));
  protected readonly isLast = computed(() => this.quantityEvent() <= 1);
  protected readonly stepType = computed(() => (this.large() && !this.hasTextSteps() ? 'raised' : 'normal'));
  protected readonly stepTabIndex = computed(() => (this.focusable() && !this.hasTextSteps() ? 0 : -1));
  protected readonly cannotAdd = computed(
    () => this.disabled() || (this.disableOnMax() && this.quantity() >= this.max()),
  );

  protected readonly classes = computed(() => ({
    'qor-spin--open': this.isOpen(),
    'qor-spin--awaited': !this.isOpen() && this.quantityEvent() > 0,
    'qor-spin--large': this.large(),
    'qor-spin--wide': this.isDesktop && !this.hasTextSteps(),
    'qor-spin--custom': this.styleSpin(),
    'qor-spin--disabled': this.disabled(),
  }));

  private readonly dialogService = inject(DialogService);
  private readonly messageService = inject(MessageService);
  private readonly destroyRef = inject(DestroyRef);
  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly clicks = new Subject<Event>();

  ngOnInit(): void {
    this.clicks.pipe(debounceTime(this.debounceTime())).subscribe((event) => this.report(event));
  }

  /** Emits `changed` for the last presses without waiting for `debounceTime`, because the widget is being removed. */
  ngOnDestroy(): void {
    this.clicks.complete();
  }

  /**
   * Clicks the button if Enter is pressed on the element around it. On the button itself, the browser turns Enter into
   * a click.
   */
  protected pressInside(event: Event): void {
    event.stopPropagation();
    if (event.target instanceof Element && event.target.matches('.step')) event.target.querySelector('button')?.click();
  }

  protected increment(event: Event): void {
    event.stopPropagation();
    this.add(1, this.quantityEvent() < this.max(), event);
  }

  /** Adds a whole pack. The new quantity must stay below the maximum, which only single steps can reach. */
  protected incrementVolume(event: Event): void {
    event.stopPropagation();
    const pack = this.volumePrincipal()?.quantidade ?? 0;
    this.add(pack, this.quantityEvent() + pack < this.max(), event);
  }

  protected decrement(event: Event): void {
    event.stopPropagation();
    // The product is being removed already: the store would refuse a second removal.
    if (!this.quantityEvent()) return;
    if (this.confimDeletion() && this.isLast()) this.askForDeletion();
    else this.subtract();
  }

  private add(quantity: number, isBelowMax: boolean, event: Event): void {
    if (isBelowMax || !this.max()) this.count(quantity, event);
    else void this.messageService.openInfoMessage(`A quantidade máxima é de ${this.max()} unidades`, 1.5);
  }

  private subtract(): void {
    if (this.isOpen()) this.count(-1, new Event('decrementClick'));
  }

  private count(difference: number, event: Event): void {
    this.unreportedChange.set(Math.max(this.quantityEvent() + difference, 0) - this.reportedQuantity());
    this.isPressed.set(true);
    this.clicks.next(event);
  }

  private report(event: Event): void {
    const quantity = this.quantityEvent();
    const difference = this.unreportedChange();
    // The decrease button is about to disappear. Don't focus another button: an Enter key still held would press it.
    if (!quantity && this.host.querySelector(':focus-visible')) this.host.focus();
    this.reportedQuantity.set(quantity);
    this.unreportedChange.set(0);
    this.changed.emit({ event, quantity, difference, answered: () => this.reportedQuantity.set(this.quantity()) });
  }

  private askForDeletion(): void {
    this.openedConfirmDeleteModal.emit(true);
    this.dialogService
      .perguntar({
        title: this.titleModalConfimDeletion(),
        subTitle: escape(this.productName()),
        buttonCancelText: 'Cancelar',
        buttonConfirmText: 'Sim',
      })
      .pipe(takeUntilDestroyed(this.destroyRef))
      .subscribe({
        next: (confirmed) => confirmed && this.subtract(),
        complete: () => this.openedConfirmDeleteModal.emit(false),
      });
  }
}
