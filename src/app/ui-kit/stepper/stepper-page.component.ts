import {
  afterRenderEffect,
  booleanAttribute,
  Component,
  computed,
  effect,
  type ElementRef,
  input,
  output,
  viewChild,
  viewChildren,
} from '@angular/core';
import { EMPTY, fromEvent, startWith, switchMap, take, timer } from 'rxjs';
import { GoBackDirective } from '@app/core/shared/go-back.directive';
import { ButtonsModule } from '@app/ui-kit/buttons/buttons.module';
import { type ScreenTitleComponent } from '@app/ui-kit/screen-title/screen-title.component';
import { WideTitleComponent } from '@app/ui-kit/screen-title/wide-title.component';
import { StepperComponent } from '@app/ui-kit/stepper/stepper.component';

export interface StepperStep {
  /** `title` and `subtitle` may contain simple HTML. */
  title: string;
  subtitle: string;
  nextBtnLabel?: string;
  backBtnLabel?: string;
}

const ONE_SECOND = 1000;

/** The frame of a form in several steps. The last entry of `steppers` describes the page shown after the last step. */
@Component({
  selector: 'qor-stepper-page',
  imports: [ButtonsModule, GoBackDirective, StepperComponent, WideTitleComponent],
  templateUrl: './stepper-page.component.html',
  styleUrl: './stepper-page.component.scss',
  host: {
    // Read by `ignoreDoublePresses`: the second press of a double press must not press a button of the next step.
    '[attr.data-step]': 'step()',
    '[attr.title]': 'null', // otherwise the browser shows `title` as a tooltip
  },
})
export class StepperPageComponent {
  readonly steppers = input<readonly StepperStep[] | null>();
  /** The current step, counted from 1. A press emits `goNext` or `goBack`, and then the page has to change `step`. */
  readonly step = input(1);
  readonly title = input<string>();
  /**
   * The page's title bar. Wide screens hide this bar, and show its title and buttons above the form, unless `title`
   * replaces them.
   */
  readonly bar = input<ScreenTitleComponent>();
  readonly showProgress = input(true, { transform: booleanAttribute });
  readonly showBtnCancel = input(true, { transform: booleanAttribute });
  readonly showBtnPrev = input(true, { transform: booleanAttribute });
  readonly showBtnNext = input(true, { transform: booleanAttribute });
  readonly disableBtnNext = input(false, { transform: booleanAttribute });
  readonly lastBtnLabel = input<string>();
  /** In ms: how long the page after the last step is shown before `goFinal` is emitted. If 0, only a press emits it. */
  readonly timeToFinal = input(ONE_SECOND);
  readonly isDesktop = input(false, { transform: booleanAttribute });
  readonly style = input<string>();
  readonly pinAtivo = input(false, { transform: booleanAttribute });

  readonly goNext = output<Event>();
  readonly goBack = output<Event>();
  readonly goFinal = output<Event | undefined>();

  protected readonly formSteps = computed(() => (this.steppers()?.length ?? 0) - 1);
  protected readonly entry = computed(() => this.steppers()?.[this.step() - 1]);
  protected readonly cancelShown = computed(() => this.step() === 1 && this.showBtnCancel());
  protected readonly backShown = computed(() => this.step() > 1 && this.showBtnPrev());
  protected readonly twoColumns = computed(() => this.cancelShown() || (this.backShown() && this.step() <= 3));

  private readonly scrollers = viewChildren<ElementRef<HTMLElement>>('page, content');
  private readonly heading = viewChild<ElementRef<HTMLElement>>('heading');

  constructor() {
    effect(() => {
      this.step();
      for (const { nativeElement } of this.scrollers()) nativeElement.scrollTop = 0;
    });
    let shown: number | undefined;
    // Lets screen readers read the title of each further step, unless the step itself has focused a field.
    afterRenderEffect(() => {
      const isNext = shown !== undefined && shown !== this.step();
      shown = this.step();
      if (isNext && !document.activeElement?.matches('input'))
        this.heading()?.nativeElement.focus({ preventScroll: true });
    });
    effect((onCleanup) => {
      if (this.step() !== this.steppers()?.length || this.timeToFinal() <= 0) return;
      // Counts the time only while the customer can see the page. After a look at another app, it begins anew.
      const end = fromEvent(document, 'visibilitychange')
        .pipe(
          startWith(null),
          switchMap(() => (document.hidden ? EMPTY : timer(this.timeToFinal()))),
          take(1),
        )
        .subscribe(() => this.goFinal.emit(undefined));
      onCleanup(() => end.unsubscribe());
    });
  }
}
