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

  /** Emits a new array after every change of this feature's state, even if the types are the same. */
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
    return this.select(({ tipoEntregaSelecionada }) => tipoEntregaSelecionada);
  }

  getNaoLidos() {
    return this.select(({ tiposNaoLidos, horariosNaoLidos, tipoEntregaSelecionada: tipo }) => {
      if (tiposNaoLidos) return 'tipos';
      return horariosNaoLidos && tipo && faltamHorarios(tipo) ? 'horarios' : null;
    });
  }

  getHorarioSelecionado() {
    return this.select(({ horarioSelecionado }) => horarioSelecionado);
  }
}

export const tipoEntregasSelectors = new TipoEntregasSelectors(tipoEntregasFeatureKey);
