import { inject, Injectable } from '@angular/core';
import { Actions, ofType } from '@ngrx/effects';
import { Store } from '@ngrx/store';
import { catchError, map, type Observable, of, takeLast, takeUntil } from 'rxjs';
import { type BandeiraCartao } from '@app/core/models/forma-pagamento';
import { type TipoPagamento } from '@app/core/models/tabelas/tipo-pagamento';
import { CartoesWsService } from '@app/core/ws/clients/cartoes-ws.service';
import { FormaPagamentosActions } from '@app/state/cart-checkout/forma-pagamentos/forma-pagamentos.actions';
import { formaPagamentosSelectors } from '@app/state/cart-checkout/forma-pagamentos/forma-pagamentos.selectors';

/** `desconhecida`: the store couldn't find out the card's brand. `recusada`: it accepts no cards of this brand. */
export type BuscaBandeira = 'encontrada' | 'desconhecida' | 'recusada';

/** With this text, the store refuses a card's brand. Any other text means that it couldn't find out the brand. */
const BANDEIRA_NAO_ACEITA = 'Bandeira não aceita para esta loja. Favor informar outro cartão!';

@Injectable({ providedIn: 'root' })
export class FormaPagamentosFacade {
  private readonly actions$ = inject(Actions);
  private readonly store = inject(Store);
  private readonly cartoesWsService = inject(CartoesWsService);

  readonly naoLidas$ = this.store.select(formaPagamentosSelectors.isNaoLidas);
  readonly formaPagamentos$ = this.store.select(formaPagamentosSelectors.getFormaPagamentos);
  readonly removerPrePagos$ = this.store.select(formaPagamentosSelectors.getRemoverPrePagos);
  readonly formaPagamentosSelecionadas$ = this.store.select(formaPagamentosSelectors.getFormaPagamentoSelecionada);
  readonly valorTroco$ = this.store.select(formaPagamentosSelectors.getValorTroco);
  readonly pagamentosOnline$ = this.store.select(formaPagamentosSelectors.getPagamentosOnline);
  readonly pagamentos$ = this.store.select(formaPagamentosSelectors.getPagamentos);

  getFormaPagamentos(): void {
    this.store.dispatch(FormaPagamentosActions.getFormaPagamentos());
  }

  selectFormaPagamento(formaPagamentoId: number | null | undefined): void {
    this.store.dispatch(FormaPagamentosActions.selectFormaPagamento({ formaPagamentoId }));
  }

  resetFormaPagamentoSelecionada(): void {
    this.store.dispatch(FormaPagamentosActions.resetFormaPagamentoSelecionada());
  }

  setValorTroco(valorTroco: number): void {
    this.store.dispatch(FormaPagamentosActions.setValorTroco({ valorTroco }));
  }

  /**
   * Finds out a card's brand from the digits typed so far, and selects the payment method for that brand. Completes
   * without a value if the customer chooses another method before the store answers.
   */
  buscarBandeiraCartao(cdId: number, cardNumber: string, tipoCartao: TipoPagamento): Observable<BuscaBandeira> {
    const outraEscolha$ = this.actions$.pipe(
      ofType(FormaPagamentosActions.selectFormaPagamento, FormaPagamentosActions.resetFormaPagamentoSelecionada),
    );
    return this.cartoesWsService.buscarBandeiraCartao(cdId, cardNumber, tipoCartao).pipe(
      takeUntil(outraEscolha$),
      // Wait until the request has ended: once `selecionarBandeira` selects a method, `takeUntil` drops the result.
      takeLast(1),
      map((resposta) => this.selecionarBandeira(resposta)),
      catchError(() => of('desconhecida' as const)),
    );
  }

  private selecionarBandeira({ success, message, data }: BandeiraCartao): BuscaBandeira {
    if (!success && message === BANDEIRA_NAO_ACEITA) return 'recusada';
    if (!data?.formaPagamento || data.permite_selecao_manual) return 'desconhecida';
    this.selectFormaPagamento(data.formaPagamento.id);
    return 'encontrada';
  }
}
