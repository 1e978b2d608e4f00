import { inject, Injectable } from '@angular/core';
import { filter, takeUntil } from 'rxjs';
import { Storage } from '@app/core/environment/tokens';
import { type ItemCarrinho } from '@app/core/models/item-carrinho';
import { mapLeitura } from '@app/state/base/map-leitura';
import { CarrinhoItensFacade } from '@app/state/cart-checkout/carrinho-itens/carrinho-itens.facade';
import { RelerCarrinhoService } from '@app/state/cart-checkout/carrinho/reler-carrinho.service';
import { endedLogins } from '@app/state/ended-logins';

const CHAVE = 'carrinho-repetido';

interface Repetida {
  compraId: number;
  filialId: number;
  cdId: number;
  /** By `produto_id`: how many the cart held, and holds with the purchase's. */
  linhas: Record<number, readonly [antes: number, depois: number]>;
}

/**
 * Whoever gives a purchase up has its products put into another device's cart first. Where the purchase stays all the
 * same and is paid, they must not be bought there too, also when the app was loaded anew in between.
 */
@Injectable({ providedIn: 'root' })
export class CarrinhoRepetidoService {
  private readonly storage = inject(Storage);
  private readonly carrinhoItensFacade = inject(CarrinhoItensFacade);
  private readonly relerCarrinhoService = inject(RelerCarrinhoService);
  private readonly loginAcabou$ = endedLogins();

  /** To be called before the store puts them there: its answer may be lost. */
  anotar(repetida: Repetida): void {
    this.storage.setItem(CHAVE, JSON.stringify(repetida));
  }

  isRepetida(compraId: number, itens: readonly ItemCarrinho[]): boolean {
    return this.repetidos(compraId, itens).length > 0;
  }

  /** Lines that the customer has changed since are theirs. */
  compraPaga(compraId: number): void {
    const { filialId, cdId } = this.anotada(compraId) ?? {};
    if (!filialId || !cdId) return;
    this.relerCarrinhoService
      .atualizar(filialId, cdId)
      .pipe(
        mapLeitura({ next: ({ itens }) => itens, error: () => null }),
        filter((itens) => itens !== null),
        takeUntil(this.loginAcabou$),
      )
      .subscribe((itens) => {
        const repetidos = this.repetidos(compraId, itens);
        this.storage.removeItem(CHAVE);
        for (const [{ mercadoria_id, item_id, tipo, observacao }, quantidade] of repetidos) {
          if (quantidade)
            this.carrinhoItensFacade.setItemCarrinho({ mercadoria_id, item_id, tipo, observacao, quantidade }, false);
          else this.carrinhoItensFacade.removerItemCarrinho(item_id);
        }
      });
  }

  /** The cart's lines that hold the purchase's products, with what they held before. */
  private repetidos(compraId: number, itens: readonly ItemCarrinho[]) {
    const linhas = this.anotada(compraId)?.linhas ?? {};
    return itens.flatMap((item) => {
      const [antes, depois] = linhas[item.produto_id] ?? [];
      return antes !== undefined && item.quantidade === depois ? [[item, antes] as const] : [];
    });
  }

  private anotada(compraId: number): Repetida | null {
    const repetida = JSON.parse(this.storage.getItem(CHAVE) ?? 'null') as Repetida | null;
    return repetida?.compraId === compraId ? repetida : null;
  }
}
