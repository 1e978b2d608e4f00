import { inject, Injectable } from '@angular/core';
import { Router } from '@angular/router';
import { Actions, createEffect, ofType } from '@ngrx/effects';
import { mapResponse } from '@ngrx/operators';
import { createSelector, Store } from '@ngrx/store';
import {
  catchError,
  combineLatest,
  defaultIfEmpty,
  distinctUntilChanged,
  EMPTY,
  filter,
  finalize,
  map,
  merge,
  mergeMap,
  type Observable,
  of,
  skip,
  Subscription,
  switchMap,
  take,
  takeUntil,
  tap,
} from 'rxjs';
import { TipoEntregaApiService } from '@app/core/api/clients/tipo-entrega-api.service';
import { isIncerta } from '@app/core/api/resposta-incerta';
import { LayoutUtilsService } from '@app/core/device/layout-utils.service';
import { RecusaService } from '@app/core/http/recusa.service';
import { type ApiError } from '@app/core/models/api';
import { type CompraEmProcesso } from '@app/core/models/compra-em-processo';
import { TipoCliente } from '@app/core/models/tabelas/tipo-cliente';
import { type TipoEntrega } from '@app/core/models/tipo-entrega';
import { MessageService } from '@app/core/overlays/message.service';
import { attachLatest } from '@app/state/base/attach-latest';
import { attachLatestOnce } from '@app/state/base/attach-latest-once';
import { forgetAt } from '@app/state/base/forget-at';
import { LoadingFacade } from '@app/state/base/loading/loading.facade';
import { mapLeitura } from '@app/state/base/map-leitura';
import { selectUrl } from '@app/state/base/router.selectors';
import { carrinhoItensSelectors } from '@app/state/cart-checkout/carrinho-itens/carrinho-itens.selectors';
import { CarrinhoFacade } from '@app/state/cart-checkout/carrinho/carrinho.facade';
import { CdFacade } from '@app/state/cart-checkout/centro-distribuicao/cd.facade';
import { centroDaCompra } from '@app/state/cart-checkout/centro-distribuicao/centro-da-compra';
import { CentroDistribuicaoActions } from '@app/state/cart-checkout/centro-distribuicao/centro-distribuicao.actions';
import { CompraEmProcessoProviderFacade } from '@app/state/cart-checkout/compra-em-processo/compra-em-processo-provider.facade';
import { CompraEmProcessoActions } from '@app/state/cart-checkout/compra-em-processo/compra-em-processo.actions';
import { CompraEmProcessoFacade } from '@app/state/cart-checkout/compra-em-processo/compra-em-processo.facade';
import { EnderecoActions } from '@app/state/cart-checkout/endereco/endereco.actions';
import { EnderecoFacade } from '@app/state/cart-checkout/endereco/endereco.facade';
import { enderecoSelectors } from '@app/state/cart-checkout/endereco/endereco.selectors';
import { injectEntregaDaCompra } from '@app/state/cart-checkout/tipo-entregas/entrega-da-compra';
import { TipoEntregaFacade } from '@app/state/cart-checkout/tipo-entregas/tipo-entrega.facade';
import { TipoEntregasActions } from '@app/state/cart-checkout/tipo-entregas/tipo-entregas.actions';
import { faltamHorarios } from '@app/state/cart-checkout/tipo-entregas/tipo-entregas.reducer';
import { tipoEntregasSelectors } from '@app/state/cart-checkout/tipo-entregas/tipo-entregas.selectors';
import { ClienteFacade } from '@app/state/catalogue-customer/cliente/cliente.facade';

/** On a wide screen types and slots are chosen where the address is. */
const ENTREGA = '/entrega-retirada';
/** Those behind it, and where they are paid for. */
const PAGINAS_DEPOIS = /^\/(entrega-retirada\/.*|pagamento)$/;

interface Entrega {
  enderecoId: number;
  quantidade: number;
  peso: number;
}

@Injectable()
export class TipoEntregasEffects {
  private readonly actions$ = inject(Actions);
  private readonly store = inject(Store);
  private readonly router = inject(Router);
  private readonly entregaDaCompra = injectEntregaDaCompra();
  private readonly tipoEntregaApiService = inject(TipoEntregaApiService);
  private readonly tipoEntregaFacade = inject(TipoEntregaFacade);
  private readonly carrinhoFacade = inject(CarrinhoFacade);
  private readonly cdFacade = inject(CdFacade);
  private readonly clienteFacade = inject(ClienteFacade);
  private readonly compraEmProcessoFacade = inject(CompraEmProcessoFacade);
  private readonly compraProviderFacade = inject(CompraEmProcessoProviderFacade);
  private readonly enderecoFacade = inject(EnderecoFacade);
  private readonly layoutUtilsService = inject(LayoutUtilsService);
  private readonly loadingFacade = inject(LoadingFacade);
  private readonly messageService = inject(MessageService);
  private readonly recusaService = inject(RecusaService);

  /** One that can't be read closes no delivery: the types are asked for as for a cart. */
  private readonly compraConhecida$ = this.compraEmProcessoFacade.compraLida$.pipe(catchError(() => of(null)));
  /** What there is to deliver, once for each change. */
  private readonly conteudo$ = this.store
    .select(
      createSelector(
        carrinhoItensSelectors.getCarrinhoLido(),
        carrinhoItensSelectors.getCarrinhoArray(),
        (carrinho, itens) =>
          carrinho?.quantidade
            ? itens
                .map((um) => `${um.mercadoria_id}: ${um.quantidade_antiga ?? um.quantidade}`)
                .sort()
                .join()
            : '',
      ),
    )
    .pipe(filter(Boolean), distinctUntilChanged());

  getTipoEntregaPadrao$ = createEffect(() =>
    this.actions$.pipe(
      ofType(TipoEntregasActions.getTipoEntregaPadrao),
      attachLatest(this.cdFacade.filialECdSelecionado$),
      switchMap(([{ enderecoId, totalItens, compraId }, [filial, cd]]) =>
        this.tipoEntregaApiService.getTipoEntregaPadrao(filial.id, cd.id, enderecoId, totalItens, compraId).pipe(
          mapLeitura({
            next: (tipoEntrega) => TipoEntregasActions.getTipoEntregaPadraoSuccess({ tipoEntrega }),
            error: (error) => TipoEntregasActions.getTipoEntregaPadraoFailure({ error }),
          }),
        ),
      ),
    ),
  );

  getTipoEntrega$ = createEffect(() =>
    this.actions$.pipe(
      ofType(TipoEntregasActions.getTipoEntrega),
      attachLatestOnce(
        this.tipoEntregaFacade.tipoEntregaSelecionado$,
        this.cdFacade.filialECdSelecionado$,
        this.compraProviderFacade.compraGuardada$,
      ),
      switchMap(([{ enderecoId, totalItens, tipoEntregaId }, selecionado, [filial, cd], compra]) =>
        selecionado && !faltamHorarios(selecionado)
          ? EMPTY
          : this.tipoEntregaApiService
              .getTipoEntrega(filial.id, centroDaCompra(compra, cd), enderecoId, totalItens, tipoEntregaId)
              .pipe(
                mapLeitura({
                  next: (tiposEntregas) => TipoEntregasActions.getTipoEntregaSuccess({ tiposEntregas }),
                  error: (error) => TipoEntregasActions.getTipoEntregaFailure({ error }),
                }),
                takeUntil(this.compraEmProcessoFacade.compraEncerrada$),
              ),
      ),
    ),
  );

  /** Where the store offers the type no more, the slot's check says so in a dialog. Without a slot it says nothing. */
  getTipoEntregaFailure$ = createEffect(
    () =>
      this.actions$.pipe(
        ofType(TipoEntregasActions.getTipoEntregaFailure),
        attachLatestOnce(this.tipoEntregaFacade.horarioSelecionado$),
        filter(([{ error }, horario]) => !horario || isIncerta(error)),
        tap(([{ error }]) => this.recusaService.mostrar(error)),
      ),
    { dispatch: false },
  );

  /**
   * The purchase in process brings its type and slot along, or those chosen for it since. Read again, the same one leaves
   * the customer's choice alone, unless that was left half made: then the payment goes by the last whole one.
   */
  restaurarEntrega$ = createEffect(() =>
    merge(
      this.actions$.pipe(
        ofType(CompraEmProcessoActions.selectTipoEntrega),
        map(({ compra }) => compra),
      ),
      this.store.select(selectUrl).pipe(
        filter((url) => Boolean(url?.startsWith('/pagamento'))),
        attachLatestOnce(this.compraProviderFacade.compraGuardada$),
        map(([, compra]) => compra),
      ),
    ).pipe(
      filter((compra) => compra !== null),
      attachLatestOnce(
        this.store.select(tipoEntregasSelectors.getCompraId()),
        this.tipoEntregaFacade.tipoEntregaEHorarioSelecionados$,
      ),
      filter(([{ id, tipo_entrega }, compraId, [tipoEntrega, horario]]) => {
        const faltaHorario = !horario && Boolean(tipo_entrega.horario_selecionado);
        return id !== compraId || !tipoEntrega || faltaHorario;
      }),
      mergeMap(([compra]) => {
        const { id, endereco, total_itens } = compra;
        const { id: tipoEntregaId, retirada, horario_selecionado: horario } = this.entregaDaCompra(compra);
        this.tipoEntregaFacade.setFormaEntrega(!retirada);
        return [
          TipoEntregasActions.getTipoEntrega({
            tipoEntregaId,
            enderecoId: endereco.id ?? 0,
            totalItens: total_itens,
            compraId: id,
          }),
          ...(horario ? [TipoEntregasActions.selectHorarioTipoEntrega({ horarioTipoEntrega: horario })] : []),
        ];
      }),
    ),
  );

  /**
   * What a delivery costs, and whether it takes that much, depends on what there is to deliver: it was chosen for the
   * first that is known from then on. Any device may change that. An open purchase keeps what it was made with.
   */
  limpaTipoEntrega$ = createEffect(() =>
    this.tipoEntregaFacade.tipoEntregaIdSelecionado$.pipe(
      switchMap((tipoEntregaId) => (tipoEntregaId === null ? EMPTY : this.conteudo$.pipe(skip(1)))),
      attachLatestOnce(this.compraProviderFacade.compraGuardada$),
      filter(([, compraEmProcesso]) => compraEmProcesso === null),
      map(() => TipoEntregasActions.resetTiposEntregaSelecionada()),
    ),
  );

  selectTipoEntrega$ = createEffect(() =>
    this.actions$.pipe(
      ofType(TipoEntregasActions.selectTipoEntrega),
      attachLatestOnce(this.tipoEntregaFacade.tipoEntregaSelecionado$, this.compraProviderFacade.lugar$),
      switchMap(([, selecionado, { filialId, cdId }]) =>
        selecionado && faltamHorarios(selecionado)
          ? of(
              TipoEntregasActions.getHorarios({
                fillialId: filialId,
                centroDistribuicaoId: cdId,
                tipoEntregaId: selecionado.tipo_entrega_id ?? '',
                tipoEntregaSelecionado: selecionado,
              }),
            )
          : EMPTY,
      ),
    ),
  );

  gethorarios$ = createEffect(() =>
    this.actions$.pipe(
      ofType(TipoEntregasActions.getHorarios),
      switchMap(({ fillialId, centroDistribuicaoId, tipoEntregaId, tipoEntregaSelecionado }) =>
        this.tipoEntregaApiService.getHorarios(fillialId, centroDistribuicaoId, tipoEntregaId).pipe(
          mapLeitura({
            next: (horarios) =>
              TipoEntregasActions.getHorariosSuccess({ horarios, tipoEntregaId: tipoEntregaSelecionado.id }),
            error: (error) => TipoEntregasActions.getHorariosFailure({ error }),
          }),
        ),
      ),
      // They are one store's, though its types have the same ids elsewhere.
      forgetAt(this.actions$, TipoEntregasActions.resetTiposEntregaSelecionada),
    ),
  );

  showHorariosMessageError$ = createEffect(
    () =>
      this.actions$.pipe(
        ofType(TipoEntregasActions.getHorariosFailure),
        tap(({ error }) =>
          this.contar(error, 'Serviço indisponível no momento. Por favor, tente novamente mais tarde.'),
        ),
      ),
    { dispatch: false },
  );

  showTipoEntregaEnderecosErrorMessage$ = createEffect(
    () =>
      this.actions$.pipe(
        ofType(TipoEntregasActions.getTiposEntregasEnderecoFailure),
        tap(({ error }) =>
          this.contar(
            error,
            'Não foi possível carregar as informações do tipo de entrega. Por favor, selecione outro tipo de entrega',
          ),
        ),
      ),
    { dispatch: false },
  );

  getTiposEntregasEndereco$ = createEffect(() =>
    this.actions$.pipe(
      ofType(TipoEntregasActions.getTiposEntregasEndereco),
      switchMap(() => {
        // The overlay ends with the first answer: what comes after a failure comes unseen.
        const espera = new Subscription(() => this.loadingFacade.disableLoading());
        return this.buscarTipos(espera).pipe(
          mapLeitura({
            next: (tiposEntregas) => TipoEntregasActions.getTiposEntregasEnderecoSuccess({ tiposEntregas }),
            error: (error) => TipoEntregasActions.getTiposEntregasEnderecoFailure({ error }),
          }),
          tap(() => espera.unsubscribe()),
          finalize(() => espera.unsubscribe()),
        );
      }),
    ),
  );

  getTipoEntregaPagamento$ = createEffect(() =>
    this.actions$.pipe(
      ofType(TipoEntregasActions.getTipoEntregaPagamento),
      attachLatestOnce(
        this.cdFacade.filialECdSelecionado$,
        this.tipoEntregaFacade.tipoEntregaIdSelecionado$,
        this.enderecoFacade.enderecoEntrega$,
        this.compraProviderFacade.compraGuardada$,
        this.carrinhoFacade.qtdItensCarrinho$,
      ),
      switchMap(([, [filial, cd], tipoEntregaId, enderecoEntrega, compra, qtdItens]) => {
        const semResposta = (error: ApiError) => TipoEntregasActions.getTipoEntregaPagamentoFailure({ error });
        const endereco = compra?.endereco ?? enderecoEntrega;
        if (!endereco || tipoEntregaId === null) return of(semResposta({ status: 404, error: null }));
        const conferido = (tiposEntregas: TipoEntrega[]) =>
          TipoEntregasActions.getTipoEntregaPagamentoSuccess({ tipoEntregaId, tiposEntregas });
        return this.tipoEntregaApiService
          .getTipoEntrega(
            filial.id,
            centroDaCompra(compra, cd),
            endereco.id ?? 0,
            compra?.total_itens ?? qtdItens,
            tipoEntregaId,
          )
          .pipe(
            mapResponse({
              next: conferido,
              // What the store refuses to tell about isn't offered there any more.
              error: (error: ApiError) => (isIncerta(error) ? semResposta(error) : conferido([])),
            }),
          );
      }),
    ),
  );

  /** What is offered depends on all of these; a purchase in process keeps what it was made with. */
  resetTipoEntregaSelecionada$ = createEffect(() =>
    merge(
      this.actions$.pipe(
        ofType(
          EnderecoActions.selectEnderecoEntrega,
          TipoEntregasActions.setFormaEntrega,
          CentroDistribuicaoActions.migrarCdSuccess,
          CentroDistribuicaoActions.setCdDoCarrinhoSuccess,
          CentroDistribuicaoActions.setCdSelecionado,
        ),
      ),
      // Changed, it stays in force, and may lie elsewhere.
      this.actions$.pipe(
        ofType(EnderecoActions.saveEndereco),
        attachLatestOnce(this.enderecoFacade.enderecoEntrega$),
        switchMap(([{ endereco }, antes]) =>
          endereco.id === antes?.id && endereco.cep !== antes?.cep
            ? this.actions$.pipe(ofType(EnderecoActions.saveEnderecoSuccess), take(1))
            : EMPTY,
        ),
      ),
      // The store offers it no more: no page would show what is bought.
      this.actions$.pipe(
        ofType(TipoEntregasActions.getTiposEntregasEnderecoSuccess),
        attachLatestOnce(this.tipoEntregaFacade.tipoEntregaIdSelecionado$),
        filter(([{ tiposEntregas }, selecionado]) => tiposEntregas.every(({ id }) => id !== selecionado)),
      ),
    ).pipe(
      attachLatestOnce(this.compraProviderFacade.compraGuardada$),
      filter(([, compraEmProcesso]) => compraEmProcesso === null),
      map(() => TipoEntregasActions.resetTiposEntregaSelecionada()),
    ),
  );

  selectTipoEntregaLojaAutonoma$ = createEffect(() =>
    this.actions$.pipe(
      ofType(TipoEntregasActions.getTipoEntregaSuccess),
      attachLatestOnce(this.cdFacade.isLojaAutonoma$),
      switchMap(
        ([
          {
            tiposEntregas: [primeiro],
          },
          isLojaAutonoma,
        ]) =>
          isLojaAutonoma && primeiro
            ? of(TipoEntregasActions.selectTipoEntrega({ tipoEntregaId: primeiro.id }))
            : EMPTY,
      ),
    ),
  );

  /** With the last address goes the delivery. */
  alterarParaRetiradaAposApagarEndereco$ = createEffect(
    () =>
      this.actions$.pipe(
        ofType(EnderecoActions.deleteEnderecoSuccess),
        switchMap(() => this.actions$.pipe(ofType(EnderecoActions.getEnderecosSuccess), take(1))),
        filter(({ enderecos }) => !enderecos.length),
        tap(() => this.tipoEntregaFacade.setFormaEntrega(false)),
      ),
    { dispatch: false },
  );

  private buscarTipos(espera: Subscription): Observable<TipoEntrega[]> {
    return combineLatest([this.compraConhecida$, this.clienteFacade.isLogged$, this.clienteFacade.cliente$]).pipe(
      take(1),
      switchMap(([compra, isLogged, cliente]) =>
        this.entrega(compra, isLogged, espera.closed).pipe(
          attachLatestOnce(
            this.cdFacade.filialECdSelecionado$,
            this.layoutUtilsService.isDesktop$,
            this.tipoEntregaFacade.isEntrega$,
          ),
          switchMap(([entrega, [filial, cd], isDesktop, isEntrega]) => {
            if (!entrega) return of([]);
            if (isDesktop && !espera.closed) {
              this.loadingFacade.setLoading(`Carregando tipos de ${isEntrega ? 'entrega' : 'retirada'}`);
            }
            return this.tipoEntregaApiService.getTiposEntregasEndereco(
              filial.id,
              centroDaCompra(compra, cd),
              entrega.enderecoId,
              entrega.quantidade,
              entrega.peso,
              cliente?.tipo_cliente ?? TipoCliente.AMBOS,
            );
          }),
        ),
      ),
    );
  }

  /**
   * What goes where; null without an address, which a visitor never has. An open purchase has taken the cart along, and
   * has an address.
   */
  private entrega(compra: CompraEmProcesso | null, isLogged: boolean, deNovo: boolean): Observable<Entrega | null> {
    if (compra) return of({ enderecoId: compra.endereco.id ?? 0, quantidade: compra.total_itens, peso: 0 });
    if (!isLogged) return of(null);
    const { enderecoEntrega$, enderecoEntregaConhecido$ } = this.enderecoFacade;
    const carrinho$ = this.carrinhoFacade.carrinho$.pipe(filter(({ quantidade }) => quantidade > 0));
    // After a failure the address comes by itself: asked for once more, it would be told of once more.
    const chegou$ = this.store.select(enderecoSelectors.isEnderecoEntregaConhecido()).pipe(filter(Boolean));
    return (deNovo ? chegou$ : of(true)).pipe(
      take(1),
      switchMap(() => enderecoEntregaConhecido$),
      take(1),
      switchMap((conhecido) => (conhecido ? combineLatest([enderecoEntrega$, carrinho$]) : EMPTY)),
      take(1),
      map(
        ([endereco, { quantidade, peso_total }]) =>
          endereco && { enderecoId: endereco.id ?? 0, quantidade, peso: peso_total ?? 0 },
      ),
      defaultIfEmpty(null),
    );
  }

  /** Elsewhere nobody waits for types and slots. After a refusal another address may do, and the summary has it. */
  private contar(error: ApiError, mensagem: string): void {
    const pagina = this.router.url.split('?')[0] ?? '';
    const isDepois = PAGINAS_DEPOIS.test(pagina);
    if (isDepois || pagina === ENTREGA) this.messageService.openErrorMessage(mensagem, 2);
    if (isDepois && !isIncerta(error)) void this.router.navigateByUrl('/resumo-compra');
  }
}
