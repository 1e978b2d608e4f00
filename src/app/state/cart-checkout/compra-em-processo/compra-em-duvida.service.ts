import { inject, Injectable } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { Router } from '@angular/router';
import { Actions, ofType } from '@ngrx/effects';
import { type Action, Store } from '@ngrx/store';
import {
  catchError,
  combineLatest,
  defer,
  filter,
  map,
  merge,
  type Observable,
  of,
  shareReplay,
  startWith,
  switchMap,
  throwIfEmpty,
  withLatestFrom,
} from 'rxjs';
import { isIncerta } from '@app/core/api/resposta-incerta';
import { answeredLate$ } from '@app/core/http/writes-go-on.interceptor';
import { type CompraEmProcesso } from '@app/core/models/compra-em-processo';
import { OverlaysService } from '@app/core/overlays/overlays.service';
import { CarrinhoActions } from '@app/state/cart-checkout/carrinho/carrinho.actions';
import { RelerCarrinhoService } from '@app/state/cart-checkout/carrinho/reler-carrinho.service';
import { CompraEmProcessoActions } from '@app/state/cart-checkout/compra-em-processo/compra-em-processo.actions';
import { compraEmProcessoSelectors } from '@app/state/cart-checkout/compra-em-processo/compra-em-processo.selectors';
import { CompraEmProcessoService } from '@app/state/cart-checkout/compra-em-processo/compra-em-processo.service';
import { DevolverCompraService } from '@app/state/cart-checkout/compra-em-processo/devolver-compra.service';
import { EnderecoFacade } from '@app/state/cart-checkout/endereco/endereco.facade';
import { TipoEntregaFacade } from '@app/state/cart-checkout/tipo-entregas/tipo-entrega.facade';
import { endedLogins } from '@app/state/ended-logins';

/** The customer was told that a purchase has failed, and the store may have made it: what becomes of it once it is found. */
@Injectable({ providedIn: 'root' })
export class CompraEmDuvidaService {
  private readonly actions$ = inject(Actions);
  private readonly router = inject(Router);
  private readonly compraEmProcessoService = inject(CompraEmProcessoService);
  private readonly devolverCompraService = inject(DevolverCompraService);
  private readonly overlaysService = inject(OverlaysService);
  private readonly relerCarrinhoService = inject(RelerCarrinhoService);
  private readonly tipoEntregaFacade = inject(TipoEntregaFacade);
  private readonly criando = inject(Store).selectSignal(compraEmProcessoSelectors.isCriando());

  /** Address, type and slot that the customer wants. */
  private readonly escolha = toSignal(
    combineLatest([
      inject(EnderecoFacade).enderecoEntrega$.pipe(map((endereco) => endereco?.id)),
      this.tipoEntregaFacade.tipoEntregaIdSelecionado$,
      this.tipoEntregaFacade.horarioSelecionado$.pipe(map((horario) => horario?.key)),
    ]),
  );

  /** The page where the customer was told of the failure; null once the purchase was found. */
  private readonly paginaDaFalha$ = merge(
    this.actions$.pipe(
      ofType(CompraEmProcessoActions.criarCompraFailure),
      filter(({ error }) => isIncerta(error)),
      map(() => this.router.url),
    ),
    this.actions$.pipe(
      ofType(CompraEmProcessoActions.criarCompraSuccess, CompraEmProcessoActions.getCompraEmProcessoSuccess),
      map(() => null),
    ),
    endedLogins().pipe(map(() => null)),
  ).pipe(startWith(null), shareReplay(1));

  /**
   * The same while the purchase may still turn up: a reading that finds none ends that, and only the request's own late
   * answer begins it again.
   */
  private readonly emDuvida = toSignal(
    merge(
      this.paginaDaFalha$,
      this.actions$.pipe(
        ofType(CompraEmProcessoActions.getCompraEmProcessoEmpty),
        map(() => null),
      ),
      answeredLate$.pipe(
        filter((url) => url.endsWith('/compras/add')),
        withLatestFrom(this.paginaDaFalha$),
        map(([, pagina]) => pagina),
      ),
    ),
    { requireSync: true },
  );

  /** Made by the try that seemed to fail, with another delivery than is chosen now. */
  isOutra(compra: CompraEmProcesso): boolean {
    return this.emDuvida() !== null && !this.isDaEscolha(compra);
  }

  /**
   * One in doubt, with the delivery that is chosen now, opens the payment if the customer is still on that page; else it is
   * asked about. With another delivery it becomes the cart again.
   */
  seguir(lida: ReturnType<typeof CompraEmProcessoActions.getCompraEmProcessoSuccess>): Observable<Action> {
    const pagina = this.emDuvida();
    if (pagina === null) return of(lida);
    const { compra } = lida;
    const seguir$ = defer(() => {
      if (this.criando() || this.router.url.startsWith('/pagamento')) return of(lida);
      this.overlaysService.clearIfAllowed();
      const isAli = this.router.url === pagina && !this.router.currentNavigation();
      if (isAli && this.isDaEscolha(compra)) return of(CompraEmProcessoActions.criarCompraSuccess({ compra }));
      this.compraEmProcessoService.askFinalizarCompraEmProcesso();
      return of(lida);
    });
    return this.isDaEscolha(compra) ? seguir$ : this.desfazer(compra, seguir$);
  }

  /** It becomes the cart again. Not where there is a new one by now, which would take its place. */
  desfazer(
    { filial_id, centro_distribuicao_id, id }: CompraEmProcesso,
    senao$: Observable<Action>,
  ): Observable<Action> {
    return this.relerCarrinhoService.ler(filial_id, centro_distribuicao_id).pipe(
      filter(({ carrinho }) => !carrinho?.quantidade),
      throwIfEmpty(),
      switchMap(() => this.devolverCompraService.devolver(filial_id, id)),
      switchMap(() => [CompraEmProcessoActions.getCompraEmProcessoEmpty(), CarrinhoActions.getAllCarrinho()]),
      catchError(() => senao$),
    );
  }

  /** For a pick-up the address doesn't count. */
  private isDaEscolha({ endereco, loja_autonoma, tipo_entrega }: CompraEmProcesso): boolean {
    const [enderecoId, tipoEntregaId, horario] = this.escolha() ?? [];
    const { id, retirada, horario_selecionado } = tipo_entrega;
    return (
      loja_autonoma ||
      ((retirada || enderecoId === endereco.id) && tipoEntregaId === id && horario === horario_selecionado?.key)
    );
  }
}
