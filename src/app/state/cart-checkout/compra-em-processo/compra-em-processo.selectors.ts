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

  /** Whether the server has said that there is a purchase, or none, and nothing is about to change that. */
  isConhecida() {
    return this.select(
      ({ status, leitura, enviada, compraEmProcessoId }) =>
        leitura === RequestStatus.SUCCESS && isLoaded(status) && (!enviada || compraEmProcessoId !== null),
    );
  }

  isCriando() {
    return this.select(({ criando }) => criando);
  }

  isEncerrando() {
    return this.select(({ encerrando }) => encerrando !== null);
  }

  isDevolvendo() {
    return this.select(({ encerrando }) => encerrando === 'devolucao');
  }

  isEnviada() {
    return this.select(({ enviada }) => enviada);
  }

  naoFoiLida() {
    return this.select(({ leitura }) => leitura === RequestStatus.ERROR);
  }

  /** The purchase and the status of one moment. */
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

  /** A purchase keeps the fee that it was made with, whatever the cart's would be by now. */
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
