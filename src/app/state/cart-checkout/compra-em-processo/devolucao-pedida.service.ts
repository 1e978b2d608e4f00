import { inject, Injectable } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { Storage } from '@app/core/environment/tokens';
import { ClienteTokenService } from '@app/core/http/cliente-token.service';
import { avisarOutrasAbas } from '@app/core/http/outras-abas';
import { type ItemCarrinho, type ProdutoCompra } from '@app/core/models/item-carrinho';
import { type CompraDoCd } from '@app/state/cart-checkout/compra-em-processo/compra-em-processo.actions';
import { endedLogins } from '@app/state/ended-logins';

const CHAVE = 'devolucao-pedida';
/** Later the cart is another one. */
const PRAZO = 3_600_000;

interface DevolucaoPedida {
  compra: CompraDoCd;
  produtos: ProdutoCompra[];
  /** `produto_id`s that the cart has had since: what isn't there any more, the customer has taken out. */
  mostrados: number[];
  em: number;
  login: string;
}

/**
 * A purchase that the store was asked to turn into a cart again, until all of it is there. The store may do so after the
 * customer was told of a failure, in another tab, or once the app was loaded anew.
 */
@Injectable({ providedIn: 'root' })
export class DevolucaoPedidaService {
  private readonly storage = inject(Storage);
  private readonly clienteTokenService = inject(ClienteTokenService);

  constructor() {
    endedLogins()
      .pipe(takeUntilDestroyed())
      .subscribe(() => this.storage.removeItem(CHAVE));
  }

  anotar({ compraId, filialId, cdId }: CompraDoCd, produtos: ProdutoCompra[]): void {
    const compra = { compraId, filialId, cdId };
    this.guardar({ compra, produtos, mostrados: [], em: Date.now(), login: this.clienteTokenService.marca() });
  }

  pedida(): DevolucaoPedida | null {
    const pedida = JSON.parse(this.storage.getItem(CHAVE) ?? 'null') as DevolucaoPedida | null;
    const isAtual = pedida?.login === this.clienteTokenService.marca() && Math.abs(Date.now() - pedida.em) < PRAZO;
    return isAtual ? pedida : null;
  }

  isPedida(compraId: number): boolean {
    return this.pedida()?.compra.compraId === compraId;
  }

  /** A note that is there may be deleted too. */
  anotarMostrados(itens: readonly ItemCarrinho[]): void {
    const pedida = this.pedida();
    if (!pedida) return;
    const produtos = itens.flatMap((item) => [item, ...(item.combo?.produtos ?? [])]).map((um) => um.produto_id);
    const comNota = itens.filter(({ observacao }) => observacao).map((um) => um.produto_id);
    this.guardar({
      ...pedida,
      mostrados: [...new Set([...pedida.mostrados, ...produtos])],
      produtos: pedida.produtos.map((um) => (comNota.includes(um.produto_id) ? { ...um, observacao: null } : um)),
    });
  }

  /** Another tab may still hold the purchase. */
  esquecer(compraId = this.pedida()?.compra.compraId): void {
    if (compraId === undefined || !this.isPedida(compraId)) return;
    this.storage.removeItem(CHAVE);
    avisarOutrasAbas(this.storage);
  }

  private guardar(pedida: DevolucaoPedida): void {
    this.storage.setItem(CHAVE, JSON.stringify(pedida));
  }
}
