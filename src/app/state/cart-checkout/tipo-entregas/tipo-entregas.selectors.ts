import { createSelector } from '@ngrx/store';
import { BaseSelectors } from '@app/state/base/base-selectors';
import {
  faltamHorarios,
  tipoEntregasAdapter,
  tipoEntregasFeatureKey,
  type TipoEntregasState,
} from '@app/state/cart-checkout/tipo-entregas/tipo-entregas.reducer';

const { selectAll } = tipoEntregasAdapter.getSelectors();

class TipoEntregasSelectors extends BaseSelectors<TipoEntregasState> {
  isEntrega() {
    return this.select(({ isEntrega }) => isEntrega);
  }

  tipoEntregaPadrao() {
    return this.select(({ tipoEntregaPadrao }) => tipoEntregaPadrao);
  }

  /** Without the types for telephone sales. A new list after every change of the feature. */
  getAllTiposEntregasArray() {
    return this.select((state) => selectAll(state).filter(({ exclusivo_televendas }) => !exclusivo_televendas));
  }

  getTipoEntregaSelecionadoId() {
    return this.select(({ tipoEntregaSelecionadaId }) => tipoEntregaSelecionadaId);
  }

  isBuscandoSelecionada() {
    return this.select(({ buscandoSelecionada }) => buscandoSelecionada);
  }

  getTipoEntregaSelecionada() {
    return this.select(({ tipoEntregaSelecionadaId: id, entities }) => (id === null ? null : (entities[id] ?? null)));
  }

  /** The types come first. */
  getNaoLidos() {
    return createSelector(
      this.getTipoEntregaSelecionada(),
      this.select(({ naoLidos }) => naoLidos),
      (selecionada, { tipos, horarios }) => {
        if (tipos) return 'tipos';
        return horarios && selecionada && faltamHorarios(selecionada) ? 'horarios' : null;
      },
    );
  }

  getCompraId() {
    return this.select(({ compraId }) => compraId);
  }

  getHorarioSelecionado() {
    return this.select(({ horarioSelecionado }) => horarioSelecionado);
  }
}

export const tipoEntregasSelectors = new TipoEntregasSelectors(tipoEntregasFeatureKey);
