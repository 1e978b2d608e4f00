import { inject, Injectable } from '@angular/core';
import { toDate } from '@app/core/api/dates';
import { Storage } from '@app/core/environment/tokens';

const CHAVE = 'relogio-da-loja';

/** The store's time, whatever this device's clock says: by it a wallet's code expires. */
@Injectable({ providedIn: 'root' })
export class RelogioDaLojaService {
  private readonly storage = inject(Storage);

  /** With the time in an answer that has just arrived. Other windows and the next start go by it too. */
  acertar(naLoja: string | null | undefined): void {
    const hora = toDate(naLoja)?.getTime();
    if (hora) this.storage.setItem(CHAVE, String(hora - Date.now()));
  }

  /** What the store has dated was there before: this device's clock is behind. */
  naoAntesDe(naLoja: string | null | undefined): void {
    if ((toDate(naLoja)?.getTime() ?? 0) > this.agora()) this.acertar(naLoja);
  }

  /** Else this device's own clock counts, and may be ahead. */
  get isAcertado(): boolean {
    return this.storage.getItem(CHAVE) !== null;
  }

  agora(): number {
    return Date.now() + Number(this.storage.getItem(CHAVE) ?? 0);
  }
}
