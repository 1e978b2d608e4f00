/*
 * Derives the values behind the facade's streams from the purchase state. The simple selectors
 * read the feature state directly, and the `createSelector` ones combine them, recomputing only
 * when an input changes. Class fields are initialised from top to bottom, so a selector must stay
 * below those it takes from `this`.
 */
import { createSelector } from '@ngrx/store';
import { type TaxaServico } from '@app/core/models/compra-em-processo';
import { BaseSelectors } from '@app/state/base/base-selectors';
import { isLoaded, RequestStatus } from '@app/state/base/request-status';
import {
  compraEmProcessoFeatureKey,
  type CompraEmProcessoState,
} from '@app/state/cart-checkout/compra-em-processo/compra-em-processo.reducer';

class CompraEmProcessoSelectors extends BaseSelectors<CompraEmProcessoState> {
  /**
   * Going from 7 to null or to 8 makes `compraEncerrada$` emit; reading purchase 7 again doesn't,
   * because the id stays the same.
   */
  readonly getCompraEmProcessoId = this.select(({ compraEmProcessoId }) => compraEmProcessoId);

  /**
   * A missing entity becomes null, not undefined, because the guard compares with `null`.
   */
  readonly getCompraEmProcesso = this.select(({ compraEmProcessoId: id, entities }) =>
    id === null ? null : (entities[id] ?? null),
  );

  /** True if the store has answered whether there is an open purchase, and no running request can change that. */
  readonly isConhecida = this.select(
    ({ status, leitura, criando, compraEmProcessoId }) =>
      leitura === RequestStatus.SUCCESS && isLoaded(status) && (criando !== 'enviada' || compraEmProcessoId !== null),
  );

  readonly isCriando = this.select(({ criando }) => criando !== null);
  readonly isEncerrando = this.select(({ encerrando }) => encerrando !== null);
  readonly isDevolvendo = this.select(({ encerrando }) => encerrando === 'devolucao');
  readonly isEnviada = this.select(({ criando }) => criando === 'enviada');
  /**
   * False while a read is pending or running, so `relerSeFalhou` sends no second request then.
   */
  readonly naoFoiLida = this.select(({ leitura }) => leitura === RequestStatus.ERROR);

  /**
   * Selects purchase and status together: with two separate streams, a subscriber could get a new purchase with an old
   * status.
   */
  readonly getCompraComStatus = createSelector(
    this.getCompraEmProcesso,
    this.select(({ status }) => status),
    this.isConhecida,
    (compra, status, conhecida) => ({ compra, status, conhecida }),
  );

  readonly getCashbackUtilizadoCompraEmProcesso = createSelector(
    this.getCompraEmProcesso,
    (compra) => compra?.valor_cashback ?? 0,
  );

  readonly hasPortadorValido = createSelector(this.getCompraEmProcesso, (compra) => Boolean(compra?.portador));

  /**
   * An open purchase without a fee gives a null `valor_taxa`, not the cart's fee. The message
   * still comes from the cart's fee.
   */
  readonly taxaServico = createSelector(
    this.getCompraEmProcesso,
    this.select(({ taxaServico }) => taxaServico),
    (compra, doCarrinho): TaxaServico | null =>
      compra ? { valor_taxa: compra.taxa_de_servico ?? null, mensagem: doCarrinho?.mensagem ?? '' } : doCarrinho,
  );

  readonly isBuscandoTaxa = this.select(({ leituraTaxa }) => leituraTaxa === RequestStatus.LOADING);
  /**
   * False after a failed read, although the reducer then still holds a fee.
   */
  readonly isTaxaConhecida = this.select(({ leituraTaxa }) => leituraTaxa === RequestStatus.SUCCESS);
}

export const compraEmProcessoSelectors = new CompraEmProcessoSelectors(compraEmProcessoFeatureKey);
