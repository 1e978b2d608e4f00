import { createFeatureSelector, createSelector } from '@ngrx/store';
import {
  initialSelecaoCdState,
  selecaoCdFeatureKey,
  type SelecaoCdState,
} from '@app/state/cart-checkout/selecao-cd/selecao-cd.reducer';

/** Other features read these in tests and pages that don't register this one: it then counts as untouched. */
class SelecaoCdSelectors {
  readonly estado = createSelector(
    createFeatureSelector<SelecaoCdState | undefined>(selecaoCdFeatureKey),
    (state) => state ?? initialSelecaoCdState,
  );
  readonly permitirAtualizarItemCarrinho = createSelector(
    this.estado,
    ({ permitirAtualizarItemCarrinho }) => permitirAtualizarItemCarrinho,
  );
  readonly origem = createSelector(this.estado, ({ origem }) => origem);
}

export const selecaoCdSelectors = new SelecaoCdSelectors();
