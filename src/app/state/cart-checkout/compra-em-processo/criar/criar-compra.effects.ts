import { inject, Injectable } from '@angular/core';
import { NavigationStart, Router } from '@angular/router';
import { Actions, createEffect, ofType } from '@ngrx/effects';
import { type Action } from '@ngrx/store';
import {
  asapScheduler,
  catchError,
  combineLatest,
  concat,
  defaultIfEmpty,
  exhaustMap,
  filter,
  map,
  merge,
  type Observable,
  type ObservableInput,
  type ObservedValueOf,
  observeOn,
  of,
  switchMap,
  take,
  takeUntil,
  tap,
  timer,
  withLatestFrom,
} from 'rxjs';
import { CompraApiService } from '@app/core/api/clients/compra-api.service';
import { insistir } from '@app/core/api/insistir';
import { isIncerta } from '@app/core/api/resposta-incerta';
import { LayoutUtilsService } from '@app/core/device/layout-utils.service';
import { type ApiError } from '@app/core/models/api';
import { type Carrinho } from '@app/core/models/carrinho';
import { type CompraEmProcesso, type CriacaoCompra } from '@app/core/models/compra-em-processo';
import { avisoCompraMinima } from '@app/core/shared/compra-minima';
import { emCentavos } from '@app/core/shared/pipes/dinheiro';
import { attachLatestOnce } from '@app/state/base/attach-latest-once';
import { procurarFeita } from '@app/state/base/conferir-escrita';
import { LoadingFacade } from '@app/state/base/loading/loading.facade';
import { CarrinhoItensFacade } from '@app/state/cart-checkout/carrinho-itens/carrinho-itens.facade';
import { CarrinhoMostradoService } from '@app/state/cart-checkout/carrinho/carrinho-mostrado.service';
import { CarrinhoActions } from '@app/state/cart-checkout/carrinho/carrinho.actions';
import { CarrinhoFacade } from '@app/state/cart-checkout/carrinho/carrinho.facade';
import { CdFacade } from '@app/state/cart-checkout/centro-distribuicao/cd.facade';
import { CompraEmProcessoProviderFacade } from '@app/state/cart-checkout/compra-em-processo/compra-em-processo-provider.facade';
import { CompraEmProcessoActions } from '@app/state/cart-checkout/compra-em-processo/compra-em-processo.actions';
import { CompraEmProcessoFacade } from '@app/state/cart-checkout/compra-em-processo/compra-em-processo.facade';
import { CompraEmProcessoService } from '@app/state/cart-checkout/compra-em-processo/compra-em-processo.service';
import { PedirOQueFaltaService } from '@app/state/cart-checkout/compra-em-processo/criar/pedir-o-que-falta.service';
import { proximoPasso } from '@app/state/cart-checkout/compra-em-processo/criar/proximo-passo';
import { ConferirCompraService } from '@app/state/cart-checkout/compra-em-processo/ler/conferir-compra.service';
import { EnderecoFacade } from '@app/state/cart-checkout/endereco/endereco.facade';
import { PerguntasActions } from '@app/state/cart-checkout/perguntas/perguntas.actions';
import { PerguntasFacade } from '@app/state/cart-checkout/perguntas/perguntas.facade';
import { TipoEntregaFacade } from '@app/state/cart-checkout/tipo-entregas/tipo-entrega.facade';

type Situacao = ObservedValueOf<CriarCompraEffects['situacao$']>;

/** Makes a purchase from the cart on the screen, or asks the customer for what is still missing. */
@Injectable()
export class CriarCompraEffects {
  private readonly actions$ = inject(Actions);
  private readonly router = inject(Router);
  private readonly compraApiService = inject(CompraApiService);
  private readonly carrinhoFacade = inject(CarrinhoFacade);
  private readonly carrinhoItensFacade = inject(CarrinhoItensFacade);
  private readonly carrinhoMostradoService = inject(CarrinhoMostradoService);
  private readonly cdFacade = inject(CdFacade);
  private readonly compraEmProcessoFacade = inject(CompraEmProcessoFacade);
  private readonly compraEmProcessoService = inject(CompraEmProcessoService);
  private readonly conferirCompraService = inject(ConferirCompraService);
  private readonly enderecoFacade = inject(EnderecoFacade);
  private readonly loadingFacade = inject(LoadingFacade);
  private readonly pedirOQueFaltaService = inject(PedirOQueFaltaService);
  private readonly perguntasFacade = inject(PerguntasFacade);

  private readonly situacao$ = combineLatest({
    filialECd: this.cdFacade.filialECdSelecionado$,
    carrinho: this.carrinhoItensFacade.carrinhoLido$,
    enderecoEntrega: this.enderecoFacade.enderecoEntrega$,
    tipoEntregaEHorario: inject(TipoEntregaFacade).tipoEntregaEHorarioSelecionados$,
    taxaServico: this.compraEmProcessoFacade.taxaServico$,
    compra: inject(CompraEmProcessoProviderFacade).compraGuardada$,
    isDesktop: inject(LayoutUtilsService).isDesktop$,
    perguntas: this.perguntasFacade.perguntasDoPagamento$,
    temRespostas: this.perguntasFacade.temRespostas$,
    faltaRespostaObrigatoria: this.perguntasFacade.temPerguntaObrigatoriaDoPagamentoSemResposta$,
    pulouPerguntas: this.perguntasFacade.pulouPerguntas$,
  });

  /** Emits once no running request can change the cart, the service fee or the store's questions to the customer. */
  private readonly tudoRespondido$ = combineLatest([
    this.carrinhoItensFacade.tudoRespondido$,
    this.carrinhoFacade.loading$,
    this.compraEmProcessoFacade.buscandoTaxa$,
    this.compraEmProcessoFacade.encerrando$,
    this.perguntasFacade.loading$,
  ]).pipe(
    map(([carrinhoRespondido, ...aCaminho]) => carrinhoRespondido && !aCaminho.some(Boolean)),
    filter(Boolean),
    take(1),
    // Emit a little later: if the store's last answer has changed the cart, another effect first drops the chosen
    // delivery type.
    observeOn(asapScheduler),
  );

  /** Emits if the customer leaves the page before the request for the purchase is sent: this cancels the purchase. */
  private readonly desistiu$ = this.router.events.pipe(
    filter((event) => event instanceof NavigationStart),
    attachLatestOnce(this.compraEmProcessoFacade.enviada$),
    filter(([, enviada]) => !enviada),
  );

  /** Use `exhaustMap`: a second press on "Realizar Pagamento" must not make a second purchase. */
  criarCompra$ = createEffect(() =>
    this.actions$.pipe(
      ofType(CompraEmProcessoActions.criarCompra),
      exhaustMap(() => {
        const isOMostrado = this.carrinhoMostradoService.anotar();
        return this.tudoRespondido$.pipe(
          switchMap(() => this.lerOQueFalta()),
          // Make no purchase if any of the data in `situacao$` is still missing. If the app waited for the data, it
          // might make the purchase much later, when the customer no longer expects it.
          switchMap((lido) => (lido ? merge(this.situacao$, of(null)).pipe(take(1)) : of(null))),
          switchMap((agora) =>
            agora ? this.comprar(agora, isOMostrado) : of(CompraEmProcessoActions.criarCompraEmpty()),
          ),
          takeUntil(this.desistiu$),
          defaultIfEmpty(CompraEmProcessoActions.criarCompraEmpty()),
        );
      }),
    ),
  );

  /**
   * Makes sure that questions which the customer has skipped are asked again at the next press on "Realizar Pagamento".
   */
  esquecerPerguntasPuladas$ = createEffect(() =>
    this.actions$.pipe(
      ofType(CompraEmProcessoActions.criarCompraEmpty, CompraEmProcessoActions.criarCompraFailure),
      map(() => PerguntasActions.pularPerguntas({ pulouPerguntas: false })),
    ),
  );

  private readonly paginaDoPedido$ = this.actions$.pipe(
    ofType(CompraEmProcessoActions.enviarCompra),
    map(() => this.router.url),
  );

  /**
   * Opens the payment page once the purchase is made. If the customer has meanwhile left the page on which "Realizar
   * Pagamento" was pressed, a dialog asks whether to open the payment page.
   */
  irParaPagamento$ = createEffect(
    () =>
      this.actions$.pipe(
        ofType(CompraEmProcessoActions.criarCompraSuccess),
        withLatestFrom(this.paginaDoPedido$),
        tap(([, paginaDoPedido]) => {
          const saiu = this.compraEmProcessoService.pagina !== paginaDoPedido;
          this.compraEmProcessoService.continuarCompra(saiu);
          if (saiu) this.carrinhoFacade.getAllCarrinho();
          this.perguntasFacade.pularPerguntas(false);
        }),
      ),
    { dispatch: false },
  );

  private comprar(agora: Situacao, isOMostrado: ReturnType<CarrinhoMostradoService['anotar']>): Observable<Action> {
    const { filialECd, carrinho, tipoEntregaEHorario, taxaServico, compra, ...situacao } = agora;
    const [filial, cd] = filialECd;
    const [tipoEntrega, horario] = tipoEntregaEHorario;
    const avisoMinimo = avisoCompraMinima(carrinho);
    const passo = proximoPasso({
      ...situacao,
      temCompraEmProcesso: compra !== null,
      semProdutos: !carrinho.quantidade,
      abaixoDoMinimo: avisoMinimo !== '',
      lojaAutonoma: cd.loja_autonoma,
      tipoEntrega,
      horario,
    });
    if (passo !== 'criar') {
      // If the cart has products, the customer may have forgotten the open purchase: ask before opening the payment
      // page.
      if (passo === 'pagar') this.compraEmProcessoService.continuarCompra(carrinho.quantidade > 0);
      else this.pedirOQueFaltaService.pedir(passo, { ...situacao, avisoMinimo });
      return of(CompraEmProcessoActions.criarCompraEmpty());
    }
    const payload: CriacaoCompra = {
      carrinho_id: carrinho.carrinho_id ?? 0,
      data_entrega: horario?.key ?? null,
      data_original_entrega: horario?.key ?? null,
      endereco_id: situacao.enderecoEntrega?.id ?? null,
      tipo_entrega_id: tipoEntrega?.id ?? null,
      taxa_de_servico: taxaServico?.valor_taxa ?? null,
    };
    return isOMostrado(filial.id, cd.id).pipe(
      switchMap((isMesmo) =>
        isMesmo
          ? concat(of(CompraEmProcessoActions.enviarCompra()), this.criar(filial.id, cd.id, payload, carrinho))
          : of(CompraEmProcessoActions.criarCompraEmpty()),
      ),
    );
  }

  private criar(filialId: number, cdId: number, payload: CriacaoCompra, carrinho: Carrinho): Observable<Action> {
    const isEsta = (compra: CompraEmProcesso | null): compra is CompraEmProcesso =>
      compra?.endereco.id === payload.endereco_id && emCentavos(compra.valor_inicial) === emCentavos(carrinho.preco);
    const feita$ = this.compraApiService.criarCompra(filialId, cdId, payload).pipe(map(({ data }) => data));
    // If there is no answer after 10 s, the answer may be lost: look for the purchase, too.
    const achada$ = timer(10_000, 10_000).pipe(
      exhaustMap(() => this.conferirCompraService.lerAberta(filialId).pipe(catchError(() => of(null)))),
      filter(isEsta),
    );
    return merge(feita$, achada$).pipe(
      take(1),
      map((compra) => CompraEmProcessoActions.criarCompraSuccess({ compra })),
      catchError((error: ApiError) => this.conferirCriacao(filialId, isEsta, error)),
      this.loadingFacade.ateResponder('Carregando', 1000),
    );
  }

  /**
   * After the request for a purchase has failed, asks the store whether the purchase was made nevertheless. If not, or if
   * the store can't be reached, looks once more in the background.
   */
  private conferirCriacao(
    filialId: number,
    isEsta: (compra: CompraEmProcesso) => boolean,
    error: ApiError,
  ): Observable<Action> {
    const aberta$ = this.conferirCompraService.lerAberta(filialId).pipe(
      insistir(),
      filter((compra) => compra !== null),
    );
    return procurarFeita(aberta$, error).pipe(
      switchMap((compra): ObservableInput<Action> => {
        if (isIncerta(error) && isEsta(compra)) return [CompraEmProcessoActions.criarCompraSuccess({ compra })];
        // Another device has made this purchase: ask the customer before opening the payment page.
        this.compraEmProcessoService.askFinalizarCompraEmProcesso();
        return [
          CompraEmProcessoActions.getCompraEmProcessoSuccess({ compra }),
          CompraEmProcessoActions.criarCompraEmpty(),
          // Read the cart again: another device may have made a purchase from it.
          CarrinhoActions.getAllCarrinho(),
        ];
      }),
      catchError(() => [
        CompraEmProcessoActions.criarCompraFailure({ error }),
        CompraEmProcessoActions.getCompraEmProcesso(true),
      ]),
    );
  }

  /**
   * Reads the data that the app needs to make a purchase. Emits false if no purchase can be made, because some of the
   * data couldn't be read.
   */
  private lerOQueFalta(): Observable<boolean> {
    this.carrinhoItensFacade.lerSeFaltar();
    return combineLatest([
      merge(this.carrinhoItensFacade.lido$, this.carrinhoItensFacade.naoLido$).pipe(filter(Boolean), take(1)),
      this.enderecoFacade.enderecoEntregaConhecido$,
      this.perguntasFacade.perguntasConhecidas$,
      // If the service fee can't be read, the customer can still buy: a lost fee is better than a lost purchase.
      this.compraEmProcessoFacade.taxaConhecida$.pipe(catchError(() => of(false))),
    ]).pipe(
      take(1),
      map(() => true),
      catchError(() => of(false)),
    );
  }
}
