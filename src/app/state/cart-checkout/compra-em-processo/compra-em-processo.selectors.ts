import { createSelector } from '@ngrx/store';
import { type TaxaServico } from '@app/core/models/compra-em-processo';
import { BaseSelectors } from '@app/state/base/base-selectors';
import { isLoaded, RequestStatus } from '@app/state/base/request-status';
import {
  compraEmProcessoFeatureKey,
  type CompraEmProcessoState,
} from '@app/state/cart-checkout/compra-em-processo/compra-em-processo.reducer';

class CompraEmProcessoSelectors extends BaseSelectors<CompraEmProcessoState> {
  getCompraEmProcessoId() {
    return this.select(({ compraEmProcessoId }) => compraEmProcessoId);
  }

  getCompraEmProcesso() {
    return this.select(({ compraEmProcessoId: id, entities }) => (id === null ? null : (entities[id] ?? null)));
  }

  /**
   * True if the store has answered whether there is an open purchase, and no running request can change that answer.
   */
  isConhecida() {
    return this.select(
      ({ status, leitura, criando, compraEmProcessoId }) =>
        leitura === RequestStatus.SUCCESS && isLoaded(status) && (criando !== 'enviada' || compraEmProcessoId !== null),
    );
  }

  isCriando() {
    return this.select(({ criando }) => criando !== null);
  }

  isEncerrando() {
    return this.select(({ encerrando }) => encerrando !== null);
  }

  isDevolvendo() {
    return this.select(({ encerrando }) => encerrando === 'devolucao');
  }

  isEnviada() {
    return this.select(({ criando }) => criando === 'enviada');
  }

  naoFoiLida() {
    return this.select(({ leitura }) => leitura === RequestStatus.ERROR);
  }

  /** Returns purchase and status together: two selectors could combine a new purchase with an old status. */
  getCompraComStatus() {
    return createSelector(
      this.getCompraEmProcesso(),
      this.select(({ status }) => status),
      this.isConhecida(),
      (compra, status, conhecida) => ({ compra, status, conhecida }),
    );
  }

  getCashbackUtilizadoCompraEmProcesso() {
    return createSelector(this.getCompraEmProcesso(), (compra) => compra?.valor_cashback ?? 0);
  }

  hasPortadorValido() {
    return createSelector(this.getCompraEmProcesso(), (compra) => Boolean(compra?.portador));
  }

  taxaServico() {
    return createSelector(
      this.getCompraEmProcesso(),
      this.select(({ taxaServico }) => taxaServico),
      (compra, doCarrinho): TaxaServico | null =>
        compra ? { valor_taxa: compra.taxa_de_servico ?? null, mensagem: doCarrinho?.mensagem ?? '' } : doCarrinho,
    );
  }

  isBuscandoTaxa() {
    return this.select(({ leituraTaxa }) => leituraTaxa === RequestStatus.LOADING);
  }

  isTaxaConhecida() {
    return this.select(({ leituraTaxa }) => leituraTaxa === RequestStatus.SUCCESS);
  }
}

export const compraEmProcessoSelectors = new CompraEmProcessoSelectors(compraEmProcessoFeatureKey);
