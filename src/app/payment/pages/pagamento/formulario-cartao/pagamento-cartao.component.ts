import {
  afterRenderEffect,
  booleanAttribute,
  Component,
  computed,
  DestroyRef,
  effect,
  inject,
  input,
  linkedSignal,
  type OnInit,
  output,
  signal,
  untracked,
} from '@angular/core';
import { takeUntilDestroyed, toSignal } from '@angular/core/rxjs-interop';
import { type FormControl, FormGroup, ReactiveFormsModule, Validators } from '@angular/forms';
import { NgxMaskPipe, provideNgxMask } from 'ngx-mask';
import {
  concat,
  defaultIfEmpty,
  distinctUntilChanged,
  map,
  merge,
  type Observable,
  of,
  Subject,
  switchMap,
  tap,
} from 'rxjs';
import { type Portador } from '@app/core/models/finalizacao-compra';
import { type FormaPagamento } from '@app/core/models/forma-pagamento';
import { CARTOES, type TipoCartao } from '@app/core/models/tabelas/tipo-pagamento';
import { DialogService } from '@app/core/overlays/dialog.service';
import { caixa, texto } from '@app/core/shared/forms/controls';
import { MascaraDirective } from '@app/core/shared/forms/mascara.directive';
import { Masks } from '@app/core/shared/forms/masks';
import { validadeCartao } from '@app/payment/pages/pagamento/formulario-cartao/validade-cartao';
import { PagamentoService } from '@app/payment/totais/pagamento.service';
import { CompraEmProcessoFacade } from '@app/state/cart-checkout/compra-em-processo/compra-em-processo.facade';
import {
  type BuscaBandeira,
  FormaPagamentosFacade,
} from '@app/state/cart-checkout/forma-pagamentos/forma-pagamentos.facade';
import { FilialFacade } from '@app/state/catalogue-customer/filial/filial.facade';
import { ButtonsModule } from '@app/ui-kit/buttons/buttons.module';
import { CheckboxModule } from '@app/ui-kit/checkbox/checkbox.module';
import { FieldModule } from '@app/ui-kit/field/field.module';
import { ImageModule } from '@app/ui-kit/image/image.module';
import { SelectModule } from '@app/ui-kit/select/select.module';
import { TabComponent } from '@app/ui-kit/tabs/tab.component';

const MASCARA = '0000 0000 0000 0000';
/**
 * Once the customer has typed this many digits, the store is asked for the card's brand. The store is asked again after
 * each further digit, because it recognizes a few brands only by the whole number.
 */
const DIGITOS_DA_BANDEIRA = 14;
/** This many digits at the beginning of a card's number tell which bank has issued it. */
const DIGITOS_DO_EMISSOR = 6;

/** The form for a new card. The purchase gets the card data only when the customer confirms the form. */
@Component({
  selector: 'qor-pagamento-cartao',
  imports: [
    ButtonsModule,
    CheckboxModule,
    FieldModule,
    ImageModule,
    MascaraDirective,
    ReactiveFormsModule,
    SelectModule,
  ],
  providers: [provideNgxMask({ dropSpecialCharacters: false }), NgxMaskPipe],
  templateUrl: './pagamento-cartao.component.html',
  styleUrl: './pagamento-cartao.component.scss',
  host: { class: 'fs-mask' },
})
export class PagamentoCartaoComponent implements OnInit {
  private readonly compraEmProcessoFacade = inject(CompraEmProcessoFacade);
  private readonly dialogService = inject(DialogService);
  private readonly formaPagamentosFacade = inject(FormaPagamentosFacade);
  private readonly pagamentoService = inject(PagamentoService);
  /** The tab that contains the form on the wide payment page. */
  private readonly aba = inject(TabComponent, { optional: true });

  readonly tipo = input.required<TipoCartao>();
  /** True on the wide payment page. The form then also asks for the installments, and has no button of its own. */
  readonly isDesktop = input(false, { transform: booleanAttribute });

  readonly confirmarClick = output<Portador>();

  private readonly pagamentos = toSignal(this.formaPagamentosFacade.pagamentos$);
  private readonly selecionada = toSignal(this.formaPagamentosFacade.formaPagamentosSelecionadas$);
  private readonly bandeiraAutomatica = toSignal(inject(FilialFacade).permitirBandeiraAutomatica$);
  private readonly permitirSalvarCartao = toSignal(inject(FilialFacade).permitirSalvarCartao$);
  private readonly compra = toSignal(this.compraEmProcessoFacade.compraEmProcesso$);
  protected readonly parcelas = toSignal(this.pagamentoService.parcelas$, { initialValue: [] });
  protected readonly parcelaSelecionada = toSignal(this.pagamentoService.parcelaSelecionada$);

  protected readonly formasPagamentosPrePagas = computed(() => this.pagamentos()?.online[this.tipo()] ?? []);
  protected readonly formaPagamentosOptions = computed(() =>
    this.formasPagamentosPrePagas().map(({ id, descricao }) => ({ value: String(id), text: descricao })),
  );
  /**
   * The selected payment method, if it is for a card. The card may be of another type than `tipo`, because the store
   * finds out the method from the card's number.
   */
  private readonly formaDeCartao = computed(() =>
    CARTOES.flatMap(({ tipo }) => this.pagamentos()?.online[tipo] ?? []).find(
      ({ id }) => id === this.selecionada()?.id,
    ),
  );
  /** Undefined while the form's tab is hidden: the selected payment method then belongs to another tab. */
  protected readonly forma = computed(() => (this.aba?.isShown() === false ? undefined : this.formaDeCartao()));
  /**
   * True if the form is for store cards, and the store has only one such card. The payment method is then selected
   * without asking for the card's brand.
   */
  protected readonly privateLabelBandeiraAutomatica = computed(
    () => this.tipo() === 'cartao_da_loja' && this.formasPagamentosPrePagas().length === 1,
  );
  private readonly permitirBandeiraAutomatica = computed(
    () =>
      Boolean(this.bandeiraAutomatica()) &&
      !this.privateLabelBandeiraAutomatica() &&
      (!this.isDesktop() || this.tipo() === 'credito'),
  );
  /** The result of the search for the card's brand. `aberta` while the search is running, null before a search. */
  protected readonly busca = signal<BuscaBandeira | 'aberta' | null>(null);
  /**
   * True if the store couldn't find out the card's brand. Keeps its value while the next search is running, because the
   * fields below would otherwise jump with each typed digit.
   */
  protected readonly bandeiraDesconhecida = linkedSignal<BuscaBandeira | 'aberta' | null, boolean>({
    source: this.busca,
    computation: (busca, antes) => (busca === 'aberta' ? (antes?.value ?? false) : busca === 'desconhecida'),
  });
  protected readonly mostraBandeiras = computed(
    () => (!this.permitirBandeiraAutomatica() && !this.privateLabelBandeiraAutomatica()) || this.bandeiraDesconhecida(),
  );
  protected readonly mostraSalvar = computed(
    () =>
      this.permitirSalvarCartao() &&
      this.tipo() === 'credito' &&
      this.formasPagamentosPrePagas().some(
        ({ id, adquirente }) => id === this.forma()?.id && adquirente?.permitir_cofre_cartoes,
      ),
  );

  protected readonly Masks = Masks;
  /** Stays while no payment method is selected: another mask would move the caret while a digit is being corrected. */
  protected readonly mask = linkedSignal<FormaPagamento | undefined, string>({
    source: this.forma,
    computation: (forma, antes) =>
      forma ? forma.mascara_cartao?.replaceAll('9', '0') || MASCARA : (antes?.value ?? MASCARA),
  });
  protected readonly messages = {
    cc_number: { required: 'Campo obrigatório', mask: 'Número de cartão inválido' },
    cc_expire_date: { required: 'Campo obrigatório', invalid: 'Data inválida', mask: 'Data inválida' },
    cc_cvv: { required: 'Campo obrigatório', mask: 'CVV inválido' },
    cpf_portador: { required: 'Campo obrigatório', mask: 'CPF inválido' },
    cc_holder: { required: 'Campo obrigatório' },
  };
  readonly form = new FormGroup({
    cc_number: texto(Validators.required),
    cc_expire_date: texto(Validators.required, validadeCartao),
    cc_cvv: texto(Validators.required),
    cc_holder: texto(Validators.required),
    cpf_portador: texto(Validators.required),
    criar_token: caixa(),
  });

  /** True once the customer has tried to confirm the form. */
  protected readonly conferido = signal(false);
  private readonly retomada$ = new Subject<void>();
  /** The first digits of the typed card number. If these digits change, the payment method may change, too. */
  private emissor = '';
  /** The payment method for which the form was last filled in. */
  private formaId: number | null = null;

  constructor() {
    const { cc_number } = this.form.controls;
    const mascara = inject(NgxMaskPipe);
    // Apply a new mask to the control's value too. The mask directive changes only the text on the screen, and the old
    // mask's blanks would make the control invalid.
    afterRenderEffect(() => {
      const mask = this.mask();
      untracked(() => cc_number.setValue(mascara.transform(cc_number.value.replace(/\D/g, ''), mask)));
    });

    effect(() => {
      const id = this.forma()?.id;
      if (id) untracked(() => this.aceitarForma(id));
    });

    const numero = () => cc_number.value.replace(/\D/g, '');
    const digitado$ = cc_number.valueChanges.pipe(
      map(numero),
      distinctUntilChanged(),
      tap((digitos) => this.conferirEmissor(digitos)),
    );
    merge(digitado$, this.retomada$.pipe(map(numero)))
      .pipe(
        switchMap((digitos) => this.buscarBandeira(digitos)),
        takeUntilDestroyed(),
      )
      .subscribe((busca) => {
        this.busca.set(busca);
        if (busca === 'recusada') this.recusarBandeira();
      });
    // The payment page keeps its fields while another page covers it: clear the card data once the purchase has ended.
    this.compraEmProcessoFacade.compraEncerrada$.pipe(takeUntilDestroyed()).subscribe(() => this.form.reset());
    // Forget the installments when the form closes: the customer has chosen them for this card, not for the next card.
    inject(DestroyRef).onDestroy(() => this.pagamentoService.parcelasDoFormulario$.next(null));
  }

  /** Fills in the card data that the customer has already typed for this purchase, except the security code. */
  ngOnInit(): void {
    const portador = this.compra()?.portador;
    const isDesteTipo = this.formaPagamentosOptions().some(({ value }) => value === portador?.cc_brand);
    if (portador && !portador.card_id && isDesteTipo) {
      const { cc_number, cc_expire_date, cc_holder, cpf_portador, criar_token } = portador;
      this.form.patchValue({ cc_number, cc_expire_date, cc_holder, cpf_portador, criar_token });
    } else if (this.mostraSalvar()) {
      this.form.controls.criar_token.setValue(true);
    }
  }

  /** Selects the payment method of the typed card again, after the customer has looked at other ways to pay. */
  retomar(): void {
    this.retomada$.next();
  }

  /** Emits the card data. Returns false if a field is empty or invalid: that field then shows a message. */
  submit(): boolean {
    this.form.markAllAsTouched();
    this.conferido.set(true);
    const forma = this.forma();
    if (this.form.invalid || !forma) return false;
    const valores = this.form.getRawValue();
    const [mes = '', ano = ''] = valores.cc_expire_date.split('/');
    const seculo = String(new Date().getFullYear()).slice(0, 2);
    this.confirmarClick.emit({
      ...valores,
      cc_brand: String(forma.id),
      cc_expire_date: `${mes}/${ano.length === 2 ? seculo : ''}${ano}`,
      cc_expire_month: mes,
      cc_expire_year: ano.slice(-2),
      installments: Number(this.parcelaSelecionada()?.value ?? 1),
    });
    return true;
  }

  protected alterarBandeiraCartao(id: unknown): void {
    const formaId = Number(id) || null;
    // Compare with `forma`, not with `selecionada`: after a change of the tab, the select in the hidden tab reports an
    // empty value, which must not deselect the method of the open tab.
    if (formaId !== (this.forma()?.id ?? null)) this.formaPagamentosFacade.selectFormaPagamento(formaId);
  }

  protected selecionarParcela(numero: unknown): void {
    const atual = Number(this.parcelaSelecionada()?.value ?? 1);
    const formaId = this.forma()?.id;
    if (formaId && Number(numero) && Number(numero) !== atual) {
      this.pagamentoService.parcelasDoFormulario$.next({ formaId, numero: Number(numero) });
    }
  }

  /** Deselects the payment method if the first digits of the number change: the card may need another method. */
  private conferirEmissor(digitos: string): void {
    if (this.emissor && !this.emissor.startsWith(digitos.slice(0, DIGITOS_DO_EMISSOR))) {
      this.emissor = '';
      // Mark the old card's data as pristine: `aceitarForma` clears pristine fields if the new number belongs to
      // another payment method.
      for (const campo of this.dadosDoCartao) campo.markAsPristine();
      this.formaPagamentosFacade.resetFormaPagamentoSelecionada();
    }
    if (digitos.length >= DIGITOS_DA_BANDEIRA) this.emissor = digitos.slice(0, DIGITOS_DO_EMISSOR);
    // The customer is typing another number, which may be longer than the mask of the previous card.
    if (digitos.length < DIGITOS_DO_EMISSOR && !this.forma()) this.mask.set(MASCARA);
  }

  /**
   * Clears the data of the previous card if the new number belongs to another payment method. With the same method, the
   * customer may only have corrected a digit.
   */
  private aceitarForma(id: number): void {
    if (this.formaId && this.formaId !== id) {
      for (const campo of this.dadosDoCartao) if (campo.pristine) campo.reset();
      this.pagamentoService.parcelasDoFormulario$.next(null);
    }
    this.formaId = id;
  }

  private get dadosDoCartao(): FormControl[] {
    const { cc_expire_date, cc_cvv, cc_holder, cpf_portador, criar_token } = this.form.controls;
    return [cc_expire_date, cc_cvv, cc_holder, cpf_portador, criar_token];
  }

  private buscarBandeira(digitos: string): Observable<BuscaBandeira | 'aberta' | null> {
    if (this.privateLabelBandeiraAutomatica()) {
      this.alterarBandeiraCartao(digitos && this.formaPagamentosOptions()[0]?.value);
      return of(null);
    }
    const cdId = this.compra()?.centro_distribuicao_id;
    if (!this.permitirBandeiraAutomatica() || !cdId || digitos.length < DIGITOS_DA_BANDEIRA) return of(null);
    // The store looks up its own card as a credit card.
    const tipo = this.tipo() === 'cartao_da_loja' ? 'credito' : this.tipo();
    const resposta$ = this.formaPagamentosFacade.buscarBandeiraCartao(cdId, digitos, tipo).pipe(
      // The store may also find a method that it doesn't offer for this purchase, or one that isn't for cards.
      map((busca) => (busca === 'encontrada' && this.pagamentos() && !this.formaDeCartao() ? 'recusada' : busca)),
      defaultIfEmpty(null),
    );
    return concat(of('aberta' as const), resposta$);
  }

  private recusarBandeira(): void {
    this.formaPagamentosFacade.resetFormaPagamentoSelecionada();
    this.dialogService
      .perguntar({
        title: 'Bandeira não aceita!',
        subTitle: 'Infelizmente não trabalhamos com essa bandeira de cartão.',
        buttonConfirmText: 'Ok',
        answerOnClose: true,
      })
      .subscribe(() => this.form.controls.cc_number.reset());
  }
}
