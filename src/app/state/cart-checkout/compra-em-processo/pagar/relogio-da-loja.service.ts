import { inject, Injectable } from '@angular/core';
import { toDate } from '@app/core/api/dates';
import { Storage } from '@app/core/environment/tokens';

const CHAVE = 'relogio-da-loja';

/** The store's time, by which a wallet's code expires. This device's clock may be wrong. */
@Injectable({ providedIn: 'root' })
export class RelogioDaLojaService {
  private readonly storage = inject(Storage);

  /**
   * `naLoja`: the store's time in an answer that has just arrived. The difference to this device's clock is stored.
   */
  acertar(naLoja: string | null | undefined): void {
    const hora = toDate(naLoja)?.getTime();
    if (hora) this.storage.setItem(CHAVE, String(hora - Date.now()));
  }

  /** `naLoja`: when the store has created something. If that is in the future, this device's clock is behind. */
  naoAntesDe(naLoja: string | null | undefined): void {
    if ((toDate(naLoja)?.getTime() ?? 0) > this.agora()) this.acertar(naLoja);
  }

  /** False until the store's time is known: `agora` is the time of this device's clock then. */
  get isAcertado(): boolean {
    return this.storage.getItem(CHAVE) !== null;
  }

  agora(): number {
    return Date.now() + Number(this.storage.getItem(CHAVE) ?? 0);
  }
}
