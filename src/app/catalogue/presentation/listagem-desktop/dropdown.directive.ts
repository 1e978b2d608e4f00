import {
  afterNextRender,
  booleanAttribute,
  contentChild,
  Directive,
  ElementRef,
  inject,
  input,
  output,
  signal,
} from '@angular/core';

/** The element that opens the panel. */
@Directive({ selector: '[qorDropdownButton]' })
export class DropdownButtonDirective {
  readonly element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
}

/** The panel. */
@Directive({
  selector: '[qorDropdownContent]',
  host: { '[class.qor-dropdown]': 'addClass()', '[class.qor-infinite]': 'addClass() && borderInfinite()' },
})
export class DropdownContentDirective {
  readonly addClass = input(true, { transform: booleanAttribute });
  /** Its rows reach the edges. */
  readonly borderInfinite = input(false, { transform: booleanAttribute });

  readonly element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
}

/** Makes a toggle and a panel of what lies inside it. */
@Directive({
  selector: '[qorDropdown]',
  exportAs: 'qorDropdown',
  host: {
    '[style.position]': '"relative"',
    '(document:mousedown)': 'press($event)',
    '(document:click)': 'click($event)',
  },
})
export class DropdownDirective {
  /** Leaves the panel where its styles put it. */
  readonly dontTranslate = input(false, { transform: booleanAttribute });
  readonly disableDropdown = input(false, { transform: booleanAttribute });

  readonly openChange = output<boolean>();

  readonly open = signal(false);

  private readonly container = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly dropdownButton = contentChild.required(DropdownButtonDirective, { descendants: true });
  private readonly dropdownContent = contentChild.required(DropdownContentDirective, { descendants: true });
  /** The last press was outside. One inside that ends outside closes nothing. */
  private shouldClose = true;

  constructor() {
    afterNextRender(() => {
      Object.assign(this.dropdownContent().element.style, { display: 'none', position: 'absolute' });
      this.dropdownButton().element.setAttribute('aria-expanded', 'false');
    });
  }

  close(): void {
    this.show(false);
  }

  protected press({ target }: Event): void {
    if (this.disableDropdown()) return;
    this.shouldClose = !this.container.contains(target as Node);
    // Not every click gets as far as the document: a "+" keeps its own.
    if (this.shouldClose && this.open()) this.close();
  }

  protected click({ target }: Event): void {
    if (this.disableDropdown()) return;
    if (this.dropdownButton().element.contains(target as Node)) this.show(!this.open());
    else if (this.shouldClose) this.close();
  }

  private show(open: boolean): void {
    const panel = this.dropdownContent().element;
    this.open.set(open);
    panel.style.display = open ? 'block' : 'none';
    this.dropdownButton().element.setAttribute('aria-expanded', String(open));
    this.openChange.emit(open);
    if (!open) return;

    const width = document.documentElement.clientWidth;
    const { left, width: own } = panel.getBoundingClientRect();
    if (width - left <= own && width > own) panel.style.right = '0';
    if (!this.dontTranslate()) panel.style.transform = 'translateY(5px)';
  }
}
