import {
  afterRenderEffect,
  booleanAttribute,
  Component,
  computed,
  type ElementRef,
  EventEmitter,
  inject,
  input,
  linkedSignal,
  type OnInit,
  Output,
  signal,
  untracked,
  viewChild,
  ViewEncapsulation,
} from '@angular/core';
import { toObservable, toSignal } from '@angular/core/rxjs-interop';
import { type AbstractControl, type ValidationErrors } from '@angular/forms';
import { EMPTY, switchMap } from 'rxjs';
import { ValidationMessagesPipe } from '@app/core/shared/validation-messages.pipe';
import { SkeletonModule } from '@app/ui-kit/skeleton/skeleton.module';

export type FieldMessages = string | string[] | Record<string, string>;

let fields = 0;

/** The frame of a text field: label, icon and messages. The page projects the input or textarea into it. */
@Component({
  selector: 'qor-field',
  imports: [SkeletonModule],
  providers: [ValidationMessagesPipe],
  templateUrl: './field.component.html',
  styleUrl: './field.component.scss',
  encapsulation: ViewEncapsulation.None, // the styles must reach the input that the page projects
})
export class FieldComponent implements OnInit {
  /** Texts below the field: a single text, a list, or an object with a text for each validator. */
  readonly message = input<FieldMessages | null>([]);
  /**
   * The field's errors; by default, those of the form control inside the field. If `message` has a text for each
   * validator, only the texts for these errors are shown.
   */
  readonly validations = input<ValidationErrors | null>();
  /** By default, the field looks invalid while its form control is touched and invalid. */
  readonly error = input(undefined, {
    transform: (error: unknown) => (error === undefined ? undefined : booleanAttribute(error)),
  });
  readonly showMessage = input(false, { transform: booleanAttribute });
  readonly icon = input('');
  readonly iconDirection = input<'left' | 'right'>('left');
  /** The icon's name for screen readers. With a name, the icon is a button; without a name, the Tab key skips it. */
  readonly iconLabel = input('');
  readonly label = input('');
  readonly isLoading = input(false, { transform: booleanAttribute });

  @Output() readonly iconClick = new EventEmitter<Event>();

  protected readonly messagesId = `qor-field-messages-${fields}`;
  protected readonly controlId = signal(`qor-field-${fields++}`);
  protected readonly hasIconClickObservers = signal(false);
  protected readonly isTextArea = signal(false);
  protected readonly hasFocus = signal(false);

  private readonly validationMessages = inject(ValidationMessagesPipe);
  private readonly container = viewChild<ElementRef<HTMLElement>>('container');

  /** Set by `FieldControlDirective`. Undefined if the field contains no form control. */
  readonly controlInside = signal<AbstractControl | null | undefined>(null);
  private readonly controlEvent = toSignal(
    toObservable(this.controlInside).pipe(switchMap((control) => control?.events ?? EMPTY)),
  );
  /** Computed anew after each event of the form control, because the control isn't a signal. */
  private readonly formControl = computed(
    () => {
      this.controlEvent();
      return this.controlInside();
    },
    { equal: () => false },
  );
  protected readonly hasError = computed(() => {
    const control = this.formControl();
    return this.error() ?? Boolean(control?.touched && control.invalid);
  });

  protected readonly classes = computed(() => ({
    [this.label() ? 'with-label' : 'without-label']: true,
    [this.icon() ? 'with-icon' : 'without-icon']: true,
    [`icon_direction-${this.iconDirection()}`]: Boolean(this.icon()),
    icon_clickable: Boolean(this.icon()) && this.hasIconClickObservers(),
    error: this.hasError(),
    'with-textarea': this.isTextArea(),
    focused: this.hasFocus(),
  }));

  protected readonly skeletonClasses = computed(() => [
    'qor-skeleton-field',
    'absolute',
    'set-sizes-in-parent',
    ...(this.isTextArea() ? ['with-text-area'] : []),
  ]);

  /** The last error texts are kept after the error is gone, because they are still fading out. */
  private readonly messages = linkedSignal<
    { message: FieldMessages | null; validations: ValidationErrors | null | undefined },
    { shown: string[]; remembered: string[] }
  >({
    source: () => {
      const validations = this.validations();
      return {
        message: this.message(),
        validations: validations === undefined ? this.formControl()?.errors : validations,
      };
    },
    computation: ({ message, validations }, previous) => {
      const remembered = previous?.value.remembered ?? [];
      if (typeof message === 'string') return { shown: [message], remembered: [message] };
      if (Array.isArray(message)) return { shown: message, remembered: message };
      if (!message || !validations) return { shown: remembered, remembered };
      const texts = this.validationMessages.transform(validations, message);
      return { shown: texts.length ? texts : remembered, remembered: texts };
    },
  });
  protected readonly messageList = computed(() => this.messages().shown);

  constructor() {
    afterRenderEffect(() => {
      const container = this.container();
      if (container) untracked(() => this.initInputListeners());
    });
    afterRenderEffect(() => {
      const control = this.control();
      const described = this.hasError() || this.showMessage();
      control?.setAttribute('aria-invalid', String(this.hasError()));
      if (described) control?.setAttribute('aria-describedby', this.messagesId);
      else control?.removeAttribute('aria-describedby');
    });
  }

  ngOnInit(): void {
    this.hasIconClickObservers.set(this.iconClick.observed);
  }

  isDisabled(): boolean {
    return Boolean(this.container()?.nativeElement.querySelector('input:disabled'));
  }

  protected handleIconClick(event: Event): void {
    if (!this.isDisabled()) this.iconClick.emit(event);
  }

  private control(): HTMLInputElement | HTMLTextAreaElement | null {
    const container = this.container()?.nativeElement;
    return container?.querySelector('input') ?? container?.querySelector('textarea') ?? null;
  }

  /** Called each time that the input appears, because it isn't in the document while the field is loading. */
  private initInputListeners(): void {
    const control = this.control();
    if (!control) return;
    if (control instanceof HTMLTextAreaElement) {
      this.isTextArea.set(true);
      control.onfocus = () => this.hasFocus.set(true);
      control.onblur = () => this.hasFocus.set(false);
    }
    // The styles find an empty field by `:placeholder-shown`, which needs a placeholder.
    if (!control.placeholder || control.placeholder === 'undefined') control.placeholder = ' ';
    control.id ||= this.controlId();
    this.controlId.set(control.id);
  }
}
