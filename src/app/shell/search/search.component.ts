import {
  afterNextRender,
  Component,
  DestroyRef,
  type ElementRef,
  inject,
  input,
  linkedSignal,
  output,
  viewChild,
} from '@angular/core';
import { SearchEvent } from '@app/shell/search/search.event';
import { FieldComponent } from '@app/ui-kit/field/field.component';

const QUE_LEVA_A_BUSCA = 'qor-header qor-search input';

/**
 * A field for a search term. The component that contains the field does the searching. The field in the header opens
 * the search page, whose own field takes over the focus and the text, so that the customer can go on typing.
 */
@Component({
  selector: 'qor-search',
  imports: [FieldComponent],
  template: `
    <qor-field
      iconDirection="right"
      [icon]="currentValue() ? 'close qor-color-secondary-default' : 'search qor-color-secondary-default'"
      [isLoading]="isLoading()"
      (iconClick)="currentValue() && clear()"
    >
      <input
        #field
        type="text"
        role="searchbox"
        enterkeyhint="search"
        autocomplete="off"
        [attr.aria-label]="placeholder() || 'Buscar'"
        [placeholder]="placeholder()"
        [value]="currentValue()"
        (input)="handleInput($event)"
        (keydown.enter)="handleEnter($event)"
        (focus)="focusOnInitChange.emit(true)"
        (taken)="handleTaken()"
      />
    </qor-field>
  `,
  styleUrl: './search.component.scss',
})
export class SearchComponent {
  readonly focusOnInit = input(false);
  readonly placeholder = input('');
  /** In ms: the pause in typing after which `search` emits. `debounceTime` replaces `debounce` if it is set. */
  readonly debounce = input(500);
  readonly debounceTime = input<number>();
  /** If the search term is shorter than this, `search` emits only on Enter. */
  readonly searchTermMinLength = input(3);
  readonly isLoading = input(false);
  readonly value = input<string | null>();

  // eslint-disable-next-line @angular-eslint/no-output-native -- the name that the screens use; a text field fires no "search" of its own
  readonly search = output<SearchEvent>();
  readonly clearEmitter = output();
  readonly focusOnInitChange = output<true>();

  protected readonly currentValue = linkedSignal(() => this.value() ?? '');
  private readonly field = viewChild<ElementRef<HTMLInputElement>>('field');
  private typing?: ReturnType<typeof setTimeout>;

  constructor() {
    afterNextRender(() => {
      const campo = this.field()?.nativeElement;
      const anterior = document.activeElement;
      const digitado = anterior instanceof HTMLInputElement && anterior.matches(QUE_LEVA_A_BUSCA) && anterior.value;
      // Use `preventScroll`, because the page may still be sliding in.
      if (digitado || this.focusOnInit()) campo?.focus({ preventScroll: true });
      // Empty the header's field, so that the customer finds it empty after a step back.
      for (const doInicio of document.querySelectorAll(QUE_LEVA_A_BUSCA)) doInicio.dispatchEvent(new Event('taken'));
      if (!campo || !digitado) return;
      campo.value = digitado; // set this now, because the customer may type on before the next change detection
      campo.dispatchEvent(new Event('input'));
    });
    inject(DestroyRef).onDestroy(() => clearTimeout(this.typing));
  }

  clear(): void {
    clearTimeout(this.typing);
    this.currentValue.set('');
    this.clearEmitter.emit();
  }

  handleIconClick(event: Event): void {
    this.search.emit(new SearchEvent('click', this.currentValue(), event));
  }

  protected handleInput(event: Event): void {
    this.currentValue.set((event.target as HTMLInputElement).value);
    clearTimeout(this.typing);
    this.typing = setTimeout(() => {
      const term = this.currentValue();
      if (!term || term.length >= this.searchTermMinLength()) {
        this.search.emit(new SearchEvent('debounce', term, event));
      }
    }, this.debounceTime() ?? this.debounce());
  }

  /** Empties this field and cancels its search, because the search page's field has taken over the text. */
  protected handleTaken(): void {
    clearTimeout(this.typing);
    this.currentValue.set('');
    // Also empty the field itself: if the page is already covered, Angular hasn't drawn the typed text, and sees no change.
    const campo = this.field()?.nativeElement;
    if (campo) campo.value = '';
  }

  protected handleEnter(event: Event): void {
    clearTimeout(this.typing);
    this.field()?.nativeElement.blur();
    this.search.emit(new SearchEvent('enter', this.currentValue(), event));
  }
}
