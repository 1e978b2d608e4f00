import { inject, Injectable } from '@angular/core';
import { toDate } from '@app/core/api/dates';
import { Storage } from '@app/core/environment/tokens';

const CHAVE = 'relogio-da-loja';

/** Tells the store's time, which decides when a wallet's code expires. This device's clock may be wrong. */
@Injectable({ providedIn: 'root' })
export class RelogioDaLojaService {
  private readonly storage = inject(Storage);

  /**
   * Stores the difference between the store's time and this device's clock. `naLoja`: the store's time, from an answer
   * that has just arrived.
   */
  acertar(naLoja: string | null | undefined): void {
    const hora = toDate(naLoja)?.getTime();
    if (hora) this.storage.setItem(CHAVE, String(hora - Date.now()));
  }

  /**
   * `naLoja` is a time in the past: the moment when the store created a wallet's code. If `agora` is earlier, this
   * device's clock is slow: corrects `agora`.
   */
  naoAntesDe(naLoja: string | null | undefined): void {
    if ((toDate(naLoja)?.getTime() ?? 0) > this.agora()) this.acertar(naLoja);
  }

  /** False until the store's time is known. Until then, `agora` returns the time of this device's clock. */
  get isAcertado(): boolean {
    return this.storage.getItem(CHAVE) !== null;
  }

  agora(): number {
    return Date.now() + Number(this.storage.getItem(CHAVE) ?? 0);
  }
}
