/*
 * Keeps the open purchase in the state current and turns the cart into a purchase. A press runs
 * through criarCompra$: it waits for pending answers, takes one snapshot of the checkout, lets
 * proximoPasso name the next step, and sends the request only for 'criar'. enviarCompra goes out
 * right before that request, and from then on leaving the page no longer stops it. A failed
 * request goes through conferirCriacao, which looks for a purchase made all the same. A
 * criarCompraSuccess then loads the discounts and leads to the payment, while purchases read by
 * getCompraEmProcesso$ first pass CompraEmDuvidaService.seguir.
 */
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
  observeOn,
  of,
  pairwise,
  switchMap,
  take,
  takeUntil,
  tap,
  withLatestFrom,
} from 'rxjs';
import { CompraApiService } from '@app/core/api/clients/compra-api.service';
import { insistir } from '@app/core/api/insistir';
import { isIncerta } from '@app/core/api/resposta-incerta';
import { deVolta$ } from '@app/core/device/de-volta';
import { LayoutUtilsService } from '@app/core/device/layout-utils.service';
import { mudaCompra, mudouEmOutraAba$ } from '@app/core/http/outras-abas';
import { answeredLate$ } from '@app/core/http/writes-go-on.interceptor';
import { type ApiError } from '@app/core/models/api';
import { type CriacaoCompra } from '@app/core/models/compra-em-processo';
import { type Pergunta, type RespostasPerguntas } from '@app/core/models/pergunta';
import { DialogService } from '@app/core/overlays/dialog.service';
import { type Carrinho } from '@app/core/models/carrinho';
import { emCentavos } from '@app/core/shared/pipes/dinheiro';
import { faltaParaMinimo } from '@app/core/shared/compra-minima';
import { attachLatestOnce } from '@app/state/base/attach-latest-once';
import { mapLeitura } from '@app/state/base/map-leitura';
import { CarrinhoItensFacade } from '@app/state/cart-checkout/carrinho-itens/carrinho-itens.facade';
import { CarrinhoMostradoService } from '@app/state/cart-checkout/carrinho/carrinho-mostrado.service';
import { CarrinhoActions } from '@app/state/cart-checkout/carrinho/carrinho.actions';
import { CarrinhoFacade } from '@app/state/cart-checkout/carrinho/carrinho.facade';
import { CdFacade } from '@app/state/cart-checkout/centro-distribuicao/cd.facade';
import { CompraEmDuvidaService } from '@app/state/cart-checkout/compra-em-processo/compra-em-duvida.service';
import { CompraEmProcessoProviderFacade } from '@app/state/cart-checkout/compra-em-processo/compra-em-processo-provider.facade';
import { CompraEmProcessoActions } from '@app/state/cart-checkout/compra-em-processo/compra-em-processo.actions';
import { CompraEmProcessoFacade } from '@app/state/cart-checkout/compra-em-processo/compra-em-processo.facade';
import { CompraEmProcessoService } from '@app/state/cart-checkout/compra-em-processo/compra-em-processo.service';
import { ConferirCompraService } from '@app/state/cart-checkout/compra-em-processo/conferir-compra.service';
import { PerguntasModalService } from '@app/state/cart-checkout/compra-em-processo/perguntas-modal.service';
import { proximoPasso } from '@app/state/cart-checkout/compra-em-processo/proximo-passo';
import { DescontoFacade } from '@app/state/cart-checkout/descontos/desconto.facade';
import { EnderecoNecessarioService } from '@app/state/cart-checkout/endereco/endereco-necessario.service';
import { EnderecoFacade } from '@app/state/cart-checkout/endereco/endereco.facade';
import { FidelidadeFacade } from '@app/state/cart-checkout/fidelidade/fidelidade.facade';
import { PerguntasActions } from '@app/state/cart-checkout/perguntas/perguntas.actions';
import { PerguntasFacade } from '@app/state/cart-checkout/perguntas/perguntas.facade';
import { TipoEntregaFacade } from '@app/state/cart-checkout/tipo-entregas/tipo-entrega.facade';
import { TipoEntregasActions } from '@app/state/cart-checkout/tipo-entregas/tipo-entregas.actions';
import { ClienteActions } from '@app/state/catalogue-customer/cliente/cliente.actions';
import { ClienteFacade } from '@app/state/catalogue-customer/cliente/cliente.facade';
import { FilialFacade } from '@app/state/catalogue-customer/filial/filial.facade';

/** From the cart to a purchase that can be paid. */
@Injectable()
export class CompraEmProcessoEffects {
  private readonly actions$ = inject(Actions);
  private readonly router = inject(Router);
  private readonly compraApiService = inject(CompraApiService);
  private readonly compraEmProcessoFacade = inject(CompraEmProcessoFacade);
  /**
   * Reading through this facade sends no request, so the snapshot and procurarCompra$ only look at
   * what the state already holds.
   */
  private readonly compraProviderFacade = inject(CompraEmProcessoProviderFacade);
  private readonly compraEmProcessoService = inject(CompraEmProcessoService);
  /**
   * Injecting the service here also creates it, so it is listening before the first enviarCompra
   * and can note the time of sending and any doubt about the answer.
   */
  private readonly compraEmDuvidaService = inject(CompraEmDuvidaService);
  private readonly conferirCompraService = inject(ConferirCompraService);
  private readonly perguntasModalService = inject(PerguntasModalService);
  private readonly carrinhoFacade = inject(CarrinhoFacade);
  private readonly carrinhoItensFacade = inject(CarrinhoItensFacade);
  private readonly carrinhoMostradoService = inject(CarrinhoMostradoService);
  private readonly cdFacade = inject(CdFacade);
  private readonly clienteFacade = inject(ClienteFacade);
  private readonly descontoFacade = inject(DescontoFacade);
  private readonly enderecoFacade = inject(EnderecoFacade);
  private readonly enderecoNecessarioService = inject(EnderecoNecessarioService);
  private readonly fidelidadeFacade = inject(FidelidadeFacade);
  private readonly filialFacade = inject(FilialFacade);
  private readonly perguntasFacade = inject(PerguntasFacade);
  private readonly tipoEntregaFacade = inject(TipoEntregaFacade);
  private readonly layoutUtilsService = inject(LayoutUtilsService);
  private readonly dialogService = inject(DialogService);

  /**
   * combineLatest gives nothing until each source has given a value. criarCompra$ merges this with
   * null and takes the first value, so a source that has none ready on subscription makes the
   * press end without a purchase. Whatever is added here must therefore hold its current value at
   * once.
   */
  private readonly situacaoDoCheckout$ = combineLatest({
    filialECd: this.cdFacade.filialECdSelecionado$,
    carrinho: this.carrinhoItensFacade.carrinhoLido$,
    enderecoEntrega: this.enderecoFacade.enderecoEntrega$,
    tipoEntregaEHorario: this.tipoEntregaFacade.tipoEntregaEHorarioSelecionados$,
    taxaServico: this.compraEmProcessoFacade.taxaServico$,
    compra: this.compraProviderFacade.compraGuardada$,
    isDesktop: this.layoutUtilsService.isDesktop$,
    perguntas: this.perguntasFacade.perguntasDoPagamento$,
    temRespostas: this.perguntasFacade.temRespostas$,
    faltaRespostaObrigatoria: this.perguntasFacade.temPerguntaObrigatoriaDoPagamentoSemResposta$,
    pulouPerguntas: this.perguntasFacade.pulouPerguntas$,
  });

  /** A purchase made meanwhile is newer than the answer. */
  getCompraEmProcesso$ = createEffect(() =>
    this.actions$.pipe(
      ofType(
        CompraEmProcessoActions.getCompraEmProcesso,
        CarrinhoActions.manterCarrinhoClienteSuccess,
        CarrinhoActions.manterCarrinhoAnonimoSuccess,
        CarrinhoActions.manterCarrinhoAnonimoFailure,
        ClienteActions.getClienteSuccess,
      ),
      attachLatestOnce(this.filialFacade.filial$, this.clienteFacade.isLogged$),
      switchMap(([pedido, filial, isLogged]) =>
        isLogged
          ? this.conferirCompraService.aberta(filial.id, 'calada' in pedido && pedido.calada).pipe(
              mapLeitura({
                // Finding no purchase is an answer and not a failure. It is told apart because
                // getCompraEmProcessoEmpty ends emDuvida in CompraEmDuvidaService.
                next: (compra) =>
                  compra
                    ? CompraEmProcessoActions.getCompraEmProcessoSuccess({ compra })
                    : CompraEmProcessoActions.getCompraEmProcessoEmpty(),
                // A failed reading says nothing about whether a purchase exists, so it goes out as
                // neither success nor empty, and emDuvida stays as it was.
                error: (error: ApiError) => CompraEmProcessoActions.getCompraEmProcessoFailure({ error }),
              }),
              takeUntil(this.actions$.pipe(ofType(CompraEmProcessoActions.criarCompraSuccess))),
            )
          : of(CompraEmProcessoActions.getCompraEmProcessoEmpty()),
      ),
      map((lida) => ('compra' in lida ? this.compraEmDuvidaService.seguir(lida) : lida)),
    ),
  );

  /** One may turn up after the app was loaded anew. And a cart that is no more may have become one, on another device too. */
  procurarCompra$ = createEffect(() =>
    merge(
      this.carrinhoFacade.carrinho$.pipe(
        pairwise(),
        filter(([antes, agora]) => antes.quantidade > 0 && antes.carrinho_id !== agora.carrinho_id),
      ),
      deVolta$.pipe(filter(() => this.compraEmDuvidaService.podeSurgirDeAntes())),
    ).pipe(
      attachLatestOnce(this.compraProviderFacade.compraGuardada$, this.compraEmProcessoFacade.enviada$),
      filter(([, compra, enviada]) => !compra && !enviada),
      map(() => CompraEmProcessoActions.getCompraEmProcesso(true)),
    ),
  );

  /** A write that nobody waited for any more, or another tab, may have changed the cart or the purchase. */
  lerRespostaTardia$ = createEffect(() =>
    merge(answeredLate$.pipe(filter(mudaCompra)), mudouEmOutraAba$).pipe(
      switchMap(() => [
        CompraEmProcessoActions.getCompraEmProcesso(true),
        CarrinhoActions.getAllCarrinho({ calado: true }),
      ]),
    ),
  );

  /** Once it is held, not before: the end of a former purchase takes that one's discounts along. */
  getDescontosDaCompra$ = createEffect(
    () =>
      this.actions$.pipe(
        ofType(CompraEmProcessoActions.getCompraEmProcessoSuccess, CompraEmProcessoActions.criarCompraSuccess),
        tap(({ compra }) => {
          this.descontoFacade.getDescontosCompra(compra.id);
          this.fidelidadeFacade.getDescontosFidelidadeCompra(compra.id);
        }),
      ),
    { dispatch: false },
  );

  /**
   * Runs for purchases that were read, not for criarCompraSuccess. The address is selected in the
   * tap, before selectTipoEntrega is dispatched with the same purchase.
   */
  setEnderecoComCompraEmProcesso$ = createEffect(() =>
    this.actions$.pipe(
      ofType(CompraEmProcessoActions.getCompraEmProcessoSuccess),
      tap(({ compra }) => this.enderecoFacade.selectEnderecoEntrega(compra.endereco.id)),
      map(({ compra }) => CompraEmProcessoActions.selectTipoEntrega({ compra })),
    ),
  );

  /** What a purchase is made with has arrived: changes of the cart, what it costs then, and what the store asks. */
  private readonly tudoChegou$ = combineLatest([
    this.carrinhoItensFacade.tudoRespondido$,
    this.carrinhoFacade.loading$,
    this.compraEmProcessoFacade.buscandoTaxa$,
    this.compraEmProcessoFacade.encerrando$,
    this.perguntasFacade.loading$,
  ]).pipe(map(([tudoRespondido, ...aCaminho]) => tudoRespondido && !aCaminho.some(Boolean)));

  /** Nothing is bought behind the back of a customer who has left before the store was asked for it. */
  private readonly desistiu$ = this.router.events.pipe(
    filter((event) => event instanceof NavigationStart),
    attachLatestOnce(this.compraEmProcessoFacade.enviada$),
    filter(([, enviada]) => !enviada),
  );

  /** One request at a time: a second tap must not make a second purchase. */
  criarCompra$ = createEffect(() =>
    this.actions$.pipe(
      ofType(CompraEmProcessoActions.criarCompra),
      exhaustMap(() => {
        // Called at the press itself, ahead of all waiting. The function it returns is asked just
        // before the request, and if it answers false, nothing is bought. Calling it later would
        // note a cart that may have changed during the wait.
        const isOMostrado = this.carrinhoMostradoService.anotar();
        // Each path through here has to complete, since exhaustMap ignores further presses until
        // then. If the customer leaves before enviarCompra, takeUntil ends the chain without a
        // value and defaultIfEmpty supplies criarCompraEmpty.
        return this.tudoChegou$.pipe(
          filter(Boolean),
          take(1),
          // A changed cart drops the delivery that was chosen for it: an effect of the store's last answer.
          observeOn(asapScheduler),
          switchMap(() => this.tudoLido()),
          // A cart that isn't known now must not become a purchase later.
          switchMap((lido) => (lido ? merge(this.situacaoDoCheckout$, of(null)).pipe(take(1)) : of(null))),
          switchMap((agora) => {
            // Null has two sources: tudoLido gave false, or the snapshot wasn't complete at once.
            // Both end the press without a request.
            if (!agora) return of(CompraEmProcessoActions.criarCompraEmpty());
            // What remains in situacao is spread into proximoPasso under the names used in
            // situacaoDoCheckout$. Renaming a key there changes the input of proximoPasso as well.
            const { filialECd, carrinho, tipoEntregaEHorario, taxaServico, compra, ...situacao } = agora;
            const [filial, cd] = filialECd;
            const [tipoEntrega, horario] = tipoEntregaEHorario;
            // This text serves twice: compared below it tells proximoPasso whether the cart is
            // under the minimum, and it becomes the title of the dialog in pedirMaisProdutos.
            const falta = faltaParaMinimo(carrinho);
            const passo = proximoPasso({
              ...situacao,
              temCompraEmProcesso: compra !== null,
              semProdutos: !carrinho.quantidade,
              abaixoDoMinimo: falta !== '',
              lojaAutonoma: cd.loja_autonoma,
              tipoEntrega,
              horario,
            });
            // The only step that returns its own stream. The others start a dialog or a navigation
            // and fall through to criarCompraEmpty.
            if (passo === 'criar') {
              // A missing cart id is sent as 0, while a missing slot, address, type or fee is sent
              // as null. The chosen slot's key fills both dates. The endereco_id is needed again
              // in conferirCriacao, to recognise the purchase if the answer is lost.
              const payload: CriacaoCompra = {
                carrinho_id: carrinho.carrinho_id ?? 0,
                data_entrega: horario?.key ?? null,
                data_original_entrega: horario?.key ?? null,
                endereco_id: situacao.enderecoEntrega?.id ?? null,
                tipo_entrega_id: tipoEntrega?.id ?? null,
                taxa_de_servico: taxaServico?.valor_taxa ?? null,
              };
              // Nothing subscribes to this before the concat below. The catchError sits on the
              // request itself, so a failure turns into actions and doesn't end the effect. The
              // cart goes along because its price is compared with that of a purchase found
              // afterwards.
              const criar$ = this.compraApiService.criarCompra(filial.id, cd.id, payload).pipe(
                map(({ data }) => CompraEmProcessoActions.criarCompraSuccess({ compra: data })),
                catchError((error: ApiError) => this.conferirCriacao(filial.id, payload, carrinho, error)),
              );
              // concat puts enviarCompra ahead of the request, and the order matters. That action
              // stores the deadline until which a purchase may still turn up after a reload, and
              // it gives pedidaEm$ the URL without which direcionarParaPagamento$ lets no success
              // through.
              return isOMostrado(filial.id, cd.id).pipe(
                switchMap((isMesmo) =>
                  isMesmo
                    ? concat(of(CompraEmProcessoActions.enviarCompra()), criar$)
                    : of(CompraEmProcessoActions.criarCompraEmpty()),
                ),
              );
            }
            // A purchase that is open beside a cart isn't what the screen shows: the customer is asked first.
            if (passo === 'pagar') this.continuarCompra(carrinho.quantidade > 0);
            if (passo === 'comprar-mais') this.pedirMaisProdutos(falta);
            if (passo === 'escolher-endereco') this.enderecoNecessarioService.pedir();
            if (passo === 'escolher-entrega') this.pedirEntrega(situacao.isDesktop);
            if (passo === 'responder-perguntas') {
              // Not waited for: criarCompraEmpty goes out while the questions are still open. It
              // resets pulouPerguntas first, so a skip chosen in the dialog comes after the reset
              // and stands for the next press. Waiting here would let the reset wipe it out.
              void this.pedirRespostas(situacao.isDesktop, situacao.perguntas);
            }
            // Reached by every step except 'criar'. It ends this press, so that exhaustMap hears
            // the next one.
            return of(CompraEmProcessoActions.criarCompraEmpty());
          }),
          takeUntil(this.desistiu$),
          defaultIfEmpty(CompraEmProcessoActions.criarCompraEmpty()),
        );
      }),
    ),
  );

  /** Having skipped the questions counts for one request only. */
  esquecerPerguntasPuladas$ = createEffect(() =>
    this.actions$.pipe(
      ofType(CompraEmProcessoActions.criarCompraEmpty, CompraEmProcessoActions.criarCompraFailure),
      map(() => PerguntasActions.pularPerguntas({ pulouPerguntas: false })),
    ),
  );

  /**
   * The URL at the moment of sending. withLatestFrom needs a first value, so no criarCompraSuccess
   * is handled below before an enviarCompra has been seen.
   */
  private readonly pedidaEm$ = this.actions$.pipe(
    ofType(CompraEmProcessoActions.enviarCompra),
    map(() => this.router.url),
  );

  /** Whoever has gone on since isn't torn away from there, but asked. */
  direcionarParaPagamento$ = createEffect(
    () =>
      this.actions$.pipe(
        ofType(CompraEmProcessoActions.criarCompraSuccess),
        withLatestFrom(this.pedidaEm$),
        tap(([, pedidaEm]) => {
          // A navigation still under way counts as having left. If the purchase was sent from
          // /resumo-compra and the customer is heading for /loja when the answer comes, pagina is
          // already /loja, so they are asked instead of being moved.
          const saiu = this.pagina !== pedidaEm;
          this.continuarCompra(saiu);
          // The purchase was made from the cart, so a customer who stays elsewhere in the shop
          // needs the cart read again.
          if (saiu) this.carrinhoFacade.getAllCarrinho();
          // The counterpart of esquecerPerguntasPuladas$, which resets the skip after an empty or
          // failed try but doesn't listen to a success.
          this.perguntasFacade.pularPerguntas(false);
        }),
      ),
    { dispatch: false },
  );

  /** An autonomous store's purchase brings its type along. */
  selecionarTipoEntregaDaLojaAutonoma$ = createEffect(() =>
    this.actions$.pipe(
      ofType(CompraEmProcessoActions.criarCompraSuccess),
      attachLatestOnce(this.cdFacade.isLojaAutonoma$),
      filter(([, isLojaAutonoma]) => isLojaAutonoma),
      map(([{ compra }]) => TipoEntregasActions.getTipoEntregaSuccess({ tiposEntregas: [compra.tipo_entrega] })),
    ),
  );

  /**
   * The fee is asked for at lugar$, which is the open purchase's cd or else the selected one. The
   * amount is the cart's price, or the purchase's if that is 0: with preco 0 and valor_inicial 80,
   * the fee for 80 is asked. switchMap drops an older request's answer, so a fee for a former
   * price can't arrive last.
   */
  getTaxaServico$ = createEffect(() =>
    this.actions$.pipe(
      ofType(CompraEmProcessoActions.getTaxaServico),
      attachLatestOnce(
        this.compraProviderFacade.lugar$,
        this.carrinhoFacade.carrinho$,
        this.compraProviderFacade.compraGuardada$,
      ),
      switchMap(([, { filialId, cdId }, carrinho, compra]) =>
        // Once the cart has become a purchase, that is what the fee is for.
        this.compraApiService.getTaxaServico(carrinho.preco || compra?.valor_inicial, filialId, cdId).pipe(
          mapLeitura({
            next: (taxaServico) => CompraEmProcessoActions.getTaxaServicoSuccess({ taxaServico }),
            error: (error: ApiError) => CompraEmProcessoActions.getTaxaServicoFailure({ error }),
          }),
        ),
      ),
    ),
  );

  /**
   * Each reading of a cart with products renews the fee, since the price may have changed. A null
   * cart counts as 0 products and asks for nothing. A press made meanwhile waits, because
   * tudoChegou$ includes buscandoTaxa$.
   */
  atualizaTaxaServico$ = createEffect(() =>
    this.actions$.pipe(
      ofType(CarrinhoActions.getCarrinhoSuccess),
      filter(({ carrinho }) => (carrinho?.quantidade ?? 0) > 0),
      map(() => CompraEmProcessoActions.getTaxaServico({})),
    ),
  );

  /**
   * The store may have made it all the same. One that was open before isn't what the summary has shown: the customer is
   * asked to go on with that.
   */
  private conferirCriacao(
    filialId: number,
    { endereco_id }: CriacaoCompra,
    { preco }: Carrinho,
    error: ApiError,
  ): Observable<Action> {
    // Where it is followed by a new reading, this goes out first: an uncertain error sets
    // emDuvida, so seguir already knows of the doubt when that reading finds a purchase.
    const falhou = CompraEmProcessoActions.criarCompraFailure({ error });
    // A 401 means that the request wasn't authenticated, so no purchase is looked for and the
    // failure is told at once.
    if (error.status === 401) return of(falhou);
    // Three results must be kept apart below: undefined if the reading itself failed, another
    // empty value if no purchase is open, or the purchase found. The check for undefined has to
    // come first, since the plain negation after it would match that too.
    return this.conferirCompraService.aberta(filialId).pipe(
      // Until then no other delivery can be chosen: who is told of a failure would choose one, for a purchase that is made.
      insistir(8, undefined, 60_000),
      catchError(() => of(undefined)),
      switchMap((compra): ObservableInput<Action> => {
        // Whether it was made is still to be found out.
        if (compra === undefined) return [falhou, CompraEmProcessoActions.getCompraEmProcesso(true)];
        // Only the failure is told, without getCompraEmProcessoEmpty. After an uncertain error
        // emDuvida therefore stays set, and a purchase that turns up later is still followed.
        if (!compra) return [falhou];
        // An earlier try may have made it, with another delivery.
        const isEsta =
          !this.compraEmDuvidaService.emDuvida() &&
          emCentavos(compra.valor_inicial) === emCentavos(preco) &&
          compra.endereco.id === endereco_id;
        // Both conditions are needed, since after a definite error a matching purchase must come
        // from elsewhere. Say the answer is lost for a cart of 59.90 to address 7: a purchase of
        // 59.90 to address 7 counts as this one and goes on as a normal success. With address 8,
        // or if an earlier try was already in doubt, the customer is asked.
        if (isIncerta(error) && isEsta) return [CompraEmProcessoActions.criarCompraSuccess({ compra })];
        // Asked for here because these actions come from criarCompra$ and so don't pass through
        // seguir. A criarCompraSuccess would instead make direcionarParaPagamento$ open the
        // payment for a purchase the customer hasn't confirmed.
        this.compraEmProcessoService.askFinalizarCompraEmProcesso();
        return [
          CompraEmProcessoActions.getCompraEmProcessoSuccess({
            compra,
            alheia: !this.compraEmDuvidaService.emDuvida(),
          }),
          CompraEmProcessoActions.criarCompraEmpty(),
          // It may have been made of the cart that is shown.
          CarrinhoActions.getAllCarrinho(),
        ];
      }),
    );
  }

  /** Where the customer is, or is about to be. */
  private get pagina(): string {
    // During a navigation this is its target, otherwise the current URL. On the way from /carrinho
    // to /loja it gives /loja, while router.url may still give /carrinho. Either a UrlTree or a
    // string comes out, hence toString.
    return (this.router.currentNavigation()?.extractedUrl ?? this.router.url).toString();
  }

  /**
   * Does nothing for a customer who is on the payment page or on the way there, so they get
   * neither a second navigation nor a question about the purchase they are paying.
   */
  private continuarCompra(perguntar: boolean): void {
    if (this.pagina.startsWith('/pagamento')) return;
    if (perguntar) this.compraEmProcessoService.askFinalizarCompraEmProcesso();
    else this.compraEmProcessoService.redirecionarParaPagamento();
  }

  /** What couldn't be read is asked for once more. False where that fails too: the customer has been told. */
  private tudoLido(): Observable<boolean> {
    // Has to come before the wait below, which would otherwise have no reading to wait for if the
    // cart is lacking.
    this.carrinhoItensFacade.lerSeFaltar();
    // Gives true once all four have answered, whatever their values, and false only if one of them
    // errors. A cart that couldn't be loaded ends the wait too and doesn't make this false. The
    // fee's error is caught on its own, so it can't turn the result to false.
    return combineLatest([
      merge(this.carrinhoItensFacade.lido$, this.carrinhoItensFacade.naoCarregou$).pipe(filter(Boolean), take(1)),
      this.enderecoFacade.enderecoEntregaConhecido$,
      this.perguntasFacade.perguntasConhecidas$,
      // A lost fee is better than a closed shop.
      this.compraEmProcessoFacade.taxaConhecida$.pipe(catchError(() => of(false))),
    ]).pipe(
      take(1),
      map(() => true),
      catchError(() => of(false)),
    );
  }

  private pedirMaisProdutos(falta: string): void {
    this.dialogService
      .perguntar({ title: falta, buttonConfirmText: 'Continuar Comprando' })
      .subscribe(() => void this.router.navigateByUrl('/loja'));
  }

  /**
   * Runs after the press has been given up. Once the customer has confirmed, nothing here repeats
   * the purchase.
   */
  private pedirEntrega(isDesktop: boolean): void {
    this.dialogService
      .perguntar({
        title: 'Você não escolheu e nem agendou sua entrega!',
        subTitle:
          'Para prosseguir com o pagamento é necessário que você escolha um tipo de entrega e agende o melhor dia e horário para receber a sua compra.',
        buttonConfirmText: 'Escolher e agendar entrega',
      })
      .subscribe(() => {
        // On a desktop the action makes /entrega-retirada scroll to the missing choice; elsewhere
        // the choice has its own page. navigateByUrl reads the path from the root even without a
        // leading slash.
        if (isDesktop) this.compraEmProcessoFacade.escolherEntrega();
        else void this.router.navigateByUrl('entrega-retirada/alterar-entrega-retirada');
      });
  }

  /**
   * On a desktop the questions are answered in a dialog, elsewhere on a page of their own. Answers
   * that are all null count as a skip: two questions with null and null set pulouPerguntas, while
   * one null beside one given answer is stored as an answer.
   */
  private async pedirRespostas(isDesktop: boolean, perguntas: Pergunta[]): Promise<void> {
    if (isDesktop) {
      const resposta = await this.perguntasModalService.perguntar(perguntas);
      // Closing the dialog is neither an answer nor a skip, so answers and flag stay as they are.
      if (resposta === 'fechou') return;
      // Both words have to be ruled out before temResposta sees the value: Object.values of a
      // string gives its letters, so 'pulou' would pass as answered.
      if (resposta !== 'pulou' && temResposta(resposta)) this.perguntasFacade.responderPerguntas(resposta);
      else this.perguntasFacade.pularPerguntas(true);
      return;
    }
    this.dialogService
      .perguntar({
        title: 'Você deixou de responder uma pergunta obrigatória!',
        subTitle:
          'Para realizar o pagamento da compra, você precisa responder todas as perguntas marcadas como obrigatórias.',
        buttonConfirmText: 'Responder Perguntas',
      })
      .subscribe(() => void this.router.navigateByUrl('resumo-compra/perguntas/pagamento'));
  }
}

/**
 * Only null counts as unanswered. An object without entries gives false, so it is treated as a
 * skip. Being a const below the class is no problem, as it is read only when pedirRespostas runs,
 * after the module has been evaluated.
 */
const temResposta = (respostas: RespostasPerguntas) => Object.values(respostas).some((resposta) => resposta !== null);
