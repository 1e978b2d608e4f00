import { DestroyRef, inject, Injectable } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { delayWhen, filter, repeat, Subscription, switchMap, take, takeUntil, takeWhile, tap } from 'rxjs';
import { deVolta$ } from '@app/core/device/de-volta';
import { Storage } from '@app/core/environment/tokens';
import { ClienteTokenService } from '@app/core/http/cliente-token.service';
import { type ItemCarrinho } from '@app/core/models/item-carrinho';
import { mapLeitura } from '@app/state/base/map-leitura';
import { CarrinhoItensFacade } from '@app/state/cart-checkout/carrinho-itens/carrinho-itens.facade';
import { RelerCarrinhoService } from '@app/state/cart-checkout/carrinho/reler-carrinho.service';
import { CdFacade } from '@app/state/cart-checkout/centro-distribuicao/cd.facade';
import { DevolucaoPedidaService } from '@app/state/cart-checkout/compra-em-processo/devolucao-pedida.service';
import { endedLogins } from '@app/state/ended-logins';

const CHAVE = 'carrinho-repetido';
const VEZES = 5;
/** Later the same quantities may be a new wish. */
const PRAZO = 600_000;

interface Repetida {
  compraId: number;
  filialId: number;
  cdId: number;
  /** By `produto_id`: how many the cart held, and holds with the purchase's. */
  linhas: Record<number, readonly [antes: number, depois: number]>;
  /** The login under which the purchase was paid: its products are to be taken out. */
  pagaPor?: string;
  pagaEm?: number;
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
  private readonly cdFacade = inject(CdFacade);
  private readonly clienteTokenService = inject(ClienteTokenService);
  private readonly devolucaoPedidaService = inject(DevolucaoPedidaService);
  private readonly loginAcabou$ = endedLogins();
  private readonly destroyRef = inject(DestroyRef);
  private retirando = Subscription.EMPTY;

  constructor() {
    // The app may have been closed before all was out.
    deVolta$
      .pipe(
        take(1),
        switchMap(() => this.cdFacade.cd$),
        take(1),
        filter(({ id }) => id === this.anotada()?.cdId),
        takeUntilDestroyed(),
      )
      .subscribe(() => this.retirar());
  }

  /** To be called before the store puts them there: its answer may be lost. */
  anotar(repetida: Repetida): void {
    this.retirando.unsubscribe();
    this.storage.setItem(CHAVE, JSON.stringify(repetida));
  }

  isRepetida(compraId: number, itens: readonly ItemCarrinho[]): boolean {
    return this.repetidos(compraId, itens).length > 0;
  }

  compraPaga(compraId: number): void {
    this.devolucaoPedidaService.esquecer(compraId);
    const repetida = this.anotada();
    if (repetida?.compraId !== compraId) return;
    this.anotar({ pagaEm: Date.now(), ...repetida, pagaPor: this.clienteTokenService.marca() });
    this.retirar();
  }

  /** Read again after each try: a change that meets a gap is given up. Lines that the customer has changed are theirs. */
  private retirar(): void {
    const { compraId = 0, filialId = 0, cdId = 0, pagaPor, pagaEm = 0 } = this.anotada() ?? {};
    if (pagaPor !== this.clienteTokenService.marca() || Math.abs(Date.now() - pagaEm) > PRAZO) return;
    this.retirando = this.relerCarrinhoService
      .atualizar(filialId, cdId)
      .pipe(
        mapLeitura({ next: ({ itens }) => this.repetidos(compraId, itens), error: () => null }),
        filter((repetidos) => repetidos !== null),
        tap((repetidos) => {
          if (!repetidos.length) this.storage.removeItem(CHAVE);
          for (const [{ mercadoria_id, item_id, tipo, observacao }, quantidade] of repetidos) {
            if (quantidade)
              this.carrinhoItensFacade.setItemCarrinho({ mercadoria_id, item_id, tipo, observacao, quantidade }, false);
            else this.carrinhoItensFacade.removerItemCarrinho(item_id);
          }
        }),
        delayWhen(() => this.carrinhoItensFacade.tudoRespondido$.pipe(filter(Boolean))),
        repeat(VEZES),
        takeWhile((repetidos) => repetidos.length > 0),
        takeUntil(this.loginAcabou$),
        takeUntilDestroyed(this.destroyRef),
      )
      .subscribe();
  }

  /** The cart's lines that hold the purchase's products, with what they held before. */
  private repetidos(compraId: number, itens: readonly ItemCarrinho[]) {
    const repetida = this.anotada();
    const linhas = repetida?.compraId === compraId ? repetida.linhas : {};
    return itens.flatMap((item) => {
      const [antes, depois] = linhas[item.produto_id] ?? [];
      return antes !== undefined && item.quantidade === depois && !item.brinde ? [[item, antes] as const] : [];
    });
  }

  private anotada(): Repetida | null {
    return JSON.parse(this.storage.getItem(CHAVE) ?? 'null') as Repetida | null;
  }
}
