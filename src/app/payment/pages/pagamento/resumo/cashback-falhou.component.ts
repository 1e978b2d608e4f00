import { Component, inject } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { combineLatest, map } from 'rxjs';
import { ListaFalhouComponent } from '@app/catalogue/presentation/listagem/lista-falhou.component';
import { isIncerta } from '@app/core/api/resposta-incerta';
import { CashbackFacade } from '@app/state/catalogue-customer/cashback/cashback.facade';

/** In the place of the balance, as long as nobody knows it. */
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

  protected readonly falhou = toSignal(
    combineLatest([this.cashbackFacade.saldoCashbackError$, this.cashbackFacade.ultimaAtualizacaoSaldo$]).pipe(
      map(([error, lido]) => !lido && error !== null && isIncerta(error)),
    ),
  );
}
