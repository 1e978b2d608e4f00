import {
  booleanAttribute,
  Component,
  computed,
  DestroyRef,
  effect,
  inject,
  input,
  type OnInit,
  output,
  signal,
  untracked,
} from '@angular/core';
import { takeUntilDestroyed, toSignal } from '@angular/core/rxjs-interop';
import { FormControl, FormGroup, ReactiveFormsModule, Validators } from '@angular/forms';
import { NgxMaskDirective, provideNgxMask } from 'ngx-mask';
import { BehaviorSubject, distinctUntilChanged, filter, firstValueFrom } from 'rxjs';
import { RecusaService } from '@app/core/http/recusa.service';
import { type Portador } from '@app/core/models/finalizacao-compra';
import { type FormaPagamento } from '@app/core/models/forma-pagamento';
import { TipoPagamento } from '@app/core/models/tabelas/tipo-pagamento';
import { DialogService } from '@app/core/overlays/dialog.service';
import { Masks } from '@app/core/shared/forms/masks';
import { validadeCartao } from '@app/payment/pages/pagamento/formulario-cartao/validade-cartao';
import { PagamentoService } from '@app/payment/totais/pagamento.service';
import { CompraEmProcessoFacade } from '@app/state/cart-checkout/compra-em-processo/compra-em-processo.facade';
import { FormaPagamentosFacade } from '@app/state/cart-checkout/forma-pagamentos/forma-pagamentos.facade';
import { FilialFacade } from '@app/state/catalogue-customer/filial/filial.facade';
import { ButtonsModule } from '@app/ui-kit/buttons/buttons.module';
import { CheckboxModule } from '@app/ui-kit/checkbox/checkbox.module';
import { FieldModule } from '@app/ui-kit/field/field.module';
import { ImageModule } from '@app/ui-kit/image/image.module';
import { SelectModule } from '@app/ui-kit/select/select.module';

/** Credit card, the store's own, or meal voucher. */
export type TipoCartao = 'Pre' | 'privateLabel' | 'ref';

const METODOS = {
  Pre: TipoPagamento.CREDITO,
  privateLabel: TipoPagamento.CARTAO_DA_LOJA,
  ref: TipoPagamento.VOUCHER,
} as const;

const MASCARA = '0000 0000 0000 0000';
/** From so many digits on the brand can be told. */
const DIGITOS_DA_BANDEIRA = 14;
/** By so many first digits cards of different brands differ. */
const INICIO = 6;

const texto = (...validators: (typeof Validators.required)[]) =>
  new FormControl('', { nonNullable: true, validators: [Validators.required, ...validators] });

/** A new card. What is typed stays in this form until the customer confirms it. */
@Component({
  selector: 'qor-pagamento-cartao',
  imports: [
    ButtonsModule,
    CheckboxModule,
    FieldModule,
    ImageModule,
    NgxMaskDirective,
    ReactiveFormsModule,
    SelectModule,
  ],
  providers: [provideNgxMask({ dropSpecialCharacters: false })],
  templateUrl: './pagamento-cartao.component.html',
  styleUrl: './pagamento-cartao.component.scss',
  host: { class: 'fs-mask' },
})
export class PagamentoCartaoComponent implements OnInit {
  private readonly compraEmProcessoFacade = inject(CompraEmProcessoFacade);
  private readonly dialogService = inject(DialogService);
  private readonly formaPagamentosFacade = inject(FormaPagamentosFacade);
  private readonly pagamentoService = inject(PagamentoService);
  private readonly recusaService = inject(RecusaService);

  readonly tipo = input.required<TipoCartao>();
  /** Among the options of the wide page: that has the button, and asks for the installments here. */
  readonly isDesktop = input(false, { transform: booleanAttribute });

  readonly confirmarClick = output<Portador>();

  private readonly pagamentos = toSignal(this.formaPagamentosFacade.pagamentos$);
  private readonly selecionada = toSignal(this.formaPagamentosFacade.formaPagamentosSelecionadas$);
  private readonly bandeiraAutomatica = toSignal(inject(FilialFacade).permitirBandeiraAutomatica$);
  private readonly permitirSalvarCartao = toSignal(inject(FilialFacade).permitirSalvarCartao$);
  private readonly compra = toSignal(this.compraEmProcessoFacade.compraEmProcesso$);
  private readonly bandeiraNaoAtendida = toSignal(this.formaPagamentosFacade.bandeiraNaoAtendida$);
  protected readonly permiteSelecaoManual = toSignal(this.formaPagamentosFacade.permiteSelecaoManual$);
  protected readonly parcelas = toSignal(this.pagamentoService.parcelas$, { initialValue: [] });
  protected readonly parcelaSelecionada = toSignal(this.pagamentoService.parcelaSelecionada$);

  protected readonly formasPagamentosPrePagas = computed(() => this.pagamentos()?.online[METODOS[this.tipo()]] ?? []);
  protected readonly formaPagamentosOptions = computed(() =>
    this.formasPagamentosPrePagas().map(({ id, descricao }) => ({ value: String(id), text: descricao })),
  );
  /** The one that pays, if it is one of these. */
  protected readonly forma = computed(() =>
    this.formasPagamentosPrePagas().find(({ id }) => id === this.selecionada()?.id),
  );
  /** The only card of the store needs no choice. */
  protected readonly privateLabelBandeiraAutomatica = computed(
    () => this.tipo() === 'privateLabel' && this.formasPagamentosPrePagas().length === 1,
  );
  private readonly permitirBandeiraAutomatica = computed(
    () =>
      Boolean(this.bandeiraAutomatica()) &&
      !this.privateLabelBandeiraAutomatica() &&
      (!this.isDesktop() || this.tipo() === 'Pre'),
  );
  protected readonly mostraBandeiras = computed(
    () =>
      (!this.permitirBandeiraAutomatica() && !this.privateLabelBandeiraAutomatica()) ||
      this.permiteSelecaoManual() ||
      this.bandeiraNaoAtendida(),
  );
  /** Only credit cards that are kept can pay later. */
  protected readonly mostraSalvar = computed(
    () => this.permitirSalvarCartao() && this.tipo() === 'Pre' && this.guardaCartoes(this.forma()),
  );

  protected readonly Masks = Masks;
  protected readonly mask = signal(MASCARA);
  protected readonly messages = {
    cc_number: { required: 'Campo obrigatório', mask: 'Número de cartão inválido' },
    cc_expire_date: { required: 'Campo obrigatório', invalid: 'Data inválida', mask: 'Data inválida' },
    cc_cvv: { required: 'Campo obrigatório', mask: 'CVV inválido' },
    cpf_portador: { required: 'Campo obrigatório', mask: 'CPF inválido' },
    default: { required: 'Campo obrigatório' },
  };
  readonly form = new FormGroup({
    cc_number: texto(),
    cc_brand: texto(),
    cc_expire_date: texto(validadeCartao),
    cc_cvv: texto(),
    cc_holder: texto(),
    cpf_portador: texto(),
    criar_token: new FormControl(false, { nonNullable: true }),
  });

  /** The number whose brand was asked for last, by this form. */
  private buscado = '';
  /** Whether that brand is known: until then the method is another card's. */
  private readonly busca$ = new BehaviorSubject<'aberta' | 'falhou' | 'respondida'>('respondida');
  /** Pressed, while the brand isn't known yet. */
  protected readonly esperando = signal(false);
  /** The form as it was when the number last changed: what is still the same belongs to the former card. */
  private doAnterior: Partial<Record<string, unknown>> = {};
  private formaAnterior: number | undefined;
  /** The number that it was found or chosen for. */
  private numeroDaForma = '';

  constructor() {
    effect(() => {
      this.forma();
      untracked(() => this.acompanharForma());
    });

    this.form.controls.cc_number.valueChanges.pipe(distinctUntilChanged(), takeUntilDestroyed()).subscribe((numero) => {
      this.doAnterior = this.form.getRawValue();
      this.handleBuscarBandeira(numero);
    });
    this.formaPagamentosFacade.bandeiraRespondida$
      .pipe(
        filter(() => this.busca$.value === 'aberta'),
        takeUntilDestroyed(),
      )
      .subscribe((resposta) => {
        const semBandeira = 'permiteSelecaoManual' in resposta && resposta.permiteSelecaoManual;
        if (semBandeira && this.numeroDaForma !== this.buscado) this.alterarBandeiraCartao(null);
        this.acompanharForma();
        if (!('error' in resposta)) this.mascarar();
        this.busca$.next('error' in resposta && !this.privateLabelBandeiraAutomatica() ? 'falhou' : 'respondida');
        if (!('error' in resposta)) return;
        if (resposta.bandeiraNaoAtendida) this.recusarBandeira();
        else this.recusaService.mostrar(resposta.error);
      });
    // A covered page keeps its form.
    this.compraEmProcessoFacade.compraEncerrada$.pipe(takeUntilDestroyed()).subscribe(() => this.recomecar());
    // The next card must not inherit them.
    inject(DestroyRef).onDestroy(() => this.pagamentoService.parcelasDoFormulario$.next(null));
  }

  /** What was typed for this purchase before is there again, but for the code that proves who has the card. */
  ngOnInit(): void {
    const portador = this.compra()?.portador;
    const isDesteTipo = this.formaPagamentosOptions().some(({ value }) => value === portador?.cc_brand);
    if (portador && !portador.card_id && isDesteTipo) {
      const { cc_number, cc_expire_date, cc_holder, cpf_portador, criar_token } = portador;
      this.form.patchValue({ cc_number, cc_expire_date, cc_holder, cpf_portador, criar_token });
      if (!this.selecionada()) this.alterarBandeiraCartao(portador.cc_brand);
    } else if (this.mostraSalvar()) {
      this.form.controls.criar_token.setValue(true);
    }
  }

  /** Its method was given up meanwhile: the number that is still here finds it again. */
  retomar(): void {
    this.buscado = '';
    this.handleBuscarBandeira(this.form.controls.cc_number.value);
  }

  /** Waits for the card's brand: its terms are what is paid by. Shows what is missing; false then. */
  async submit(): Promise<boolean> {
    if (this.esperando()) return false;
    const semBandeira = !this.form.value.cc_brand && !this.mostraBandeiras();
    if (this.busca$.value === 'falhou' || (semBandeira && this.busca$.value === 'respondida')) this.retomar();
    this.esperando.set(true);
    const busca = await firstValueFrom(this.busca$.pipe(filter((estado) => estado !== 'aberta')));
    this.esperando.set(false);
    this.acompanharForma();
    this.form.markAllAsTouched();
    if (this.form.invalid || busca === 'falhou') return false;
    const valores = this.form.getRawValue();
    const [mes = '', ano = ''] = valores.cc_expire_date.split('/');
    const seculo = String(new Date().getFullYear()).slice(0, 2);
    this.confirmarClick.emit({
      ...valores,
      cc_expire_date: `${mes}/${ano.length === 2 ? seculo : ''}${ano}`,
      cc_expire_month: mes,
      cc_expire_year: ano.slice(-2),
      installments: Number(this.parcelaSelecionada()?.value ?? 1),
    });
    return true;
  }

  /** For another card: keeps its number, and what was typed since. */
  limparForm(): void {
    const { cc_number, cc_brand, ...outros } = this.form.getRawValue();
    const desteCartao = Object.fromEntries(
      Object.entries(outros).filter(([nome, valor]) => valor !== this.doAnterior[nome]),
    );
    this.form.reset({ cc_number, cc_brand, ...desteCartao });
    this.pagamentoService.parcelasDoFormulario$.next(null);
  }

  /** A pasted number may have blanks of its own. */
  protected maskClear(): void {
    this.mask.set('');
  }

  protected alterarBandeiraCartao(id: unknown): void {
    const formaId = Number(id) || null;
    if (formaId !== (this.selecionada()?.id ?? null)) this.formaPagamentosFacade.selectFormaPagamento(formaId);
  }

  protected selecionarParcela(numero: unknown): void {
    const atual = Number(this.parcelaSelecionada()?.value ?? 1);
    if (Number(numero) && Number(numero) !== atual) {
      this.pagamentoService.parcelasDoFormulario$.next(Number(numero));
    }
  }

  private acompanharForma(): void {
    const forma = this.forma();
    const anterior = this.formaAnterior;
    this.form.controls.cc_brand.setValue(forma ? String(forma.id) : '');
    if (forma?.id === anterior) return;
    this.formaAnterior = forma?.id;
    this.numeroDaForma = this.form.controls.cc_number.value.replace(/\D/g, '');
    this.mascarar();
    if (anterior === undefined) return;
    this.limparForm();
    // After a refused payment the former card is still the holder, with its installments.
    if (forma) this.compraEmProcessoFacade.setPortador();
  }

  /** The usual mask serves a brand without one, and a number whose brand isn't known yet. A pasted number may have none. */
  private mascarar(): void {
    const isConhecida = this.buscado || !this.permitirBandeiraAutomatica();
    const propria = isConhecida && this.forma()?.mascara_cartao?.replaceAll('9', '0');
    this.mask.update((atual) => propria || (atual && MASCARA));
  }

  /** Nothing of a card outlives the purchase. */
  private recomecar(): void {
    this.form.reset();
    this.mask.set(MASCARA);
    this.buscado = '';
    this.busca$.next('respondida');
    this.pagamentoService.parcelasDoFormulario$.next(null);
  }

  private handleBuscarBandeira(numero: string): void {
    if (this.privateLabelBandeiraAutomatica()) {
      this.alterarBandeiraCartao(numero ? this.formaPagamentosOptions()[0]?.value : null);
    }
    const digitos = numero.replace(/\D/g, '');
    // Another card: the former one's mask may be too short for it.
    if (this.buscado && !this.buscado.startsWith(digitos.slice(0, INICIO))) {
      this.buscado = '';
      this.mascarar();
    }
    if (!this.permitirBandeiraAutomatica() || digitos.length < DIGITOS_DA_BANDEIRA || digitos === this.buscado) return;
    this.buscado = digitos;
    this.busca$.next('aberta');
    const tipo = this.tipo() === 'ref' ? TipoPagamento.VOUCHER : TipoPagamento.CREDITO;
    this.formaPagamentosFacade.buscarBandeiraCartao(digitos, tipo, true, true);
  }

  private recusarBandeira(): void {
    this.dialogService
      .perguntar({
        title: 'Bandeira não aceita!',
        subTitle: 'Infelizmente não trabalhamos com essa bandeira de cartão.',
        buttonConfirmText: 'Ok',
      })
      .subscribe(() => this.form.controls.cc_number.reset());
  }

  private guardaCartoes(forma: FormaPagamento | undefined): boolean {
    return forma?.adquirente?.permitir_cofre_cartoes ?? false;
  }
}
