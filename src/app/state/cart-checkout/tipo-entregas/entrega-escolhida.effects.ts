import { inject, Injectable } from '@angular/core';
import { Actions, createEffect, ofType } from '@ngrx/effects';
import { Store } from '@ngrx/store';
import { combineLatest, distinctUntilChanged, EMPTY, filter, map, merge, skip, switchMap, take, tap } from 'rxjs';
import { Storage } from '@app/core/environment/tokens';
import { type CompraEmProcesso } from '@app/core/models/compra-em-processo';
import { type TipoEntrega } from '@app/core/models/tipo-entrega';
import { attachLatestOnce } from '@app/state/base/attach-latest-once';
import { selectUrl } from '@app/state/base/url-atual';
import { carrinhoItensSelectors } from '@app/state/cart-checkout/carrinho-itens/carrinho-itens.selectors';
import { CdFacade } from '@app/state/cart-checkout/centro-distribuicao/cd.facade';
import { CompraEmProcessoProviderFacade } from '@app/state/cart-checkout/compra-em-processo/compra-em-processo-provider.facade';
import { CompraEmProcessoActions } from '@app/state/cart-checkout/compra-em-processo/compra-em-processo.actions';
import { EnderecoActions } from '@app/state/cart-checkout/endereco/endereco.actions';
import { EnderecoFacade } from '@app/state/cart-checkout/endereco/endereco.facade';
import { chaveDoEndereco } from '@app/state/cart-checkout/endereco/chave-do-endereco';
import { TipoEntregaFacade } from '@app/state/cart-checkout/tipo-entregas/tipo-entrega.facade';
import { TipoEntregasActions } from '@app/state/cart-checkout/tipo-entregas/tipo-entregas.actions';

const ENTREGA_DA_COMPRA = 'entrega-da-compra';

interface EntregaDaCompra extends Pick<TipoEntrega, 'id' | 'retirada' | 'horario_selecionado'> {
  compraId: number;
}

@Injectable()
export class EntregaEscolhidaEffects {
  private readonly actions$ = inject(Actions);
  private readonly store = inject(Store);
  private readonly storage = inject(Storage);
  private readonly cdFacade = inject(CdFacade);
  private readonly compraProviderFacade = inject(CompraEmProcessoProviderFacade);
  private readonly enderecoFacade = inject(EnderecoFacade);
  private readonly tipoEntregaFacade = inject(TipoEntregaFacade);

  /**
   * Emits when the address, the store, the cart, or the choice between delivery and pick-up changes. The delivery types
   * on offer and their prices depend on these.
   */
  private readonly condicoes$ = combineLatest([
    this.enderecoFacade.enderecoEntrega$.pipe(map(chaveDoEndereco)),
    this.tipoEntregaFacade.isEntrega$,
    this.cdFacade.cd$.pipe(map(({ id }) => id)),
    this.store.select(carrinhoItensSelectors.getLidas).pipe(
      map((linhas) => linhas?.map((linha) => `${linha.mercadoria_id} ${linha.quantidade}`).sort()),
      filter((linhas) => Boolean(linhas?.length)),
    ),
  ]).pipe(map(String), distinctUntilChanged());

  /**
   * Drops the chosen delivery type and time slot if the store no longer offers the type, or if the address, the store,
   * the cart or the choice between delivery and pick-up changes. An open purchase keeps the delivery that it was made
   * with.
   */
  largarEntrega$ = createEffect(() =>
    this.tipoEntregaFacade.tipoEntregaIdSelecionado$.pipe(
      switchMap((escolhido) => {
        if (escolhido === null) return EMPTY;
        const sumiu$ = this.tipoEntregaFacade.tiposDoEndereco$.pipe(
          filter((tipos) => tipos.every(({ id }) => id !== escolhido)),
        );
        return merge(this.condicoes$.pipe(skip(1)), sumiu$);
      }),
      attachLatestOnce(this.compraProviderFacade.compraGuardada$),
      filter(([, compra]) => compra === null),
      map(() => TipoEntregasActions.resetTiposEntregaSelecionada()),
    ),
  );

  /**
   * Saves the delivery type and time slot of an open purchase on the device, so that a reload doesn't lose them: some
   * stores don't repeat the purchase's slot in their answers, and a new slot reaches the store only with the payment.
   */
  guardarEntrega$ = createEffect(
    () =>
      this.actions$.pipe(
        ofType(CompraEmProcessoActions.criarCompraSuccess, TipoEntregasActions.selectHorarioTipoEntrega),
        attachLatestOnce(
          this.compraProviderFacade.compraGuardada$,
          this.tipoEntregaFacade.tipoEntregaIdSelecionado$,
          this.tipoEntregaFacade.horarioSelecionado$,
          this.tipoEntregaFacade.isEntrega$,
        ),
        tap(([, compra, id, horario_selecionado, isEntrega]) => {
          if (!compra || id === null || !horario_selecionado) return;
          const entrega: EntregaDaCompra = { compraId: compra.id, id, retirada: !isEntrega, horario_selecionado };
          this.storage.setItem(ENTREGA_DA_COMPRA, JSON.stringify(entrega));
        }),
      ),
    { dispatch: false },
  );

  /**
   * Selects the delivery type and time slot of the open purchase, both when the purchase is read and when the payment
   * page opens. Before that page opens, the customer may have selected another delivery type, but no time slot.
   */
  restaurarEntrega$ = createEffect(() =>
    merge(
      this.actions$.pipe(
        ofType(CompraEmProcessoActions.selectTipoEntrega),
        map(({ compra }) => compra),
      ),
      this.store.select(selectUrl).pipe(
        filter((url) => Boolean(url?.startsWith('/pagamento'))),
        switchMap(() => this.compraProviderFacade.compraGuardada$.pipe(take(1))),
      ),
    ).pipe(
      filter((compra) => compra !== null),
      map((compra) => this.entregaDa(compra)),
      attachLatestOnce(this.tipoEntregaFacade.tipoEntregaEHorarioSelecionados$),
      filter(
        ([{ id, horario_selecionado: horario }, [tipoAtual, horarioAtual]]) =>
          id !== tipoAtual?.id || horario?.key !== horarioAtual?.key,
      ),
      tap(([{ retirada }]) => this.tipoEntregaFacade.setFormaEntrega(!retirada)),
      map(([{ id, horario_selecionado: horario }]) =>
        TipoEntregasActions.getTipoEntrega({ tipoEntregaId: id, horario: horario ?? null }),
      ),
    ),
  );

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

  private entregaDa({ id, tipo_entrega }: CompraEmProcesso): Omit<EntregaDaCompra, 'compraId'> {
    const guardada = this.storage.getJson<EntregaDaCompra>(ENTREGA_DA_COMPRA);
    return guardada?.compraId === id ? guardada : tipo_entrega;
  }
}
