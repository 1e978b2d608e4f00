/*
 * Derives what the pages show of the purchases from the one entity collection that all requests
 * fill. The lists are filters over that collection and keep its order, so a purchase read for one
 * list also appears in any other whose filter it passes. The selected purchase is looked up by its
 * id, and its products are grouped from there.
 */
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
  readonly getComprasArray = this.select(selectAll);
  readonly getComprasTrocasDevolucao = this.getComprasArray;
  readonly getCompras = createSelector(this.getComprasArray, (compras) => compras.filter(isCompra));
  readonly getListas = this.select(({ listas }) => listas);

  /**
   * Counts every type other than `COMPRAS` as an exchange or return, so each entity is in exactly
   * one of this list and `getCompras`.
   */
  readonly getTrocaDevolucao = createSelector(this.getComprasArray, (compras) =>
    compras.filter((compra) => !isCompra(compra)),
  );

  readonly getComprasEmAberto = createSelector(this.getCompras, (compras) =>
    compras.filter(({ compra_status_id }) => !encerradas.includes(compra_status_id)),
  );

  readonly getPrazoTroca = this.select(({ data }) => data.prazoTroca);
  readonly getPrazoDevolucao = this.select(({ data }) => data.prazoDevolucao);
  readonly getPerguntasCompra = this.select(({ data }) => data.perguntas);

  /**
   * Gives `null` both when nothing is selected and when the selected purchase has not been read
   * yet.
   */
  readonly getCompraSelecionada = this.select(({ compraSelecionadaId, entities }) =>
    compraSelecionadaId === null ? null : (entities[compraSelecionadaId] ?? null),
  );

  /**
   * The check for `null` is needed because both ids start as `null`: compared alone, they would
   * report a failure before anything was selected.
   */
  readonly getCompraSelecionadaNaoLida = this.select(
    ({ compraSelecionadaId, compraNaoLidaId }) => compraNaoLidaId !== null && compraNaoLidaId === compraSelecionadaId,
  );

  readonly getProdutosCompraSelecionada = createSelector(this.getCompraSelecionada, (compra) => compra?.produtos ?? []);

  readonly getProdutosCompraSelecionadaAgrupadosPorDepartamento = createSelector(
    this.getProdutosCompraSelecionada,
    agruparPorDepartamento,
  );
}

export const compraSelectors = new CompraSelectors(compraFeatureKey);
