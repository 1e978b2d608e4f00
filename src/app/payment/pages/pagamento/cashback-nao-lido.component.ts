/*
 * Shows a small retry notice when the cashback balance has not been read and the last error passes
 * `isIncerta`, and renders nothing otherwise. Retrying asks `CashbackFacade` for the balance
 * again.
 */
import { Component, inject } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { combineLatest, map } from 'rxjs';
import { isIncerta } from '@app/core/api/resposta-incerta';
import { CashbackFacade } from '@app/state/catalogue-customer/cashback/cashback.facade';
import { NaoLidoComponent } from '@app/ui-kit/nao-lido/nao-lido.component';

@Component({
  selector: 'qor-cashback-nao-lido',
  imports: [NaoLidoComponent],
  template: `
    @if (naoLido()) {
      <qor-nao-lido
        pequena
        text="Não foi possível carregar o saldo de cashback."
        (tentarDeNovo)="cashbackFacade.getSaldoCashback()"
      />
    }
  `,
  // Without this, the empty element would double the gap between the cards beside it.
  styles: ':host:empty { display: none; }',
})
export class CashbackNaoLidoComponent {
  protected readonly cashbackFacade = inject(CashbackFacade);

  /**
   * Undefined until both streams have emitted, so the notice starts hidden. Once a read is
   * recorded, a later error doesn't bring the notice up.
   */
  protected readonly naoLido = toSignal(
    combineLatest([this.cashbackFacade.saldoCashbackError$, this.cashbackFacade.ultimaAtualizacaoSaldo$]).pipe(
      map(([error, lido]) => !lido && error !== null && isIncerta(error)),
    ),
  );
}
