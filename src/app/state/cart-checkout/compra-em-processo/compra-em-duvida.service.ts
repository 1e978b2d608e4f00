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
import { type Endereco } from '@app/core/models/endereco';
import { DialogService } from '@app/core/overlays/dialog.service';
import { CarrinhoActions } from '@app/state/cart-checkout/carrinho/carrinho.actions';
import { RelerCarrinhoService } from '@app/state/cart-checkout/carrinho/reler-carrinho.service';
import { CdFacade } from '@app/state/cart-checkout/centro-distribuicao/cd.facade';
import { CentroDistribuicaoActions } from '@app/state/cart-checkout/centro-distribuicao/centro-distribuicao.actions';
import { CompraEmProcessoActions } from '@app/state/cart-checkout/compra-em-processo/compra-em-processo.actions';
import { compraEmProcessoSelectors } from '@app/state/cart-checkout/compra-em-processo/compra-em-processo.selectors';
import { CompraEmProcessoService } from '@app/state/cart-checkout/compra-em-processo/compra-em-processo.service';
import { DevolverCompraService } from '@app/state/cart-checkout/compra-em-processo/devolver-compra.service';
import { NAO_EFETUADA } from '@app/state/cart-checkout/compra-em-processo/recusa-da-compra.effects';
import { EnderecoFacade } from '@app/state/cart-checkout/endereco/endereco.facade';
import { TipoEntregaFacade } from '@app/state/cart-checkout/tipo-entregas/tipo-entrega.facade';
import { endedLogins } from '@app/state/ended-logins';

/** The customer was told that a purchase has failed, and the store may have made it: what becomes of it once it is found. */
@Injectable({ providedIn: 'root' })
export class CompraEmDuvidaService {
  private readonly actions$ = inject(Actions);
  private readonly router = inject(Router);
  private readonly compraEmProcessoService = inject(CompraEmProcessoService);
  private readonly dialogService = inject(DialogService);
  private readonly devolverCompraService = inject(DevolverCompraService);
  private readonly relerCarrinhoService = inject(RelerCarrinhoService);
  private readonly tipoEntregaFacade = inject(TipoEntregaFacade);
  private readonly criando = inject(Store).selectSignal(compraEmProcessoSelectors.isCriando());

  private readonly cd = toSignal(inject(CdFacade).cd$);

  /** The delivery that the customer wants. */
  private readonly escolha = toSignal(
    combineLatest({
      endereco: inject(EnderecoFacade).enderecoEntrega$,
      tipoEntregaId: this.tipoEntregaFacade.tipoEntregaIdSelecionado$,
      horario: this.tipoEntregaFacade.horarioSelecionado$,
    }),
  );

  /** Whether the customer was told of a failure, and no purchase was found since. */
  private readonly contada$ = merge(
    this.actions$.pipe(
      ofType(CompraEmProcessoActions.criarCompraFailure),
      filter(({ error }) => isIncerta(error)),
      map(() => true),
    ),
    this.actions$.pipe(
      ofType(CompraEmProcessoActions.criarCompraSuccess, CompraEmProcessoActions.getCompraEmProcessoSuccess),
      map(() => false),
    ),
    endedLogins().pipe(map(() => false)),
  ).pipe(startWith(false), shareReplay(1));

  /**
   * The same while the purchase may still turn up: a reading that finds none ends that, and only the request's own late
   * answer begins it again.
   */
  private readonly emDuvida = toSignal(
    merge(
      this.contada$,
      this.actions$.pipe(
        ofType(CompraEmProcessoActions.getCompraEmProcessoEmpty),
        map(() => false),
      ),
      answeredLate$.pipe(
        filter((url) => url.endsWith('/compras/add')),
        withLatestFrom(this.contada$),
        map(([, contada]) => contada),
      ),
    ),
    { requireSync: true },
  );

  /** Made by the try that seemed to fail, with another delivery than is chosen now. */
  isOutra(compra: CompraEmProcesso): boolean {
    return this.emDuvida() && !this.isDaEscolha(compra);
  }

  /**
   * One in doubt opens its payment while the customer still reads of the failure. Later it is asked about, for they may be
   * choosing something else; and once they have, it becomes the cart again.
   */
  seguir(lida: ReturnType<typeof CompraEmProcessoActions.getCompraEmProcessoSuccess>): Observable<Action> {
    if (!this.emDuvida()) return of(lida);
    const { compra } = lida;
    const seguir$ = defer(() => {
      if (this.criando() || this.router.url.startsWith('/pagamento')) return of(lida);
      if (this.dialogService.isOpened(NAO_EFETUADA)) {
        this.dialogService.clearAllOfPage();
        return of(CompraEmProcessoActions.criarCompraSuccess({ compra }));
      }
      this.compraEmProcessoService.askFinalizarCompraEmProcesso();
      return of(lida);
    });
    return this.isDaEscolha(compra) ? seguir$ : this.desfazer(compra, seguir$);
  }

  /**
   * It becomes the cart again, in the store that is chosen by now. Not where there is a new cart, which would take its
   * place.
   */
  desfazer(
    { filial_id, centro_distribuicao_id, id }: CompraEmProcesso,
    senao$: Observable<Action>,
  ): Observable<Action> {
    const cd = this.cd();
    return this.relerCarrinhoService.ler(filial_id, centro_distribuicao_id).pipe(
      filter(({ carrinho }) => !carrinho?.quantidade),
      throwIfEmpty(),
      switchMap(() => this.devolverCompraService.devolver(filial_id, id)),
      switchMap(() => [
        CompraEmProcessoActions.getCompraEmProcessoEmpty(),
        cd && cd.id !== centro_distribuicao_id
          ? CentroDistribuicaoActions.migrarCd({ cdAtualId: centro_distribuicao_id, novoCd: cd })
          : CarrinhoActions.getAllCarrinho(),
      ]),
      catchError(() => senao$),
    );
  }

  /** For a pick-up the address doesn't count. */
  private isDaEscolha({ centro_distribuicao_id, endereco, loja_autonoma, tipo_entrega }: CompraEmProcesso): boolean {
    const escolha = this.escolha();
    const { id, retirada, horario_selecionado } = tipo_entrega;
    return (
      loja_autonoma ||
      (this.cd()?.id === centro_distribuicao_id &&
        escolha?.tipoEntregaId === id &&
        escolha.horario?.key === horario_selecionado?.key &&
        (retirada || isMesmoLugar(escolha.endereco, endereco)))
    );
  }
}

/** A saved address may have been corrected since. */
const isMesmoLugar = (um: Endereco | null | undefined, outro: Endereco): boolean =>
  (['id', 'logradouro', 'numero', 'complemento'] as const).every(
    (campo) => (um?.[campo] ?? '') === (outro[campo] ?? ''),
  );
