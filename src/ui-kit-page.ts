/**
 * A page with every widget of the kit in all its states. It is only for development, and opens with this command:
 * npx ng build --configuration development --browser src/ui-kit-page.ts --ts-config src/ui-kit-page.tsconfig.json
 *   --output-path .angular/ui-kit && npx vite preview --outDir .angular/ui-kit/browser
 */
import { registerLocaleData } from '@angular/common';
import localePt from '@angular/common/locales/pt';
import { Component, inject, output, signal } from '@angular/core';
import { FormControl, FormGroup, ReactiveFormsModule, Validators } from '@angular/forms';
import { bootstrapApplication } from '@angular/platform-browser';
import { provideRouter } from '@angular/router';
import { addDays, addHours, subDays, subMinutes } from 'date-fns';
import { IsApp, LocaleProviders } from '@app/core/environment/tokens';
import { type Tema } from '@app/core/models/aplicativo';
import { DialogService } from '@app/core/overlays/dialog.service';
import { MessageService } from '@app/core/overlays/message.service';
import { ModalService } from '@app/core/overlays/modal.service';
import { PageService } from '@app/core/overlays/page.service';
import { DEFAULT_THEME } from '@app/core/theme/default-theme';
import { ThemeService } from '@app/core/theme/theme.service';
import { BadgeModule } from '@app/ui-kit/badge/badge.module';
import { BreadcrumbModule } from '@app/ui-kit/breadcrumb/breadcrumb.module';
import { ButtonsModule } from '@app/ui-kit/buttons/buttons.module';
import { CardModule } from '@app/ui-kit/card/card.module';
import { CheckboxModule } from '@app/ui-kit/checkbox/checkbox.module';
import { CupomTileModule } from '@app/ui-kit/cupom/cupom-tile.module';
import { EmptyModule } from '@app/ui-kit/empty/empty.module';
import { ImageModule } from '@app/ui-kit/image/image.module';
import { LoadingSpinnerModule } from '@app/ui-kit/loading/loading-spinner.module';
import { LoadingModule } from '@app/ui-kit/loading/loading.module';
import { NaoLidoComponent } from '@app/ui-kit/nao-lido/nao-lido.component';
import { ProgressCircleModule } from '@app/ui-kit/progress-circle/progress-circle.module';
import { RadioModule } from '@app/ui-kit/radio/radio.module';
import { ScreenTitleModule } from '@app/ui-kit/screen-title/screen-title.module';
import { SelectModule } from '@app/ui-kit/select/select.module';
import { SelectableCardModule } from '@app/ui-kit/selectable-card/selectable-card.module';
import { SemConexaoModule } from '@app/ui-kit/sem-conexao/sem-conexao.module';
import { SimpleTextFormModule } from '@app/ui-kit/simple-text-form/simple-text-form.module';
import { SkeletonModule } from '@app/ui-kit/skeleton/skeleton.module';
import { SpinModule } from '@app/ui-kit/spin/spin.module';
import { StepperDesktopModule } from '@app/ui-kit/stepper-desktop/stepper-desktop.module';
import { StepperModule } from '@app/ui-kit/stepper/stepper.module';
import { SwitchModule } from '@app/ui-kit/switch/switch.module';
import { TabsModule } from '@app/ui-kit/tabs/tabs.module';
import { ToggleModule } from '@app/ui-kit/toggle/toggle.module';

/** Colours with enough contrast for the accessibility checks, unlike the default theme's. */
const OTHER_THEME: Tema = {
  ...DEFAULT_THEME,
  color: {
    ...DEFAULT_THEME.color,
    primary: { main: '#1B6B3A', darken: '', contrast: '' },
    secondary: { main: '#B3380B', darken: '', contrast: '' },
    complementary: { main: '#E9F5EC', darken: '', contrast: '#2F3138' },
    thirdDefault: { main: '#6B6B6B', darken: '', contrast: '' },
    disabled: { main: '#6B6B6B', contrast: '' },
    success: { main: '#2E7D32', darken: '', contrast: '' },
  },
};

/** Enough options for a list that scrolls. The last option is too long for a phone. */
const TIMES = [
  ...Array.from({ length: 12 }, (_, hour) => ({ value: hour + 8, text: `Das ${hour + 8}h às ${hour + 9}h` })),
  { value: 20, text: 'Das 20h às 21h, com aviso por mensagem assim que as compras saírem da loja' },
];

/**
 * The content that `openModal` puts into a modal. It doesn't close itself: the button emits
 * `chosen`, and the page that opened the modal stores the answer and clears the modal. The select
 * has the same `TIMES` as the page, so the long list can also be opened inside an overlay.
 */
@Component({
  selector: 'qor-installments',
  imports: [ButtonsModule, SelectModule],
  template: `
    <h2>Parcelas</h2>
    <qor-select label="Horário na janela" [options]="times" />
    <qor-button (btnClick)="chosen.emit('2x')">2x sem juros</qor-button>
  `,
})
class InstallmentsComponent {
  readonly chosen = output<string>();

  /**
   * A template sees only the members of its class, not the constants of the file, so `TIMES` needs
   * a field.
   */
  protected readonly times = TIMES;
}

/**
 * The template can use only the widgets that are listed in `imports`, directly or through a
 * module. Angular refuses to compile a tag with a hyphen that it doesn't know, so a new widget
 * must be added here first.
 */
@Component({
  selector: 'qor-root',
  imports: [
    BadgeModule,
    BreadcrumbModule,
    ButtonsModule,
    CardModule,
    CheckboxModule,
    CupomTileModule,
    EmptyModule,
    ImageModule,
    LoadingModule,
    LoadingSpinnerModule,
    NaoLidoComponent,
    ProgressCircleModule,
    RadioModule,
    ReactiveFormsModule,
    ScreenTitleModule,
    SelectableCardModule,
    SelectModule,
    SemConexaoModule,
    SimpleTextFormModule,
    SkeletonModule,
    SpinModule,
    StepperDesktopModule,
    StepperModule,
    SwitchModule,
    TabsModule,
    ToggleModule,
  ],
  templateUrl: './ui-kit-page.html',
  styleUrl: './ui-kit-page.scss',
})
class UiKitPageComponent {
  private readonly themeService = inject(ThemeService);
  private readonly messageService = inject(MessageService);
  private readonly dialogService = inject(DialogService);
  private readonly modalService = inject(ModalService);
  private readonly pageService = inject(PageService);

  /**
   * The last answer from the dialog or the modal: "Sim", "Não" or "2x". Both write to this one
   * signal, so a later answer replaces the earlier one.
   */
  protected readonly answer = signal('');

  /**
   * The parameter type of `setupTheme` is derived from this list, so an entry without `tema` would
   * break that method at compile time.
   */
  protected readonly themes = [
    { label: 'Tema padrão', icon: '', tema: DEFAULT_THEME },
    { label: 'Outro tema', icon: '', tema: OTHER_THEME },
  ] as const;

  /**
   * `as const` keeps the exact words as types. Without it, this would be a `string[]`, which
   * doesn't fit an input that accepts only certain words.
   */
  protected readonly buttonTypes = ['raised', 'outline', 'normal', 'underline', 'mini-fab'] as const;
  protected readonly sizes = ['ex-small', 'small', 'medium', 'large'] as const;
  /**
   * Has no `large`, unlike `sizes`, so the two lists aren't interchangeable.
   */
  protected readonly spinSizes = ['ex-small', 'small', 'medium'] as const;

  protected readonly quantity = signal(2);
  /**
   * Separate from `quantity`, so that the state at 0 is there from the start and a change to one
   * leaves the other alone.
   */
  protected readonly fromNone = signal(0);

  /**
   * Invalid from the start, because `Validators.required` rejects an empty string. The control is
   * still untouched then, so a widget that waits for `touched` shows no error until the field has
   * lost the focus.
   */
  protected readonly invalid = new FormControl('', Validators.required);
  protected readonly filled = new FormControl('Ana Souza');
  /**
   * A reactive control takes its disabled state here, together with the value. While disabled, it
   * is left out of validation.
   */
  protected readonly off = new FormControl({ value: 'Não muda', disabled: true });
  /**
   * Holds the `value` of an entry in `states`, not its text: "SP" for "São Paulo".
   */
  protected readonly state = new FormControl('SP');
  /**
   * The disabled option has enabled ones on both sides, so it is neither the first nor the last of
   * the list.
   */
  protected readonly states = [
    { value: 'AC', text: 'Acre' },
    { value: 'AL', text: 'Alagoas' },
    { value: 'AM', text: 'Amazonas', disabled: true },
    { value: 'BA', text: 'Bahia' },
    { value: 'CE', text: 'Ceará' },
    { value: 'PR', text: 'Paraná' },
    { value: 'SP', text: 'São Paulo' },
  ];
  /**
   * The values are numbers here, while those of `states` are strings.
   */
  protected readonly subjects = [
    { value: 1, text: 'Elogio', icon: 'icon-favorite_border' },
    { value: 2, text: 'Dúvida', icon: 'icon-info' },
  ];

  protected readonly times = TIMES;

  protected readonly delivery = [
    { label: 'Entrega', icon: 'icon-local_shipping' },
    { label: 'Retirada', icon: 'icon-store_mall' },
    { label: 'Loja Autônoma', icon: 'icon-inbox', disabled: true },
  ] as const;

  /**
   * Must stand above `coupons`, because fields are initialised in order. All the dates below are
   * counted from this one moment.
   */
  private readonly now = new Date();
  /**
   * The first coupon ends in three days, the second in five hours, and the third ended 61 minutes
   * ago, just over an hour. As the dates are relative, these distances are the same on whatever
   * day the page is opened.
   */
  protected readonly coupons = [
    { text: 'R$ 10,00 | Primeira compra', created: subDays(this.now, 1), ends: addDays(this.now, 3), checked: false },
    {
      text: 'R$ 25,00 | Indicação de amigo',
      created: subDays(this.now, 1),
      ends: addHours(this.now, 5),
      checked: true,
    },
    { text: 'R$ 5,00 | Aniversário', created: subDays(this.now, 9), ends: subMinutes(this.now, 61), disabled: true },
  ];

  /**
   * The password is empty and required, so the whole group is invalid until something is typed.
   */
  protected readonly login = new FormGroup({ password: new FormControl('', Validators.required) });
  protected readonly showPassword = signal(false);
  /**
   * The field is readonly, so entries must be added to the array in place. It isn't a signal: a
   * `push` alone notifies nobody.
   */
  protected readonly said: string[] = [];

  protected readonly step = signal(2);
  /**
   * A subtitle may contain HTML, as the first one does. Only the third step brings its own label
   * for the next button, "Concluir".
   */
  protected readonly steps = [
    { title: 'Seus dados', subtitle: 'Nome e <b>CPF</b>' },
    { title: 'Seu contato', subtitle: 'Celular e e-mail' },
    { title: 'Sua senha', subtitle: 'Ao menos seis caracteres', nextBtnLabel: 'Concluir' },
    { title: 'Tudo certo', subtitle: 'Seu cadastro está pronto' },
  ];
  /**
   * The three steps have three different statuses. `as const` keeps them as literal types instead
   * of `string`.
   */
  protected readonly checkoutSteps = [
    { link: '', title: 'Entrega', status: 'completed' },
    { link: '', title: 'Pagamento', status: 'active' },
    { link: '', title: 'Revisão', status: 'pending' },
  ] as const;

  /**
   * These addresses are only samples: the router of this page has an empty list of routes.
   */
  protected readonly trail = [
    { label: 'Início', link: '/' },
    { label: 'Mercearia', link: '/mercearia' },
    { label: 'Café torrado e moído 500g', link: '/cafe' },
  ];

  /**
   * Sets up the theme before the first render. No theme is passed here; a choice from `themes`
   * goes through the method below.
   */
  constructor() {
    this.themeService.setupTheme();
  }

  protected setupTheme({ tema }: (typeof this.themes)[number]): void {
    this.themeService.setupTheme(tema);
  }

  protected openToast(): void {
    this.messageService.openSuccessMessage('Item adicionado ao carrinho!', 1);
  }

  /**
   * Any falsy result counts as "Não", so a refusal also replaces the previous answer.
   */
  protected openDialog(): void {
    this.dialogService
      .perguntar({
        title: 'Excluir a lista?',
        subTitle: 'Os itens <b>não</b> voltam.',
        buttonConfirmText: 'Sim',
        buttonCancelText: 'Não',
      })
      .subscribe((confirmed) => this.answer.set(confirmed ? 'Sim' : 'Não'));
  }

  protected openModal(): void {
    const installments = this.modalService.openModal(InstallmentsComponent, { showCloseButton: true });
    // `?.` skips the subscription if the service returns no reference. Nothing has to unsubscribe,
    // because Angular ends the subscriptions to an output when its component is destroyed.
    installments?.instance.chosen.subscribe((chosen) => {
      this.answer.set(chosen);
      // `void` marks that the result is deliberately not awaited: the answer is already stored.
      void this.modalService.clearModal();
    });
  }

  protected openPage(): void {
    this.pageService.openPage({ title: 'Termos de uso', text: '<p>Leia com <b>atenção</b>.</p>' });
  }
}

// Must run before anything is formatted for Portuguese: Angular itself contains only the data for
// American English, and its pipes throw an error if a locale's data is missing.
registerLocaleData(localePt);
document.getElementById('outline')?.remove(); // index.html shows this outline until the app has started

// Unlike `main.ts`, this start sets up no app state and runs no startup step. `IsApp` is fixed to
// false, so a widget that injects it gets the same value on every device.
bootstrapApplication(UiKitPageComponent, {
  providers: [provideRouter([]), LocaleProviders, { provide: IsApp, useValue: false }],
}).catch(console.error);
