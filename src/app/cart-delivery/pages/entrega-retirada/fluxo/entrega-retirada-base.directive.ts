import { computed, DestroyRef, Directive, effect, ElementRef, inject, Injector, signal } from '@angular/core';
import { takeUntilDestroyed, toObservable, toSignal } from '@angular/core/rxjs-interop';
import { Router } from '@angular/router';
import {
  BehaviorSubject,
  catchError,
  combineLatest,
  defaultIfEmpty,
  distinctUntilChanged,
  EMPTY,
  filter,
  map,
  merge,
  type Observable,
  of,
  ReplaySubject,
  share,
  Subject,
  switchMap,
  take,
  takeUntil,
  tap,
} from 'rxjs';
import { cepAsEndereco } from '@app/cart-delivery/pages/entrega-retirada/fluxo/cep-as-endereco';
import { type DecisaoEntrega, decidirEntrega } from '@app/cart-delivery/pages/entrega-retirada/fluxo/decisao-entrega';
import { lojaDoQrCode } from '@app/cart-delivery/pages/entrega-retirada/fluxo/loja-do-qr-code';
import { lugar, LojaRecusadaService } from '@app/cart-delivery/pages/entrega-retirada/fluxo/loja-recusada.service';
import { PERGUNTAS_ENTREGA } from '@app/cart-delivery/pages/entrega-retirada/fluxo/perguntas';
import { type EscolhaDeCd } from '@app/cart-delivery/pages/entrega-retirada/opcoes/opcoes-entrega-base.directive';
import { EnderecoSemEntregaService } from '@app/cart-delivery/pages/entrega-retirada/tipos/endereco-sem-entrega.service';
import { ValidarCepContainerService } from '@app/cart-delivery/validar-cep/validar-cep.container.service';
import { GoBackService } from '@app/core/device/go-back.service';
import { LayoutUtilsService } from '@app/core/device/layout-utils.service';
import { whileInFront } from '@app/core/device/while-in-front';
import { type CentroDistribuicao } from '@app/core/models/centro-distribuicao';
import { type Endereco } from '@app/core/models/endereco';
import { FormaEntrega } from '@app/core/models/tabelas/forma-entrega';
import { CodeScannerService } from '@app/core/native/code-scanner.service';
import { DialogService } from '@app/core/overlays/dialog.service';
import { MessageService } from '@app/core/overlays/message.service';
import { ModalService } from '@app/core/overlays/modal.service';
import { WindowCodeService } from '@app/core/overlays/window-code.service';
import { CarrinhoFacade } from '@app/state/cart-checkout/carrinho/carrinho.facade';
import { CdFacade } from '@app/state/cart-checkout/centro-distribuicao/cd.facade';
import { centroDaCompra } from '@app/state/cart-checkout/centro-distribuicao/centro-da-compra';
import { CepFacade } from '@app/state/cart-checkout/cep/cep.facade';
import { CompraEmProcessoFacade } from '@app/state/cart-checkout/compra-em-processo/compra-em-processo.facade';
import { CompraEmProcessoService } from '@app/state/cart-checkout/compra-em-processo/compra-em-processo.service';
import { EnderecoFacade } from '@app/state/cart-checkout/endereco/endereco.facade';
import { SaidaDaPaginaService } from '@app/state/cart-checkout/endereco/saida-da-pagina.service';
import { TipoEntregaFacade } from '@app/state/cart-checkout/tipo-entregas/tipo-entrega.facade';
import { ClienteFacade } from '@app/state/catalogue-customer/cliente/cliente.facade';
import { FilialFacade } from '@app/state/catalogue-customer/filial/filial.facade';
import { ParametrosFacade } from '@app/state/catalogue-customer/parametros/parametros.facade';
import { PreferenciasService } from '@app/state/catalogue-customer/preferencias/preferencias.service';

/**
 * Holds what the customer has chosen on screen (`novaFormaEntrega`, `novoEndereco`, `novoCd`) until it is confirmed,
 * and then carries it out: a phone asks for that with "Confirmar", a wide screen with each choice.
 */
@Directive()
export abstract class EntregaRetiradaBaseDirective {
  private readonly injector = inject(Injector);
  private readonly destroyRef = inject(DestroyRef);
  protected readonly host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly carrinhoFacade = inject(CarrinhoFacade);
  private readonly cepFacade = inject(CepFacade);
  protected readonly clienteFacade = inject(ClienteFacade);
  private readonly codeScannerService = inject(CodeScannerService);
  private readonly compraEmProcessoService = inject(CompraEmProcessoService);
  protected readonly dialogService = inject(DialogService);
  protected readonly enderecoSemEntregaService = inject(EnderecoSemEntregaService);
  private readonly filialFacade = inject(FilialFacade);
  private readonly goBackService = inject(GoBackService);
  private readonly lojaRecusadaService = inject(LojaRecusadaService);
  private readonly messageService = inject(MessageService);
  private readonly modalService = inject(ModalService);
  private readonly preferenciasService = inject(PreferenciasService);
  private readonly windowCodeService = inject(WindowCodeService);
  private readonly saidaDaPagina = inject(SaidaDaPaginaService);
  private readonly validarCepService = inject(ValidarCepContainerService);
  protected readonly router = inject(Router);
  protected readonly cdFacade = inject(CdFacade);
  protected readonly enderecoFacade = inject(EnderecoFacade);
  protected readonly tipoEntregaFacade = inject(TipoEntregaFacade);
  /** Its layout, whatever the width of the window. */
  protected readonly isDesktop = inject(LayoutUtilsService).isDesktopWithoutScreenWidth();

  protected readonly isLogged = toSignal(this.clienteFacade.isLogged$, { initialValue: false });
  protected readonly isEntrega = toSignal(this.tipoEntregaFacade.isEntrega$, { initialValue: true });
  protected readonly isLojaAutonoma = toSignal(this.cdFacade.isLojaAutonoma$, { initialValue: false });
  protected readonly qtdItensCarrinho = toSignal(this.carrinhoFacade.qtdItensCarrinho$, { initialValue: 0 });
  protected readonly cdsRetirada = toSignal(this.cdFacade.todosCds$, { initialValue: [] });
  protected readonly cd = toSignal(this.cdFacade.cd$);
  protected readonly compra = toSignal(inject(CompraEmProcessoFacade).compraEmProcesso$);
  private readonly cdId = computed(() => centroDaCompra(this.compra(), this.cd()));
  private readonly enderecosDoCliente = toSignal(this.enderecoFacade.enderecosEntregaArray$, { initialValue: [] });
  private readonly enderecoMarcado = toSignal(this.enderecoFacade.enderecoSelecionado$);
  protected readonly enderecoDeEntrega = toSignal(this.enderecoFacade.enderecoEntrega$, { initialValue: null });
  private readonly enderecoDeRetirada = toSignal(this.cdFacade.enderecoRetiradaCdSelecionado$);
  private readonly consultaCep = toSignal(this.cepFacade.getData$);
  private readonly isConsultandoCep = toSignal(this.cepFacade.loading$);
  private readonly selecaoCdObrigatoria = toSignal(inject(ParametrosFacade).selecaoCdObrigatorio$);

  /** In force. */
  protected readonly formaEntrega = computed<FormaEntrega>(() => {
    if (this.isLojaAutonoma()) return FormaEntrega.TIPO_AUTONOMA;
    return this.isEntrega() ? FormaEntrega.TIPO_ENTREGA : FormaEntrega.TIPO_RETIRADA;
  });
  protected readonly novaFormaEntrega = signal<FormaEntrega | null>(null);
  protected readonly novoEndereco = signal<Endereco | null>(null);
  private readonly novoEnderecoAtendido = signal(false);
  protected readonly novoCd = signal<CentroDistribuicao | null>(null);

  /** Where purchases go now: to the customer, or to the counter of the selected store. */
  protected readonly enderecoEntrega = computed(() =>
    this.isEntrega() ? this.enderecoDeEntrega() : this.enderecoDeRetirada(),
  );
  /** A visitor's only one is made of the CEP. */
  protected readonly enderecos = computed(() => {
    if (this.isLogged()) return this.enderecosDoCliente();
    const endereco = this.novoEndereco() ?? (this.isEntrega() ? this.enderecoDeEntrega() : null);
    return endereco ? [endereco] : [];
  });
  protected readonly getCdSelecionado = computed(() => {
    const novaForma = this.novaFormaEntrega();
    const trocaForma = novaForma !== null && novaForma !== this.formaEntrega();
    return this.novoCd() ?? (this.novoEndereco() || trocaForma ? null : (this.cd() ?? null));
  });

  /** Those that deliver to the address at hand. */
  protected readonly cdsEntrega = signal<CentroDistribuicao[]>([]);
  private cdsEntrega$: Observable<CentroDistribuicao[]> = of([]);
  private readonly lendoCds = signal(false);

  /** Where the page was asked to lead to, once. */
  protected redirectTo: string | null = null;
  /** Something was applied: the types offered for it are others. */
  protected readonly buscarTipoEntregas = new Subject<void>();

  /** Ends what earlier choices wait for. */
  private readonly novaEscolha$ = new Subject<void>();
  protected readonly saiu$ = new Subject<void>();
  /** A visitor on a wide screen is asked for a CEP, and then what to do with it: questions wait for that. */
  private readonly informandoCep$ = new BehaviorSubject(false);
  private readonly decisoes$ = new Subject<{ confirmado: boolean; sair: () => void }>();
  /** The page is on its way out, or the cart on its way to another centre: a second press would do it twice. */
  private readonly ocupado = signal(false);
  private isNaFrente = false;

  /** Nothing is marked, being read or on its way: what is in force counts. */
  protected readonly isAssentado$ = toObservable(
    computed(() => !this.lendoCds() && !this.ocupado() && !this.novoCd() && !this.novoEndereco()),
  );

  constructor() {
    this.decisoes$
      .pipe(
        switchMap(({ confirmado, sair }) =>
          this.enderecoConhecido().pipe(
            switchMap(() => this.cdsAtuais()),
            // The customer has been told, and can press again. With nothing chosen, nothing depends on it.
            catchError(() => (this.temEscolha() ? EMPTY : of([]))),
            switchMap((cds) => this.mudaCarrinho().pipe(map((mudaCarrinho) => ({ cds, mudaCarrinho })))),
            map(({ cds, mudaCarrinho }) => ({ decisao: this.decidir(cds, confirmado), mudaCarrinho, sair })),
            takeUntil(this.novaEscolha$),
          ),
        ),
        takeUntilDestroyed(),
      )
      .subscribe(({ decisao, mudaCarrinho, sair }) =>
        decisao === 'sair' ? sair() : this.seguir(decisao, mudaCarrinho),
      );
    this.subscribeCepChange();
  }

  /** Whenever the page comes to the front. */
  protected iniciar(redirectTo: string | null): void {
    this.redirectTo = redirectTo;
    this.ocupado.set(false);
    this.isNaFrente = true;
    this.cdFacade.getCentroDistribuicaoRetirada();
    this.selecionarCdAoInicializar();
    this.acompanharEndereco();
  }

  protected encerrar(): void {
    const ficaNaEntrega = /^\/(entrega-retirada|minha-conta\/endereco)/.test(this.router.url);
    if (!ficaNaEntrega) this.confirmarAoSair();
    this.isNaFrente = false;
    this.saiu$.next();
    if (this.informandoCep$.value) void this.modalService.clearModal();
    this.informandoCep$.next(false);
    // The next visit begins with what is in force. Whoever adds an address still wants a delivery.
    this.limparEscolha();
    if (!ficaNaEntrega) this.novaFormaEntrega.set(null);
  }

  /** A wide page has no "Confirmar": whoever leaves it for the shop with nothing to ask about has confirmed. */
  private confirmarAoSair(): void {
    // Other stores that deliver to the address in force are an offer, no question.
    const cds = this.novoEndereco() ? this.cdsEntrega() : [];
    const isConfirmado = this.isDesktop && !this.ocupado() && this.decidir(cds, true) === 'sair';
    if (isConfirmado) this.cdFacade.confirmarCd();
  }

  /** "Confirmar", or the way back (`confirmado` false). With nothing left to ask about it leads on, by `sair`. */
  protected validarFormaSelecionada(confirmado: boolean, sair = () => this.goBack()): void {
    if (!this.isConsultandoCep() && !this.ocupado()) this.decisoes$.next({ confirmado, sair });
  }

  /**
   * What is marked but not in force yet is settled first, and so is what the stores of the address are about to say: a
   * purchase goes by what is in force.
   */
  protected comEscolhaEmVigor(seguir: () => void): void {
    if (!this.temEscolha() && (this.compra() || !this.isLogged())) seguir();
    else this.decidirSozinho(seguir);
  }

  private temEscolha(): boolean {
    const novaForma = this.novaFormaEntrega() ?? this.formaEntrega();
    return Boolean(this.novoEndereco() ?? this.novoCd()) || novaForma !== this.formaEntrega();
  }

  protected onFormaEntregaChange(forma: FormaEntrega): void {
    this.limparEscolha();
    this.novaFormaEntrega.set(forma);
    const endereco = this.isEntrega() ? this.enderecoDeEntrega() : null;
    if (forma === FormaEntrega.TIPO_ENTREGA && endereco) this.carregarCdsEntrega(endereco.cep);
    else this.semCdsEntrega();
  }

  protected alterarEnderecoEntrega(endereco: Endereco): void {
    this.limparEscolha();
    this.novaFormaEntrega.set(FormaEntrega.TIPO_ENTREGA);
    this.novoEndereco.set(endereco);
    this.semCdsEntrega();
    this.cepFacade.validarCepAtendidoPelaFilial(endereco.cep);
    // A visitor's CEP is listened to all the time.
    if (!this.isLogged()) return;
    this.cepFacade.getData$
      .pipe(
        filter(({ cep, apenasRetirada }) => cep === endereco.cep && apenasRetirada !== null),
        take(1),
        takeUntil(this.novaEscolha$),
      )
      .subscribe(({ cepAtendido, apenasRetirada }) => {
        if (!cepAtendido) this.exibirMsgCepNaoAtendido();
        else if (apenasRetirada) this.oferecerOutroEndereco();
        else {
          this.novoEnderecoAtendido.set(true);
          this.carregarCdsEntrega(endereco.cep);
        }
      });
  }

  protected onCdChange({ cd }: EscolhaDeCd): void {
    this.novaEscolha$.next();
    this.novoCd.set(cd);
    if (this.isDesktop) this.decidirSozinho();
  }

  /** Whoever has none that would do goes on with the new one. */
  protected cadastrarEndereco(paraEntrega = !this.enderecoDeEntrega()): void {
    if (paraEntrega) this.enderecoFacade.novoEnderecoDeEntrega();
    else this.enderecoFacade.selectEndereco(null);
    void this.router.navigateByUrl('/minha-conta/endereco');
  }

  /** Asks for a CEP. On a wide screen the customer then chooses what to do with it. */
  protected solicitarCep(): void {
    this.informandoCep$.next(this.isDesktop);
    this.validarCepService
      .validarCep('entrega-retirada', this.selecaoCdObrigatoria())
      .pipe(defaultIfEmpty(null), take(1), takeUntilDestroyed(this.destroyRef))
      .subscribe((atendido) => {
        this.novaFormaEntrega.set(atendido ? FormaEntrega.TIPO_ENTREGA : FormaEntrega.TIPO_RETIRADA);
        if (atendido !== null && this.isDesktop) void this.openModalInformarNovoEndereco();
        else this.informandoCep$.next(false);
      });
  }

  protected async handleQrCodeScanClick(temItens: boolean): Promise<void> {
    try {
      const texto = await this.codeScannerService.scanQRCode();
      const loja = texto && lojaDoQrCode(texto);
      if (loja) this.entrarNaLojaAutonoma(loja, temItens);
      else if (texto) this.messageService.openErrorMessage('QR Code inválido', 2);
    } catch {
      this.messageService.openErrorMessage('Ocorreu um erro ao ler o código, tente novamente.', 1.5);
    }
  }

  private entrarNaLojaAutonoma(loja: number, temItens: boolean): void {
    const confirmado$ = temItens ? this.dialogService.perguntar(PERGUNTAS_ENTREGA.perderCarrinho) : of(true);
    confirmado$.pipe(filter(Boolean)).subscribe(() => this.cdFacade.validarCentroDistribuicaoAutonomo(loja));
  }

  private selecionarCdAoInicializar(): void {
    this.clienteFacade.isLogged$.pipe(take(1), takeUntil(this.novaEscolha$)).subscribe((isLogged) => {
      if (isLogged) this.enderecoFacade.getEnderecosEntrega();
      else if (this.formaEntrega() === FormaEntrega.TIPO_ENTREGA && !this.isDesktop) this.solicitarCep();
    });
  }

  /** The stores for the address in force: with each visit, and anew whenever that is another one or lies elsewhere. */
  private acompanharEndereco(): void {
    combineLatest([this.tipoEntregaFacade.isEntrega$, this.enderecoFacade.enderecoEntrega$])
      .pipe(
        map(([isEntrega, endereco]) => (isEntrega ? endereco : null)),
        distinctUntilChanged((antes, agora) => lugar(antes) === lugar(agora)),
        takeUntil(this.saiu$),
        takeUntilDestroyed(this.destroyRef),
      )
      .subscribe((endereco) => {
        const forma = this.novaFormaEntrega() ?? this.formaEntrega();
        // The stores in view belong to what the customer is choosing.
        if (this.novoEndereco() || forma !== FormaEntrega.TIPO_ENTREGA) return;
        this.novoCd.set(null);
        if (!endereco) return this.semCdsEntrega();
        this.buscarTipoEntregas.next();
        this.carregarCdsEntrega(endereco.cep, () => {
          if (!this.cdsEntrega().length && this.enderecoMarcado()) this.oferecerOutroEndereco();
        });
      });
  }

  /**
   * A visitor's address is the last CEP that was looked up, wherever that was. Whoever is just logging in is no visitor
   * any more.
   */
  private subscribeCepChange(): void {
    this.clienteFacade.isLogged$
      .pipe(
        switchMap((isLogged) => (isLogged ? EMPTY : this.cepFacade.getData$)),
        whileInFront(),
        filter(({ cepAtendido }) => cepAtendido !== null),
        takeUntilDestroyed(),
      )
      .subscribe((consulta) => {
        const { cep, cepAtendido, apenasRetirada } = consulta;
        if (cepAtendido && !apenasRetirada) {
          const isEmVigor = this.isEntrega() && this.enderecoDeEntrega()?.cep === cep;
          // That address has its centres already.
          if (isEmVigor && !this.novoEndereco()) return;
          this.limparEscolha();
          this.novoEndereco.set(isEmVigor ? null : cepAsEndereco(consulta));
          this.novoEnderecoAtendido.set(true);
          this.carregarCdsEntrega(cep);
        } else if (apenasRetirada) {
          this.tipoEntregaFacade.setFormaEntrega(false);
        }
        this.cdFacade.getCentroDistribuicaoRetirada(cep);
      });
  }

  /** One answer for all who wait for it. After a failure the next one to ask sends a new request. */
  private carregarCdsEntrega(cep: string, depois?: () => void): void {
    const cds$: Observable<CentroDistribuicao[]> = this.filialFacade.filial$.pipe(
      take(1),
      switchMap(({ id }) => this.cdFacade.getCentroDistribuicaoEntrega(id, cep)),
      // By now another address may be at hand.
      tap({
        subscribe: () => this.lendoCds.set(true),
        next: (cds) => cds$ === this.cdsEntrega$ && this.receberCdsEntrega(cds),
        error: () => cds$ === this.cdsEntrega$ && this.lendoCds.set(false),
      }),
      share({ connector: () => new ReplaySubject(1), resetOnComplete: false, resetOnRefCountZero: false }),
    );
    this.cdsEntrega$ = cds$;
    cds$
      .pipe(
        catchError(() => EMPTY),
        takeUntil(this.novaEscolha$),
      )
      .subscribe((cds) => {
        if (cds$ !== this.cdsEntrega$) return;
        if (!cds.length && this.enderecoMarcado()) this.exibirMsgCepNaoAtendido();
        if (cds.length === 1 && this.isDesktop && !this.isRecusada()) this.decidirSozinho();
        depois?.();
      });
  }

  /** Of the address at hand once they arrive, which may be another one by then. */
  private cdsAtuais(): Observable<CentroDistribuicao[]> {
    const cds$ = this.cdsEntrega$;
    return cds$.pipe(
      take(1),
      switchMap((cds) => (cds$ === this.cdsEntrega$ ? of(cds) : this.cdsAtuais())),
    );
  }

  private receberCdsEntrega(cds: CentroDistribuicao[]): void {
    this.lendoCds.set(false);
    this.cdsEntrega.set(cds);
    const unico = cds.length === 1 ? (cds[0] ?? null) : null;
    // Where nothing else was chosen, the selected one is no choice either.
    const jaSelecionado = !this.novoEndereco() && unico?.id === this.cdId();
    this.novoCd.update((escolhido) => escolhido ?? (jaSelecionado || this.isRecusada() ? null : unico));
  }

  /** The one store of the address in force was offered, and the customer keeps the cart where it is. */
  private isRecusada(): boolean {
    const temCarrinho = this.qtdItensCarrinho() > 0 || Boolean(this.compra());
    const isEmVigor = !this.novoEndereco();
    return temCarrinho && isEmVigor && this.lojaRecusadaService.isRecusada(this.enderecoDeEntrega(), this.cdId());
  }

  /** Several stores deliver to the address in force, and the customer has yet to choose one of them. */
  protected faltaEscolherLoja(): boolean {
    return !this.novoEndereco() && this.decidir(this.cdsEntrega(), true) === 'escolher-loja';
  }

  protected semCdsEntrega(): void {
    this.lendoCds.set(false);
    this.cdsEntrega$ = of([]);
    this.cdsEntrega.set([]);
  }

  /** Waits for what a press would be refused for. */
  private decidirSozinho(sair?: () => void): void {
    combineLatest([this.cepFacade.loading$, this.cdFacade.loading$, this.informandoCep$])
      .pipe(
        filter((loadings) => !loadings.some(Boolean)),
        take(1),
        takeUntil(this.novaEscolha$),
      )
      .subscribe(() => this.validarFormaSelecionada(true, sair));
  }

  /** A customer may press before the addresses have arrived. */
  private enderecoConhecido(): Observable<unknown> {
    const forma = this.novaFormaEntrega() ?? this.formaEntrega();
    const isDoCliente = forma === FormaEntrega.TIPO_ENTREGA && this.isLogged() && !this.novoEndereco();
    return isDoCliente ? this.enderecoFacade.enderecoEntregaConhecido$.pipe(catchError(() => of(null))) : of(null);
  }

  /** Goods move with the choice, as far as is known: a cart that can't be read may have some. */
  private mudaCarrinho(): Observable<boolean> {
    const novoCd = this.novoCd();
    if (!novoCd || novoCd.id === this.cdId()) return of(false);
    if (this.compra()) return of(true);
    const { carrinhoEmOutroCD$, qtdItensConhecida$ } = this.carrinhoFacade;
    // One in another store isn't the one that moves.
    const semOutro$ = carrinhoEmOutroCD$.pipe(
      take(1),
      map((outro) => !outro),
    );
    return semOutro$.pipe(
      switchMap((semOutro) => (semOutro ? qtdItensConhecida$ : of(0))),
      map((qtdItens) => qtdItens > 0),
      catchError(() => semOutro$),
    );
  }

  private decidir(cdsEntrega: readonly CentroDistribuicao[], confirmado: boolean): DecisaoEntrega {
    const endereco = this.enderecoDeEntrega();
    const { cep, cepAtendido, apenasRetirada } = this.consultaCep() ?? {};
    const isRecusado = cep === endereco?.cep && apenasRetirada !== null && (!cepAtendido || apenasRetirada);
    const escolha = {
      formaEntrega: this.formaEntrega(),
      novaFormaEntrega: this.novaFormaEntrega(),
      enderecoEntrega: isRecusado ? null : endereco,
      novoEndereco: this.novoEndereco(),
      novoEnderecoAtendido: this.novoEnderecoAtendido(),
      cdId: this.cdId(),
      isLojaAutonoma: this.isLojaAutonoma(),
      novoCd: this.novoCd(),
      isLogged: this.isLogged(),
      isObrigatoria: Boolean(this.selecaoCdObrigatoria()),
    };
    return decidirEntrega(escolha, cdsEntrega, confirmado);
  }

  private seguir(decisao: Exclude<DecisaoEntrega, 'sair'>, mudaCarrinho: boolean): void {
    switch (decisao) {
      case 'escolher-endereco':
        // The one that is marked gets no delivery.
        return this.perguntar(PERGUNTAS_ENTREGA.escolherEndereco, () => {
          if (this.novoEndereco()) this.desistir();
        });
      case 'escolher-loja':
        return this.perguntar(PERGUNTAS_ENTREGA.escolherLoja, () => this.scrollToLojas());
      case 'escolher-loja-retirada':
        return this.perguntar(PERGUNTAS_ENTREGA.escolherLojaRetirada, undefined, () =>
          this.onFormaEntregaChange(FormaEntrega.TIPO_ENTREGA),
        );
      case 'ler-qr-code':
        return this.perguntar(
          PERGUNTAS_ENTREGA.lerQrCode,
          () => void this.handleQrCodeScanClick(this.qtdItensCarrinho() > 0),
          () => this.novaFormaEntrega.set(null),
        );
      case 'trocar-endereco':
        if (this.impedidoPelaCompra()) return;
        return this.perguntar(
          PERGUNTAS_ENTREGA.trocarEndereco,
          () => {
            this.aplicar(true, this.novoEndereco());
            this.goBack();
          },
          () => this.desistir(),
        );
      case 'trocar-cd':
        return this.alterarCd(this.novoCd(), mudaCarrinho);
    }
  }

  private alterarCd(cd: CentroDistribuicao | null, mudaCarrinho: boolean): void {
    if (!cd) return;
    const migrar = () => this.migrarCd(cd);
    if (cd.id === this.cdId()) {
      if (!this.impedidoPelaCompra()) migrar();
    } else if (this.isLojaAutonoma()) {
      this.perguntar(PERGUNTAS_ENTREGA.sairDaLojaAutonoma, migrar);
    } else if (!mudaCarrinho) {
      migrar();
    } else {
      this.perguntar(PERGUNTAS_ENTREGA.trocarCd, migrar, () => {
        const [unico, outro] = this.cdsEntrega();
        if (unico?.id === cd.id && !outro) this.lojaRecusadaService.recusar(this.enderecoDeEntrega(), this.cdId());
        this.desistir();
      });
    }
  }

  /**
   * Nothing is chosen any more, or the next press would ask again. The stores in view are those of the address that is
   * dropped.
   */
  private desistir(): void {
    this.onFormaEntregaChange(this.novaFormaEntrega() ?? this.formaEntrega());
  }

  /** A purchase in process keeps its address, form and store until the customer has decided about it. */
  private impedidoPelaCompra(): boolean {
    if (!this.compraEmProcessoService.temCompraEmProcesso) return false;
    this.onFormaEntregaChange(this.formaEntrega());
    return true;
  }

  /**
   * The choice counts once the cart has moved; a refusal leaves all as it was. Whoever has left the page by then still
   * gets the address that goes with the new centre.
   */
  private migrarCd(cd: CentroDistribuicao): void {
    const isEntrega = (this.novaFormaEntrega() ?? this.formaEntrega()) === FormaEntrega.TIPO_ENTREGA;
    const endereco = isEntrega ? (this.novoEndereco() ?? this.enderecoDeEntrega()) : null;
    const destino = { ...cd }; // by which the answer is known as this one's
    this.ocupado.set(true);
    merge(
      this.cdFacade.migrarCDResponseSuccess$.pipe(
        filter((resposta) => resposta.cd === destino),
        map(() => true),
      ),
      this.cdFacade.migrarCDResponseFailure$.pipe(map(() => false)),
    )
      .pipe(take(1))
      .subscribe((migrado) => {
        this.ocupado.set(false);
        if (!migrado) return;
        this.aplicar(isEntrega, endereco);
        // From an autonomous store's code the customer is led back already.
        if (this.isNaFrente && !cd.loja_autonoma) this.goBack(true);
      });
    this.cdFacade.migrarCentroDistribuicao(this.cdId(), destino);
  }

  private aplicar(isEntrega: boolean, endereco: Endereco | null): void {
    if (this.isDesktop) this.tipoEntregaFacade.resetTiposEntrega();
    if (endereco?.id) {
      this.enderecoFacade.selectEnderecoEntrega(endereco.id);
      this.preferenciasService.setEnderecoEntrega(endereco);
    } else {
      // By now the visitor may have logged in. A pick-up needs an address of the customer's too.
      this.clienteFacade.isLogged$.pipe(take(1)).subscribe((isLogged) => {
        if (!isLogged && endereco) this.enderecoFacade.setEnderecoCep(endereco);
        else if (isLogged && !this.enderecoDeEntrega()) this.enderecoFacade.getEnderecosEntrega();
      });
    }
    this.tipoEntregaFacade.setFormaEntrega(isEntrega);
    this.limparEscolha();
    this.novaFormaEntrega.set(null);
    this.buscarTipoEntregas.next();
  }

  /** Without a move the centre is confirmed as it is, which lets a waiting change of the cart go on. */
  private goBack(aposMigracao = false): void {
    if (!aposMigracao) this.cdFacade.confirmarCd();
    const { redirectTo } = this;
    this.redirectTo = null;
    this.ocupado.set(redirectTo !== null || !this.isDesktop);
    if (!this.ocupado()) return;
    this.saidaDaPagina.sair(() => {
      if (redirectTo === null) this.goBackService.goBack();
      else void this.router.navigateByUrl(`/${redirectTo.replace(/^\/+/, '')}`);
    });
    // What lies behind may be this very page.
    this.saidaDaPagina.terminou$.subscribe(() => {
      if (/^\/entrega-retirada(\?|$)/.test(this.router.url)) this.ocupado.set(false);
    });
  }

  protected limparEscolha(): void {
    this.novaEscolha$.next();
    this.novoCd.set(null);
    this.novoEndereco.set(null);
    this.novoEnderecoAtendido.set(false);
  }

  private oferecerOutroEndereco(): void {
    this.novoEndereco.set(null);
    this.enderecoSemEntregaService
      .perguntar('Adicionar Novo Endereço')
      .pipe(takeUntil(this.novaEscolha$))
      .subscribe((novoEndereco) => {
        if (novoEndereco) this.cadastrarEndereco(true);
        else this.onFormaEntregaChange(FormaEntrega.TIPO_RETIRADA);
      });
  }

  private exibirMsgCepNaoAtendido(): void {
    this.perguntar({ title: 'CEP não atendido', buttonConfirmText: 'Ok, entendi' });
  }

  private perguntar(pergunta: Parameters<DialogService['perguntar']>[0], sim?: () => void, nao?: () => void): void {
    this.dialogService
      .perguntar(pergunta)
      .pipe(takeUntil(this.novaEscolha$))
      .subscribe((confirmado) => (confirmado ? sim?.() : nao?.()));
  }

  private scrollToLojas(): void {
    this.host.querySelector('#cds-entrega')?.scrollIntoView({ behavior: 'smooth' });
  }

  /** A visitor on a wide screen chooses what to do with the CEP. */
  private async openModalInformarNovoEndereco(): Promise<void> {
    const codigo = await this.windowCodeService.load(
      () => import('@app/cart-delivery/pages/entrega-retirada/opcoes/endereco-entrega-retirada.container'),
    );
    const options = { bottom: false, disabled: false, fullscreen: false, showCloseButton: true };
    const escolha =
      codigo &&
      this.isNaFrente &&
      this.modalService.openModal(codigo.EnderecoEntregaRetiradaContainerComponent, options);
    if (!escolha) return this.informandoCep$.next(false);

    escolha.setInput('enderecos', this.enderecos());
    const acompanhar = effect(
      () => {
        escolha.setInput('cdsEntrega', this.cdsEntrega());
        escolha.setInput('cdsRetirada', this.cdsRetirada());
        escolha.setInput(
          'enderecoEntrega',
          this.novoEndereco() ?? (this.isEntrega() ? this.enderecoDeEntrega() : null),
        );
        escolha.setInput('formaEntregaFromState', this.formaEntrega());
      },
      { injector: this.injector, manualCleanup: true },
    );
    escolha.onDestroy(() => {
      acompanhar.destroy();
      this.informandoCep$.next(false);
    });

    const { instance } = escolha;
    instance.cdChange.subscribe((cd) => {
      this.onCdChange(cd);
      void this.modalService.clearModal();
    });
    instance.enderecoEntregaChange.subscribe((endereco) => this.alterarEnderecoEntrega(endereco));
    instance.formaEntregaChange.subscribe((forma) => this.onFormaEntregaChange(forma));
    instance.informarCepClicked.subscribe(async () => {
      await this.modalService.clearModal();
      this.solicitarCep();
    });
  }
}
