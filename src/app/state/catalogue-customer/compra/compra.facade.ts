import { inject, Injectable } from '@angular/core';
import { Actions, ofType } from '@ngrx/effects';
import { Store } from '@ngrx/store';
import { map } from 'rxjs';
import { CompraActions } from '@app/state/catalogue-customer/compra/compra.actions';
import { compraSelectors } from '@app/state/catalogue-customer/compra/compra.selectors';

@Injectable({ providedIn: 'root' })
export class CompraFacade {
  private readonly store = inject(Store);

  readonly loading$ = this.store.select(compraSelectors.isLoading);
  readonly hasError$ = this.store.select(compraSelectors.hasError);
  readonly error$ = this.store.select(compraSelectors.getError);

  readonly compras$ = this.store.select(compraSelectors.getCompras);
  /** The request status of each list of purchases. */
  readonly listas$ = this.store.select(compraSelectors.getListas);
  readonly comprasEmAberto$ = this.store.select(compraSelectors.getComprasEmAberto);
  readonly trocaDevolucao$ = this.store.select(compraSelectors.getTrocaDevolucao);
  /** All purchases, exchanges and returns in the state, no matter which request has read them. */
  readonly comprasTrocasDevolucao$ = this.store.select(compraSelectors.getComprasTrocasDevolucao);
  readonly prazoTroca$ = this.store.select(compraSelectors.getPrazoTroca);
  readonly prazoDevolucao$ = this.store.select(compraSelectors.getPrazoDevolucao);

  readonly compra$ = this.store.select(compraSelectors.getCompraSelecionada);
  readonly compraNaoLida$ = this.store.select(compraSelectors.getCompraSelecionadaNaoLida);
  readonly produtosCompraSelecionada$ = this.store.select(
    compraSelectors.getProdutosCompraSelecionadaAgrupadosPorDepartamento,
  );
  readonly perguntas$ = this.store.select(compraSelectors.getPerguntasCompra);

  /** Emits each purchase as soon as it has been read. `compra$` may emit an older copy first. */
  readonly compraLida$ = inject(Actions).pipe(
    ofType(CompraActions.getCompraSuccess),
    map(({ compra }) => compra),
  );

  /** `calada`: a failure shows no message, and leaves the list and its status as they are. */
  getCompras(calada = false): void {
    this.store.dispatch(CompraActions.getCompras(calada));
  }

  getComprasEmAberto(): void {
    this.store.dispatch(CompraActions.getComprasEmAberto());
  }

  getTrocaDevolucao(calada = false): void {
    this.store.dispatch(CompraActions.getTrocaDevolucao(calada));
  }

  /** Reads all purchases, exchanges and returns that are neither finished nor cancelled. */
  getComprasTrocasDevolucao(): void {
    this.store.dispatch(CompraActions.getComprasTrocasDevolucao());
  }

  getPrazoTrocaDevolucao(): void {
    this.store.dispatch(CompraActions.getPrazoTrocaDevolucao());
  }

  /** `calada`: a failure shows no message. */
  getCompra(compraId: number, calada = false): void {
    this.store.dispatch(CompraActions.getCompra({ compraId, calada }));
  }

  selectCompra(compraSelecionadaId: number): void {
    this.store.dispatch(CompraActions.selectCompra({ compraSelecionadaId }));
  }

  getPerguntasCompraComResposta(compraId: number): void {
    this.store.dispatch(CompraActions.getPerguntasCompraComResposta({ compraId }));
  }

  /** `compra_status_id` is the current status of the purchase. */
  cancelarCompra(compraId: number, compra_status_id: number, observacao: string): void {
    this.store.dispatch(CompraActions.cancelarCompra({ compraId, compra_status_id, observacao }));
  }

  /** Puts the products of an earlier purchase into the cart. */
  repetirCompra(compraId: number): void {
    this.store.dispatch(CompraActions.repetirCompra({ compraId }));
  }

  /** Offers to open the cart, after products of an earlier purchase were put into it. */
  repetirCompraSuccess(): void {
    this.store.dispatch(CompraActions.repetirCompraSuccess());
  }
}
