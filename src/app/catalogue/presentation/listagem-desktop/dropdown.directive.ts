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

@Directive({ selector: '[qorDropdownButton]' })
export class DropdownButtonDirective {
  readonly element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
}

@Directive({
  selector: '[qorDropdownContent]',
  host: { '[class.qor-dropdown]': 'addClass()', '[class.qor-infinite]': 'addClass() && borderInfinite()' },
})
export class DropdownContentDirective {
  readonly addClass = input(true, { transform: booleanAttribute });
  /** Adds the CSS class `qor-infinite`, for a panel whose rows reach its edges. */
  readonly borderInfinite = input(false, { transform: booleanAttribute });

  readonly element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
}

/** Contains a button and a panel. The button opens and closes the panel. */
@Directive({
  selector: '[qorDropdown]',
  exportAs: 'qorDropdown',
  host: {
    '[style.position]': '"relative"',
    '(document:mousedown)': 'press($event)',
    '(document:click)': 'click($event)',
    '(keydown.escape)': 'close()',
  },
})
export class DropdownDirective {
  /** Leaves out the gap of 5 pixels between button and panel. */
  readonly dontTranslate = input(false, { transform: booleanAttribute });
  readonly disableDropdown = input(false, { transform: booleanAttribute });

  readonly openChange = output<boolean>();

  readonly open = signal(false);

  private readonly container = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly dropdownButton = contentChild.required(DropdownButtonDirective, { descendants: true });
  private readonly dropdownContent = contentChild.required(DropdownContentDirective, { descendants: true });
  /** False if the last press began inside this element: then the panel stays open, even if the press ends outside. */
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
    // Close on `mousedown` already: the `click` may never reach the document, because a product's "+" stops it.
    if (this.shouldClose && this.open()) this.close();
  }

  protected click({ target }: Event): void {
    if (this.disableDropdown()) return;
    if (this.dropdownButton().element.contains(target as Node)) this.show(!this.open());
    else if (this.shouldClose) this.close();
  }

  private show(open: boolean): void {
    const panel = this.dropdownContent().element;
    if (!open && panel.contains(document.activeElement)) this.dropdownButton().element.focus();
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
