/*
 * Derives from the delivery-type state the values that the facade offers as streams. It also
 * combines the failure flags with the selected type, to tell what is still missing.
 */
import { BaseSelectors } from '@app/state/base/base-selectors';
import {
  faltamHorarios,
  tipoEntregasAdapter,
  tipoEntregasFeatureKey,
  type TipoEntregasState,
} from '@app/state/cart-checkout/tipo-entregas/tipo-entregas.reducer';

/**
 * Called without an argument, `getSelectors` works on the feature's own state, not on the root
 * state.
 */
const { selectAll } = tipoEntregasAdapter.getSelectors();

class TipoEntregasSelectors extends BaseSelectors<TipoEntregasState> {
  readonly isEntrega = this.select(({ isEntrega }) => isEntrega);
  readonly tipoEntregaPadrao = this.select(({ tipoEntregaPadrao }) => tipoEntregaPadrao);

  /**
   * The delivery types on offer. Don't compare two results with `===`: every change of this feature's state makes a new
   * array, even if the delivery types are unchanged.
   */
  readonly getAllTiposEntregasArray = this.select((state) =>
    selectAll(state).filter(({ exclusivo_televendas }) => !exclusivo_televendas),
  );

  readonly getTipoEntregaSelecionadoId = this.select(({ tipoEntregaSelecionadaId }) => tipoEntregaSelecionadaId);
  readonly isBuscandoSelecionada = this.select(({ buscandoSelecionada }) => buscandoSelecionada);
  /**
   * Not filtered by `exclusivo_televendas`, so the selected type may be one that the list above
   * leaves out.
   */
  readonly getTipoEntregaSelecionada = this.select(({ tipoEntregaSelecionada }) => tipoEntregaSelecionada);

  /**
   * Missing types take precedence over missing slots. A failed read of slots no longer counts once
   * the selected type has received slots in another way, even though the flag is still set.
   */
  readonly getNaoLidos = this.select(({ tiposNaoLidos, horariosNaoLidos, tipoEntregaSelecionada: tipo }) => {
    if (tiposNaoLidos) return 'tipos';
    return horariosNaoLidos && tipo && faltamHorarios(tipo) ? 'horarios' : null;
  });

  readonly getHorarioSelecionado = this.select(({ horarioSelecionado }) => horarioSelecionado);
}

export const tipoEntregasSelectors = new TipoEntregasSelectors(tipoEntregasFeatureKey);
