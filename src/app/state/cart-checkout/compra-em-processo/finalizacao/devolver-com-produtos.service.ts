import { inject, Injectable } from '@angular/core';
import {
  catchError,
  concatMap,
  EMPTY,
  filter,
  from,
  map,
  type Observable,
  of,
  switchMap,
  take,
  tap,
  throwError,
  toArray,
} from 'rxjs';
import { CarrinhoService } from '@app/core/api/clients/carrinho.service';
import { CompraApiService } from '@app/core/api/clients/compra-api.service';
import { insistir } from '@app/core/api/insistir';
import { isIncerta } from '@app/core/api/resposta-incerta';
import { umaAbaPorVez } from '@app/core/device/uma-aba-por-vez';
import { SILENCE_OF_A_WRITE } from '@app/core/http/lost-answer.interceptor';
import { RecusaService } from '@app/core/http/recusa.service';
import { type ApiError } from '@app/core/models/api';
import { type ItemCarrinho, type ProdutoCompra } from '@app/core/models/item-carrinho';
import { type ItemNaoAtualizado, type ResultadoInclusaoCarrinho } from '@app/core/models/substituicao';
import { carrinhoEmOutroCd } from '@app/state/cart-checkout/carrinho/carrinho-em-outro-cd';
import { CarrinhoFacade } from '@app/state/cart-checkout/carrinho/carrinho.facade';
import { IncluirProdutosService } from '@app/state/cart-checkout/carrinho/incluir-produtos.service';
import { ItensQueFaltamService } from '@app/state/cart-checkout/carrinho/itens-que-faltam.service';
import { RelerCarrinhoService } from '@app/state/cart-checkout/carrinho/reler-carrinho.service';
import { CarrinhoRepetidoService } from '@app/state/cart-checkout/compra-em-processo/carrinho-repetido.service';
import { CompraEmProcessoProviderFacade } from '@app/state/cart-checkout/compra-em-processo/compra-em-processo-provider.facade';
import {
  type CompraDoCd,
  type Devolucao,
} from '@app/state/cart-checkout/compra-em-processo/compra-em-processo.actions';
import {
  ConferirCompraService,
  type Desfecho,
} from '@app/state/cart-checkout/compra-em-processo/conferir-compra.service';
import { DevolverCompraService } from '@app/state/cart-checkout/compra-em-processo/devolver-compra.service';
import { DevolucaoPedidaService } from '@app/state/cart-checkout/compra-em-processo/devolucao-pedida.service';

interface LinhasNoCd {
  noCd: number;
  itens: ItemCarrinho[];
}

/** Whether the store still carries it out is certain by then. */
const ATE_DEVOLVER = 2 * SILENCE_OF_A_WRITE;

/** The customer waits for the whole cart: asked for longer than usual. */
const insistirMais = <Value>(desistir?: () => boolean) => insistir<Value>(8, desistir, SILENCE_OF_A_WRITE);

export const NAO_ESTA_ABERTA = 'Esta compra não está mais aberta. Confira o seu carrinho.';

/** Two at once would each put the products into another device's cart. */
export const umaDevolucaoPorVez = <Value>() => umaAbaPorVez<Value>('devolver-compra');

const linhaDe = (itens: readonly ItemCarrinho[], { produto_id }: ProdutoCompra) =>
  itens.find((um) => um.produto_id === produto_id && !um.brinde);

/** What a combo brings along has no line of its own. */
const isNoCarrinho = (itens: readonly ItemCarrinho[], produto: ProdutoCompra) =>
  Boolean(linhaDe(itens, produto)) ||
  itens.some(({ combo }) => combo?.produtos.some(({ produto_id }) => produto_id === produto.produto_id));

/** Turns a purchase into a cart again, with all that was in it. */
@Injectable({ providedIn: 'root' })
export class DevolverComProdutosService {
  private readonly carrinhoService = inject(CarrinhoService);
  private readonly compraApiService = inject(CompraApiService);
  private readonly carrinhoFacade = inject(CarrinhoFacade);
  private readonly carrinhoRepetidoService = inject(CarrinhoRepetidoService);
  private readonly compraProviderFacade = inject(CompraEmProcessoProviderFacade);
  private readonly conferirCompraService = inject(ConferirCompraService);
  private readonly devolucaoPedidaService = inject(DevolucaoPedidaService);
  private readonly devolverCompraService = inject(DevolverCompraService);
  private readonly incluirProdutosService = inject(IncluirProdutosService);
  private readonly itensQueFaltamService = inject(ItensQueFaltamService);
  private readonly recusaService = inject(RecusaService);
  private readonly relerCarrinhoService = inject(RelerCarrinhoService);

  /** Gives what can't be had any more; null for a purchase that somebody else has given up. */
  devolver(compra: Devolucao): Observable<ItemNaoAtualizado[] | null> {
    return this.compraProviderFacade.compraGuardada$.pipe(
      take(1),
      // The store adds its presents by itself.
      map((guardada) => guardada?.produtos.filter(({ brinde }) => !brinde) ?? []),
      switchMap((produtos) =>
        this.devolverCompraService.devolver(compra.filialId, compra.compraId, this.preparar(compra, produtos)).pipe(
          tap({
            error: (recusa: ApiError) => {
              if (!isIncerta(recusa)) this.devolucaoPedidaService.esquecer();
            },
          }),
          switchMap(() => (this.devolucaoPedidaService.isPedida(compra.compraId) ? this.completar(compra) : of(null))),
        ),
      ),
      umaDevolucaoPorVez(),
    );
  }

  /**
   * One whose failure was told, and that the store has turned into a cart all the same, which can be read by now. Forgets
   * one that was paid or replaced, or that the store won't give back any more.
   */
  devolvidaDepois(): Observable<CompraDoCd> {
    const pedida = this.devolucaoPedidaService.pedida();
    if (!pedida) return EMPTY;
    const { filialId, compraId } = pedida.compra;
    // The customer may be about to buy that cart: one request tells, where no payment was sent.
    const desfecho$: Observable<Desfecho> = this.conferirCompraService.temPagamentoAnotado(compraId)
      ? this.conferirCompraService.desfecho(filialId, compraId)
      : this.conferirCompraService
          .aberta(filialId)
          .pipe(map((aberta) => ({ aberta, fim: aberta?.id === compraId ? 'nenhum' : 'carrinho' })));
    return desfecho$.pipe(
      tap(({ fim, aberta }) => {
        const acabou = fim === 'nenhum' ? Date.now() > pedida.em + ATE_DEVOLVER : fim === 'paga' || aberta !== null;
        if (acabou) this.devolucaoPedidaService.esquecer();
      }),
      filter(({ fim }) => fim === 'carrinho'),
      switchMap(() => this.ler(pedida.compra, 0)),
      // Meanwhile the customer may have bought that cart.
      filter(() => this.devolucaoPedidaService.isPedida(compraId)),
      map(() => pedida.compra),
      catchError(() => EMPTY),
    );
  }

  /**
   * Gives what isn't sold any more. Fails while the cart can't be read, and is to be done later, unless the cart has to go
   * on to another store.
   */
  completar(compra: Devolucao): Observable<ItemNaoAtualizado[]> {
    return this.ler(compra).pipe(
      insistirMais(),
      switchMap((linhas) => {
        const pedida = this.devolucaoPedidaService.pedida();
        // The customer may have gone on meanwhile, in another tab too.
        if (!pedida) return of([]);
        const { mostrados } = pedida;
        const produtos = pedida.produtos.filter(
          (um) => isNoCarrinho(linhas.itens, um) || !mostrados.includes(um.produto_id),
        );
        const faltam = produtos.filter((um) => !isNoCarrinho(linhas.itens, um));
        // The cart that it has turned into has most of it: what that lacks is sold out.
        const isDela = faltam.length <= produtos.length / 2;
        if (!isDela) return this.encher(compra, produtos, linhas, mostrados.length > 0);
        return this.completarLinhas(compra, produtos, linhas.itens).pipe(
          switchMap(() => this.itensQueFaltamService.acharDaCompra(of(faltam), [])),
        );
      }),
      // Else it ends once the customer was asked.
      tap((faltam) => {
        if (!faltam.length) this.devolucaoPedidaService.esquecer();
      }),
      catchError((recusa: ApiError) => {
        const semParecer = isIncerta(recusa);
        if (semParecer && !compra.mudaDeLoja) return throwError(() => recusa);
        if (!semParecer) this.devolucaoPedidaService.esquecer();
        this.recusaService.mostrar(recusa);
        return of([]);
      }),
    );
  }

  /**
   * The purchase turns into its own cart again, notes and all. Or the store has another, of a visitor who has logged in
   * since, or of another device: that gets its products first, unless an earlier try, there too, has put them into it.
   */
  private preparar(compra: Devolucao, produtos: ProdutoCompra[]): Observable<unknown> {
    return this.ler(compra).pipe(
      tap(() => this.devolucaoPedidaService.anotar(compra, produtos)),
      switchMap((linhas) => {
        const { itens } = linhas;
        const isNoOutro = ({ produto_id, quantidade }: ProdutoCompra) =>
          itens.some((item) => item.produto_id === produto_id && item.quantidade === quantidade);
        const nadaFalta =
          !itens.length ||
          this.carrinhoRepetidoService.isRepetida(compra.compraId, itens) ||
          (produtos.length > 0 && produtos.every(isNoOutro));
        return nadaFalta ? of(null) : this.repetir(compra, produtos, linhas);
      }),
    );
  }

  /**
   * The store may just have closed the purchase, or another device has begun a cart in this very moment. What that one has
   * bought since doesn't come back.
   */
  private encher(
    compra: CompraDoCd,
    produtos: ProdutoCompra[],
    linhas: LinhasNoCd,
    foiMostrado: boolean,
  ): Observable<ItemNaoAtualizado[]> {
    return this.compraApiService.getComprasEmAberto(compra.filialId, true).pipe(
      insistir(),
      map(({ data }) => data.some(({ id }) => id >= compra.compraId)),
      catchError((recusa: ApiError) => (isIncerta(recusa) ? throwError(() => recusa) : of(false))),
      switchMap((foiComprado) => {
        if (foiComprado) return of([]);
        const itens$ =
          linhas.itens.length || foiMostrado
            ? of(linhas.itens)
            : this.repetir(compra, produtos, linhas).pipe(
                map(({ itemAtualizado }) => itemAtualizado),
                catchError(() => of([])),
              );
        return itens$.pipe(
          switchMap((itens) => this.completarLinhas(compra, produtos, itens, true)),
          switchMap((emFalta) => this.itensQueFaltamService.acharDaCompra(of(emFalta), [])),
        );
      }),
    );
  }

  /** Another cart has no notes for what was put into it. Gives what can't be had. */
  private completarLinhas(
    compra: CompraDoCd,
    produtos: ProdutoCompra[],
    itens: readonly ItemCarrinho[],
    incluir = false,
  ): Observable<ProdutoCompra[]> {
    // The customer waits for all of them together.
    const fim = Date.now() + SILENCE_OF_A_WRITE;
    return from(produtos).pipe(
      filter((um) => {
        const linha = linhaDe(itens, um);
        return linha ? Boolean(um.observacao) && !linha.observacao : incluir && !isNoCarrinho(itens, um);
      }),
      concatMap((um) =>
        this.completarLinha(compra, um, !linhaDe(itens, um)).pipe(
          insistirMais(() => Date.now() >= fim),
          catchError((recusa: ApiError) => {
            // Notes can be written later. Of products, those that are in by then would make the others seem sold out.
            if (!incluir && isIncerta(recusa)) return throwError(() => recusa);
            this.recusaService.mostrar(recusa);
            return of(null);
          }),
        ),
      ),
      filter((emFalta) => emFalta !== null),
      toArray(),
    );
  }

  /**
   * Gives the product if it can't be had. Each try sends the line as it is by then: another device may have changed it, and
   * what it has taken out or bought doesn't come back.
   */
  private completarLinha(
    compra: CompraDoCd,
    produto: ProdutoCompra,
    isNova: boolean,
  ): Observable<ProdutoCompra | null> {
    return this.ler(compra, 0).pipe(
      switchMap(({ noCd, itens }) => {
        const { produto_id: mercadoria_id, quantidade } = produto;
        const nova = { item_id: undefined, mercadoria_id, quantidade, tipo: 1, observacao: null };
        const linha = linhaDe(itens, produto) ?? (isNova ? nova : null);
        // Another tab may have bought the cart.
        if (!linha || linha.observacao || !this.devolucaoPedidaService.pedida()) return of(null);
        const { item_id, tipo = 1 } = linha;
        const { observacao } = produto;
        const mudanca = { item_id, mercadoria_id: linha.mercadoria_id, quantidade: linha.quantidade, tipo, observacao };
        return this.carrinhoService.setItemCarrinho(compra.filialId, noCd, mudanca, isNova).pipe(
          map((agora) => (linhaDe(agora, produto) ? null : produto)),
          catchError((recusa: ApiError) => (!isNova || isIncerta(recusa) ? throwError(() => recusa) : of(produto))),
        );
      }),
    );
  }

  private repetir(
    { filialId, compraId }: CompraDoCd,
    produtos: ProdutoCompra[],
    { noCd, itens }: LinhasNoCd,
  ): Observable<ResultadoInclusaoCarrinho> {
    const naLinha = (id: number) => itens.find((item) => item.produto_id === id && !item.brinde)?.quantidade ?? 0;
    this.carrinhoRepetidoService.anotar({
      ...{ compraId, filialId, cdId: noCd },
      linhas: Object.fromEntries(
        produtos.map(({ produto_id: id, quantidade }) => [id, [naLinha(id), naLinha(id) + quantidade]]),
      ),
    });
    return this.incluirProdutosService
      .umaVez(
        {
          nome: `compra ${compraId}`,
          pedido$: this.compraApiService.repetirCompra(filialId, noCd, compraId, true),
          faltam: () => of([]),
        },
        filialId,
        noCd,
        itens,
      )
      .pipe(
        tap(({ carrinho }) => {
          if (carrinho) this.carrinhoFacade.setCarrinho(carrinho);
        }),
      );
  }

  /** Another device may have begun the cart in another store. */
  private ler({ filialId, cdId }: CompraDoCd, vezes?: number): Observable<LinhasNoCd> {
    const noCentro = (noCd: number) =>
      this.relerCarrinhoService.ler(filialId, noCd, vezes).pipe(map(({ itens }) => ({ noCd, itens })));
    return noCentro(cdId).pipe(
      catchError((recusa: ApiError) => {
        const outro = carrinhoEmOutroCd(recusa);
        return outro ? noCentro(outro.centro_distribuicao_id) : throwError(() => recusa);
      }),
    );
  }
}
