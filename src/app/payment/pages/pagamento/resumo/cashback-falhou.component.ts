/*
 * Renders a small message with a retry button as long as one signal is true. Two streams of the
 * facade feed that signal, and a retry asks the same facade for the balance again.
 */
import { Component, inject } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { combineLatest, map } from 'rxjs';
import { isIncerta } from '@app/core/api/resposta-incerta';
import { CashbackFacade } from '@app/state/catalogue-customer/cashback/cashback.facade';
import { ListaFalhouComponent } from '@app/ui-kit/lista-falhou/lista-falhou.component';

/** Shown instead of the cashback balance if that couldn't be read. */
@Component({
  selector: 'qor-cashback-falhou',
  imports: [ListaFalhouComponent],
  template: `
    @if (falhou()) {
      <qor-lista-falhou
        pequena
        text="Não foi possível carregar o saldo de cashback."
        (tentarDeNovo)="cashbackFacade.getSaldoCashback()"
      />
    }
  `,
})
export class CashbackFalhouComponent {
  protected readonly cashbackFacade = inject(CashbackFacade);

  /**
   * An error counts only before the first successful read, and only if `isIncerta` accepts it.
   * Until both streams have emitted, the signal is undefined and nothing shows.
   */
  protected readonly falhou = toSignal(
    combineLatest([this.cashbackFacade.saldoCashbackError$, this.cashbackFacade.ultimaAtualizacaoSaldo$]).pipe(
      map(([error, lido]) => !lido && error !== null && isIncerta(error)),
    ),
  );
}
