import { createSelector } from '@ngrx/store';
import { type Compra } from '@app/core/models/compra';
import { CompraStatus } from '@app/core/models/tabelas/compra-status';
import { CompraTipo } from '@app/core/models/tabelas/compra-tipo';
import { BaseSelectors } from '@app/state/base/base-selectors';
import { agruparPorDepartamento } from '@app/state/catalogue-customer/compra/agrupar-por-departamento';
import { compraAdapter, compraFeatureKey, type CompraState } from '@app/state/catalogue-customer/compra/compra.reducer';

const { selectAll } = compraAdapter.getSelectors();

const encerradas: readonly number[] = [CompraStatus.CANCELADA, CompraStatus.FINALIZADA, CompraStatus.ENTREGUE];
const isCompra = ({ tipo_compra }: Compra) => tipo_compra === CompraTipo.COMPRAS;

class CompraSelectors extends BaseSelectors<CompraState> {
  getComprasArray() {
    return this.select(selectAll);
  }

  getComprasTrocasDevolucao() {
    return this.getComprasArray();
  }

  getCompras() {
    return createSelector(this.getComprasArray(), (compras) => compras.filter(isCompra));
  }

  getListas() {
    return this.select(({ listas }) => listas);
  }

  getTrocaDevolucao() {
    return createSelector(this.getComprasArray(), (compras) => compras.filter((compra) => !isCompra(compra)));
  }

  getComprasEmAberto() {
    return createSelector(this.getCompras(), (compras) =>
      compras.filter(({ compra_status_id }) => !encerradas.includes(compra_status_id)),
    );
  }

  getPrazoTroca() {
    return this.select(({ data }) => data.prazoTroca);
  }

  getPrazoDevolucao() {
    return this.select(({ data }) => data.prazoDevolucao);
  }

  getPerguntasCompra() {
    return this.select(({ data }) => data.perguntas);
  }

  getCompraSelecionada() {
    return this.select(({ compraSelecionadaId, entities }) =>
      compraSelecionadaId === null ? null : (entities[compraSelecionadaId] ?? null),
    );
  }

  getCompraSelecionadaNaoLida() {
    return this.select(
      ({ compraSelecionadaId, compraNaoLidaId }) => compraNaoLidaId !== null && compraNaoLidaId === compraSelecionadaId,
    );
  }

  getProdutosCompraSelecionada() {
    return createSelector(this.getCompraSelecionada(), (compra) => compra?.produtos ?? []);
  }

  getProdutosCompraSelecionadaAgrupadosPorDepartamento() {
    return createSelector(this.getProdutosCompraSelecionada(), agruparPorDepartamento);
  }
}

export const compraSelectors = new CompraSelectors(compraFeatureKey);
