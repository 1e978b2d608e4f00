/*
 * Turns the actions about delivery types into requests to the store, and the answers into success
 * or failure actions, which the reducer writes into the state. The request data come from other
 * parts of the state: the place, the address and the quantity, taken from an open purchase if
 * there is one and otherwise from the cart. Effects that dispatch nothing show failures to the
 * customer or save the weight of a cart that becomes a purchase. That weight is read back when the
 * delivery types for the purchase are listed.
 */
import { inject, Injectable } from '@angular/core';
import { Router } from '@angular/router';
import { Actions, createEffect, ofType } from '@ngrx/effects';
import {
  catchError,
  combineLatest,
  EMPTY,
  filter,
  map,
  type Observable,
  of,
  startWith,
  switchMap,
  take,
  tap,
  throwError,
} from 'rxjs';
import { TipoEntregaApiService } from '@app/core/api/clients/tipo-entrega-api.service';
import { isIncerta } from '@app/core/api/resposta-incerta';
import { LayoutUtilsService } from '@app/core/device/layout-utils.service';
import { Storage } from '@app/core/environment/tokens';
import { RecusaService } from '@app/core/http/recusa.service';
import { type ApiError } from '@app/core/models/api';
import { TipoCliente } from '@app/core/models/tabelas/tipo-cliente';
import { MessageService } from '@app/core/overlays/message.service';
import { attachLatest } from '@app/state/base/attach-latest';
import { attachLatestOnce } from '@app/state/base/attach-latest-once';
import { LoadingFacade } from '@app/state/base/loading/loading.facade';
import { mapLeitura } from '@app/state/base/map-leitura';
import { CarrinhoFacade } from '@app/state/cart-checkout/carrinho/carrinho.facade';
import { CdFacade } from '@app/state/cart-checkout/centro-distribuicao/cd.facade';
import { CompraEmProcessoProviderFacade } from '@app/state/cart-checkout/compra-em-processo/compra-em-processo-provider.facade';
import { CompraEmProcessoActions } from '@app/state/cart-checkout/compra-em-processo/compra-em-processo.actions';
import { CompraEmProcessoFacade } from '@app/state/cart-checkout/compra-em-processo/compra-em-processo.facade';
import { EnderecoFacade } from '@app/state/cart-checkout/endereco/endereco.facade';
import { TipoEntregaFacade } from '@app/state/cart-checkout/tipo-entregas/tipo-entrega.facade';
import { TipoEntregasActions } from '@app/state/cart-checkout/tipo-entregas/tipo-entregas.actions';
import { faltamHorarios } from '@app/state/cart-checkout/tipo-entregas/tipo-entregas.reducer';
import { ClienteFacade } from '@app/state/catalogue-customer/cliente/cliente.facade';

/**
 * There is one entry for all purchases, so a new purchase overwrites the weight of the one before.
 * The entry therefore carries the id of its purchase, which `pesoDa` compares.
 */
const PESO_DA_COMPRA = 'peso-da-compra';
/**
 * Matches the path without its query. '/entrega-retirada/alterar-horario' and '/pagamento' match,
 * but '/entrega-retirada' alone doesn't, because the slash after it is required.
 */
const PAGINAS_COM_TIPO = /^\/(entrega-retirada\/.*|pagamento)$/;

/**
 * Has the same shape whether the data come from a purchase or from the cart, so the request
 * needn't know the source.
 */
interface ConsultaDeTipos {
  enderecoId: number;
  /** The number of units of all products, not the number of the cart's lines. */
  quantidade: number;
  /** 0 if the weight isn't known. */
  peso: number;
}

@Injectable()
export class TipoEntregasEffects {
  private readonly actions$ = inject(Actions);
  private readonly router = inject(Router);
  private readonly tipoEntregaApiService = inject(TipoEntregaApiService);
  /**
   * NgRx runs the reducers before the effects receive an action. The values read here in an effect
   * therefore already include the change that the action has made.
   */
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
  private readonly storage = inject(Storage);

  /**
   * A new action cancels the request that is still running, so an older answer can't overwrite a
   * newer one. The error is handled inside the inner stream, which lets the effect go on listening
   * after a failure.
   */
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

  /**
   * The request waits until `consultaDeTipos` has its data, and the status stays LOADING
   * meanwhile, because the reducer has already set it. A second action during the wait or the
   * request starts again from the beginning.
   */
  getTiposEntregasEndereco$ = createEffect(() =>
    this.actions$.pipe(
      ofType(TipoEntregasActions.getTiposEntregasEndereco),
      switchMap(() => this.consultaDeTipos()),
      attachLatestOnce(
        this.compraProviderFacade.lugar$,
        this.clienteFacade.cliente$,
        this.layoutUtilsService.isDesktop$,
        this.tipoEntregaFacade.isEntrega$,
      ),
      switchMap(([entrega, { filialId, cdId }, cliente, isDesktop, isEntrega]) => {
        // Without an address there is nothing to ask the store. An empty success ends the LOADING
        // status and clears the old list, whereas a failure would show the customer an error
        // message.
        if (!entrega) return of(TipoEntregasActions.getTiposEntregasEnderecoSuccess({ tiposEntregas: [] }));
        const { enderecoId, quantidade, peso } = entrega;
        const tipoCliente = cliente?.tipo_cliente ?? TipoCliente.AMBOS;
        const leitura$ = this.tipoEntregaApiService
          .getTiposEntregasEndereco(filialId, cdId, enderecoId, quantidade, peso, tipoCliente)
          .pipe(
            mapLeitura({
              next: (tiposEntregas) => TipoEntregasActions.getTiposEntregasEnderecoSuccess({ tiposEntregas }),
              error: (error) => TipoEntregasActions.getTiposEntregasEnderecoFailure({ error }),
            }),
          );
        // The choice between delivery and pick-up changes only this text, not the request: if
        // `isEntrega` is false, the text is "Carregando tipos de retirada".
        const aviso = `Carregando tipos de ${isEntrega ? 'entrega' : 'retirada'}`;
        return isDesktop ? leitura$.pipe(this.loadingFacade.ateResponder(aviso)) : leitura$;
      }),
    ),
  );

  /**
   * Reads the time slots only if the newly selected type is known and its list of slots is empty.
   * Otherwise EMPTY dispatches nothing, but `switchMap` still cancels the request for the type
   * selected before. The LOADING status comes from `startWith`, so it is set only when a request
   * is really made.
   */
  getHorarios$ = createEffect(() =>
    this.actions$.pipe(
      ofType(TipoEntregasActions.selectTipoEntrega),
      attachLatestOnce(this.tipoEntregaFacade.tipoEntregaSelecionado$, this.compraProviderFacade.lugar$),
      switchMap(([{ tipoEntregaId }, tipo, { filialId, cdId }]) =>
        tipo && faltamHorarios(tipo)
          ? this.tipoEntregaApiService.getHorarios(filialId, cdId, tipo.tipo_entrega_id ?? '').pipe(
              mapLeitura({
                // The id from the action goes along with the slots, so that the reducer can ignore
                // them if another type has been selected in the meantime.
                next: (horarios) => TipoEntregasActions.getHorariosSuccess({ horarios, tipoEntregaId }),
                error: (error) => TipoEntregasActions.getHorariosFailure({ error }),
              }),
              startWith(TipoEntregasActions.getHorarios()),
            )
          : EMPTY,
      ),
    ),
  );

  /**
   * Reads the selected delivery type by its id: after a reload with an open purchase, and to check the chosen time
   * slot.
   */
  getTipoEntregaPagamento$ = createEffect(() =>
    this.actions$.pipe(
      ofType(TipoEntregasActions.getTipoEntrega, TipoEntregasActions.getTipoEntregaPagamento),
      attachLatestOnce(
        this.tipoEntregaFacade.tipoEntregaIdSelecionado$,
        this.compraProviderFacade.lugar$,
        this.compraProviderFacade.compraGuardada$,
        this.enderecoFacade.enderecoEntrega$,
        this.carrinhoFacade.qtdItensCarrinho$,
      ),
      switchMap(([, tipoEntregaId, { filialId, cdId }, compra, enderecoEntrega, qtdItens]) => {
        // Neither a success nor a failure follows here. Code that waits for an answer must first
        // check that a type is selected, as `conferirHorario` does.
        if (tipoEntregaId === null) return EMPTY;
        // The address of the purchase wins over the one selected now, because the type must be
        // valid for what is being bought. The id is 0 if neither address has one.
        const enderecoId = (compra?.endereco ?? enderecoEntrega)?.id ?? 0;
        // The purchase wins here too: if it has 5 units and the cart now has 2, the request says
        // 5.
        const totalItens = compra?.total_itens ?? qtdItens;
        return this.tipoEntregaApiService.getTipoEntrega(filialId, cdId, enderecoId, totalItens, tipoEntregaId).pipe(
          // A refusal means that the store no longer offers the delivery type.
          catchError((error: ApiError) => (isIncerta(error) ? throwError(() => error) : of([]))),
          mapLeitura({
            // The reducer uses this answer to update the selection, and the facade's
            // `tipoConferido$` passes it on to the check of the time slot. An empty list is a
            // valid answer, not a failure.
            next: (tiposEntregas) =>
              TipoEntregasActions.getTipoEntregaPagamentoSuccess({ tipoEntregaId, tiposEntregas }),
            error: (error) => TipoEntregasActions.getTipoEntregaPagamentoFailure({ error }),
          }),
        );
      }),
    ),
  );

  /** Saves the weight of the cart when it becomes a purchase, because the store's record of a purchase has none. */
  guardarPeso$ = createEffect(
    () =>
      this.actions$.pipe(
        ofType(CompraEmProcessoActions.criarCompraSuccess),
        attachLatestOnce(this.carrinhoFacade.carrinho$),
        tap(([{ compra }, { peso_total: peso }]) =>
          this.storage.setItem(PESO_DA_COMPRA, JSON.stringify({ compraId: compra.id, peso })),
        ),
      ),
    { dispatch: false },
  );

  /**
   * Shows the failure only if the state has no data of the selected delivery type. Otherwise the customer can go on
   * with the data in the state.
   */
  mostrarFalhaDoTipo$ = createEffect(
    () =>
      this.actions$.pipe(
        ofType(TipoEntregasActions.getTipoEntregaPagamentoFailure),
        attachLatestOnce(this.tipoEntregaFacade.tipoEntregaSelecionado$),
        filter(([, tipo]) => tipo === null),
        tap(([{ error }]) => this.recusaService.mostrar(error)),
      ),
    { dispatch: false },
  );

  /**
   * The reducer has already removed the listed types at this point, so the message appears whether
   * or not a type is still selected.
   */
  showTipoEntregaEnderecosErrorMessage$ = createEffect(
    () =>
      this.actions$.pipe(
        ofType(TipoEntregasActions.getTiposEntregasEnderecoFailure),
        tap(({ error }) =>
          this.mostrarFalha(
            error,
            'Não foi possível carregar as informações do tipo de entrega. Por favor, selecione outro tipo de entrega',
          ),
        ),
      ),
    { dispatch: false },
  );

  /**
   * The selected type stays selected. The reducer only marks its slots as not read, so selecting
   * the type again repeats the request.
   */
  showHorariosMessageError$ = createEffect(
    () =>
      this.actions$.pipe(
        ofType(TipoEntregasActions.getHorariosFailure),
        tap(({ error }) =>
          this.mostrarFalha(error, 'Serviço indisponível no momento. Por favor, tente novamente mais tarde.'),
        ),
      ),
    { dispatch: false },
  );

  /**
   * Shows the message. If the store has refused the request, then opens the summary page, where the customer can choose
   * another address.
   */
  private mostrarFalha(error: ApiError, mensagem: string): void {
    this.messageService.openErrorMessage(mensagem, 2);
    // Drops the query, since the pattern is anchored at the end: '/pagamento?a=1' is tested as
    // '/pagamento'.
    const [pagina = ''] = this.router.url.split('?');
    // After an uncertain answer the customer stays on the page, because the same request may
    // succeed later. On other pages the message alone is shown.
    if (!isIncerta(error) && PAGINAS_COM_TIPO.test(pagina)) void this.router.navigateByUrl('/resumo-compra');
  }

  /**
   * Returns what the store needs to list the delivery types. The data come from the open purchase, or from the cart if
   * there is no purchase. Emits null if the customer isn't logged in or has no address.
   */
  private consultaDeTipos(): Observable<ConsultaDeTipos | null> {
    const { compraLida$ } = this.compraEmProcessoFacade;
    const { enderecoEntrega$, enderecoEntregaConhecido$ } = this.enderecoFacade;
    // While the cart is read again, the state still has the old weight.
    const carrinho$ = combineLatest([this.carrinhoFacade.carrinho$, this.carrinhoFacade.loading$]).pipe(
      filter(([{ quantidade }, loading]) => quantidade > 0 && !loading),
      map(([carrinho]) => carrinho),
    );
    // If the addresses can't be read now, wait: they are read again in the background.
    const endereco$ = enderecoEntregaConhecido$.pipe(catchError(() => enderecoEntrega$.pipe(filter(Boolean))));
    // Without an address this emits null at once and doesn't wait for the cart. With one, it waits
    // until the cart has units and has finished loading. `take(1)` comes after `switchMap`, so if
    // the address changes during that wait, the new address is used.
    const doCarrinho$ = endereco$.pipe(
      switchMap((endereco) => (endereco ? combineLatest([of(endereco), carrinho$]) : of(null))),
      take(1),
      map((entrega) => {
        if (!entrega) return null;
        const [{ id }, { quantidade, peso_total: peso }] = entrega;
        return { enderecoId: id ?? 0, quantidade, peso: peso ?? 0 };
      }),
    );
    // Waits for the first value of both sources, then decides once. A purchase that can't be read
    // counts as no purchase, so the cart is used; without the `catchError`, the error would reach
    // the stream of the effect.
    return combineLatest([compraLida$.pipe(catchError(() => of(null))), this.clienteFacade.isLogged$]).pipe(
      take(1),
      switchMap(([compra, isLogged]) => {
        if (compra) {
          const { id, endereco, total_itens: quantidade } = compra;
          // The address and the quantity are those of the purchase, not of the cart, which may
          // have changed since. Only the weight has to come from the storage.
          return of({ enderecoId: endereco.id ?? 0, quantidade, peso: this.pesoDa(id) });
        }
        return isLogged ? doCarrinho$ : of(null);
      }),
    );
  }

  /** Returns 0 if the purchase was made on another device. */
  private pesoDa(compraId: number): number {
    const guardado = this.storage.getJson<{ compraId: number; peso?: number }>(PESO_DA_COMPRA);
    // If the entry holds purchase 7 with weight 12, purchase 7 gets 12 and purchase 8 gets 0.
    // `peso` can be absent, because `JSON.stringify` leaves out undefined values; that also gives
    // 0.
    return guardado?.compraId === compraId ? (guardado.peso ?? 0) : 0;
  }
}
