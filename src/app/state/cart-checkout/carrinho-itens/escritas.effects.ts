import { inject, Injectable } from '@angular/core';
import { Router } from '@angular/router';
import { Actions, createEffect, ofType } from '@ngrx/effects';
import { mapResponse } from '@ngrx/operators';
import { type Action, Store } from '@ngrx/store';
import {
  catchError,
  combineLatest,
  concat,
  concatAll,
  defer,
  filter,
  map,
  mergeMap,
  type Observable,
  of,
  switchMap,
  take,
  takeWhile,
  tap,
  throwError,
  throwIfEmpty,
} from 'rxjs';
import { AnalyticsFacade } from '@app/core/analytics/analytics.facade';
import { CarrinhoService } from '@app/core/api/clients/carrinho.service';
import { insistir } from '@app/core/api/insistir';
import { isIncerta } from '@app/core/api/resposta-incerta';
import { type ApiError } from '@app/core/models/api';
import { type CentroDistribuicao } from '@app/core/models/centro-distribuicao';
import { type CompraEmProcesso } from '@app/core/models/compra-em-processo';
import { type AtualizacaoVariosItens, type ItemCarrinho } from '@app/core/models/item-carrinho';
import { MessageService } from '@app/core/overlays/message.service';
import { attachLatestOnce } from '@app/state/base/attach-latest-once';
import { CarrinhoItensActions } from '@app/state/cart-checkout/carrinho-itens/carrinho-itens.actions';
import { CarrinhoItensFacade } from '@app/state/cart-checkout/carrinho-itens/carrinho-itens.facade';
import {
  carrinhoItensSelectors,
  type LinhaPedida,
} from '@app/state/cart-checkout/carrinho-itens/carrinho-itens.selectors';
import { ImagensDosItensService } from '@app/state/cart-checkout/carrinho-itens/imagens-dos-itens.service';
import { linhasDepois } from '@app/state/cart-checkout/carrinho-itens/linhas-depois';
import { CarrinhoActions } from '@app/state/cart-checkout/carrinho/carrinho.actions';
import { RelerCarrinhoService } from '@app/state/cart-checkout/carrinho/reler-carrinho.service';
import { CdFacade } from '@app/state/cart-checkout/centro-distribuicao/cd.facade';
import { CentroDistribuicaoActions } from '@app/state/cart-checkout/centro-distribuicao/centro-distribuicao.actions';
import { CompraEmProcessoActions } from '@app/state/cart-checkout/compra-em-processo/compra-em-processo.actions';
import { compraEmProcessoSelectors } from '@app/state/cart-checkout/compra-em-processo/compra-em-processo.selectors';
import { ConferirCompraService } from '@app/state/cart-checkout/compra-em-processo/conferir-compra.service';
import { DevolverCompraService } from '@app/state/cart-checkout/compra-em-processo/devolver-compra.service';
import { selecaoCdSelectors } from '@app/state/cart-checkout/selecao-cd/selecao-cd.selectors';
import { BucketsFacade } from '@app/state/catalogue-customer/buckets/buckets.facade';
import { ClienteFacade } from '@app/state/catalogue-customer/cliente/cliente.facade';
import { FilialFacade } from '@app/state/catalogue-customer/filial/filial.facade';
import { ParametrosFacade } from '@app/state/catalogue-customer/parametros/parametros.facade';
import { SessaoFacade } from '@app/state/catalogue-customer/sessao/sessao.facade';

type SetItem = ReturnType<typeof CarrinhoItensActions.setItemCarrinho>;
type SetLista = ReturnType<typeof CarrinhoItensActions.setListaItensCarrinho>;
type MigrarCd = ReturnType<typeof CentroDistribuicaoActions.migrarCd>;
type Escrita =
  | SetItem
  | SetLista
  | ReturnType<typeof CarrinhoItensActions.pedirVez>
  | MigrarCd
  | ReturnType<typeof CarrinhoItensActions.removeItemCarrinho>
  | ReturnType<typeof CarrinhoActions.removeCarrinho>;

/** What the choice of a centre holds back, and sends again later. */
const PELA_ESCOLHA: string[] = [
  CarrinhoItensActions.setItemCarrinho.type,
  CarrinhoItensActions.setListaItensCarrinho.type,
];

/** The customer has left: nobody is told. */
const DESISTIU: ApiError = { status: 400, jaAvisada: true, error: null };

/** A reply without what was to be added is a refusal, whatever its status. */
const comAlgum = (pedidos: AtualizacaoVariosItens[], itens: ItemCarrinho[]): Observable<ItemCarrinho[]> =>
  itens.some(({ mercadoria_id }) => pedidos.some((pedido) => pedido.mercadoria_id === mercadoria_id))
    ? of(itens)
    : throwError((): ApiError => ({ status: 200, error: { error: 'Não foi possível adicionar ao carrinho.' } }));

/**
 * Everything that changes the cart at the store, one after another: quantities are absolute, a cart that is emptied
 * takes the changes before it along and not those behind, and one that moves to another centre does so between two.
 * Where the answer isn't sure, what became of a change is read before the next one goes out.
 */
@Injectable()
export class EscritasEffects {
  private readonly actions$ = inject(Actions);
  private readonly store = inject(Store);
  private readonly router = inject(Router);
  private readonly carrinhoService = inject(CarrinhoService);
  private readonly relerCarrinhoService = inject(RelerCarrinhoService);
  private readonly conferirCompraService = inject(ConferirCompraService);
  private readonly devolverCompraService = inject(DevolverCompraService);
  private readonly compraEmProcesso$ = this.store.select(compraEmProcessoSelectors.getCompraEmProcesso());
  private readonly cdFacade = inject(CdFacade);
  private readonly filialFacade = inject(FilialFacade);
  private readonly clienteFacade = inject(ClienteFacade);
  private readonly parametrosFacade = inject(ParametrosFacade);
  private readonly sessaoFacade = inject(SessaoFacade);
  private readonly bucketsFacade = inject(BucketsFacade);
  private readonly imagens = inject(ImagensDosItensService);
  private readonly analyticsFacade = inject(AnalyticsFacade);
  private readonly messageService = inject(MessageService);
  private readonly esvaziando = inject(CarrinhoItensFacade).esvaziando;

  /** Only the gate and the page count as they were at the press; centre and login are those of the moment of sending. */
  escritas$ = createEffect(() =>
    this.actions$.pipe(
      ofType(
        CarrinhoItensActions.setItemCarrinho,
        CarrinhoItensActions.setListaItensCarrinho,
        CarrinhoItensActions.removeItemCarrinho,
        CarrinhoItensActions.pedirVez,
        CarrinhoActions.removeCarrinho,
        CentroDistribuicaoActions.migrarCd,
      ),
      mergeMap((escrita) =>
        of(escrita).pipe(
          attachLatestOnce(
            this.store.select(selecaoCdSelectors.permitirAtualizarItemCarrinho),
            this.store.select(carrinhoItensSelectors.getLinhaPedida('itemId' in escrita ? escrita.itemId : 0)),
          ),
        ),
      ),
      filter(([{ type }, liberado]) => Boolean(liberado) || !PELA_ESCOLHA.includes(type)),
      // Not `concatMap`: a move notes the page at the press.
      map(([escrita, , linha]) => this.enviar(escrita, linha)),
      concatAll(),
    ),
  );

  /** What the store hasn't got yet would be lost with the page: the browser asks whoever reloads or leaves it. */
  perguntarNaSaida$ = createEffect(
    () =>
      combineLatest([
        this.store.select(carrinhoItensSelectors.isTudoRespondido()),
        this.store.select(selecaoCdSelectors.estado),
        this.store.select(compraEmProcessoSelectors.isDevolvendo()),
      ]).pipe(
        tap(([tudoRespondido, { decidindo, mudando }, devolvendo]) => {
          const pronto = tudoRespondido && !decidindo && !mudando && !devolvendo;
          window.onbeforeunload = pronto ? null : (saida) => saida.preventDefault();
        }),
      ),
    { dispatch: false },
  );

  private enviar(escrita: Escrita, linha: LinhaPedida): Observable<Action> {
    switch (escrita.type) {
      case CarrinhoItensActions.setItemCarrinho.type:
        return this.atualizarSePuder(escrita);
      case CarrinhoItensActions.setListaItensCarrinho.type:
        return this.atualizarVarios(escrita);
      case CarrinhoItensActions.removeItemCarrinho.type:
        return this.removerItem(linha);
      case CarrinhoItensActions.pedirVez.type:
        return this.esperarInclusao(escrita.inclusao);
      case CarrinhoActions.removeCarrinho.type:
        return this.removerCarrinho(escrita.carrinhoId);
      case CentroDistribuicaoActions.migrarCd.type:
        return this.migrar(escrita);
    }
  }

  private atualizarSePuder(escrita: SetItem): Observable<Action> {
    return combineLatest([this.clienteFacade.isLogged$, this.parametrosFacade.permitirCarrinhoAnonimo$]).pipe(
      take(1),
      switchMap(([isLogged, permitirAnonimo]) =>
        isLogged || permitirAnonimo
          ? this.sessaoFacade.pronta$.pipe(switchMap(() => this.atualizar(escrita)))
          : of(CarrinhoItensActions.usuarioNaoAutorizado({ mudancas: [escrita] })),
      ),
    );
  }

  private atualizar({ payload, exibirMensagemAdicionado }: SetItem): Observable<Action> {
    return this.naLoja((filialId, cdId, bucket) =>
      this.carrinhoService.setItemCarrinho(filialId, cdId, payload).pipe(
        // First of all: a reply without lines fails here, before it counts as a success.
        map((itens) => this.imagens.completar(itens, bucket)),
        switchMap((itens) => (exibirMensagemAdicionado ? comAlgum([payload], itens) : of(itens))),
        this.relerCarrinhoService.seIncerta(filialId, cdId, ({ itens }) => linhasDepois([payload], itens)),
        tap((itens) => {
          if (exibirMensagemAdicionado) this.avisar('Item adicionado ao carrinho!');
          else this.analyticsFacade.removerDoCarrinho(itens);
        }),
        mapResponse({
          next: (itens) => CarrinhoItensActions.setItemCarrinhoSuccess({ itens, payload }),
          error: (error: ApiError) => CarrinhoItensActions.setItemCarrinhoFailure({ error, payload }),
        }),
      ),
    );
  }

  private atualizarVarios({ payload, buscaCarrinhoAposConclusao = false }: SetLista): Observable<Action> {
    return this.naLoja((filialId, cdId, bucket) =>
      this.carrinhoService.setListaItensCarrinho(filialId, cdId, payload).pipe(
        map(({ carrinho, itemAtualizado }) => ({ carrinho, itens: this.imagens.completar(itemAtualizado, bucket) })),
        switchMap((resposta) => comAlgum(payload, resposta.itens).pipe(map(() => resposta))),
        // The customer waits for it, and the next press asks for the same quantities.
        this.relerCarrinhoService.seIncerta(
          filialId,
          cdId,
          ({ carrinho, itens }) => {
            const mudadas = linhasDepois(payload, itens);
            return carrinho && mudadas && { carrinho, itens: mudadas };
          },
          3,
        ),
        tap(() => this.avisar('Itens adicionados ao carrinho!')),
        mapResponse({
          next: (resposta) =>
            CarrinhoItensActions.setListaItensCarrinhoSuccess({
              ...resposta,
              payload,
              buscaCarrinhoAposConclusao,
            }),
          error: (error: ApiError) => CarrinhoItensActions.setListaItensCarrinhoFailure({ error, payload }),
        }),
      ),
    );
  }

  /** Emptied meanwhile, the cart loses it again. */
  private avisar(texto: string): void {
    if (!this.esvaziando()) this.messageService.openSuccessMessage(texto, 1.5);
  }

  private removerItem(linha: LinhaPedida): Observable<Action> {
    const { itemId } = linha;
    return this.naLoja((filialId, cdId, bucket) =>
      this.store.select(carrinhoItensSelectors.getLinhaAtual(linha)).pipe(
        take(1),
        switchMap((linhaId) =>
          linhaId === undefined
            ? of(CarrinhoItensActions.removeItemCarrinhoSuccess({ itemId, itens: [] }))
            : this.carrinhoService.removeItemCarrinho(filialId, cdId, linhaId).pipe(
                map(({ data }) => this.imagens.completar(data.itens_atualizados, bucket)),
                this.relerCarrinhoService.seIncerta(filialId, cdId, ({ itens }) =>
                  itens.some(({ item_id }) => item_id === linhaId) ? null : [],
                ),
                mapResponse({
                  next: (itens) => CarrinhoItensActions.removeItemCarrinhoSuccess({ itemId, linhaId, itens }),
                  error: (error: ApiError) => CarrinhoItensActions.removeItemCarrinhoFailure({ error, itemId }),
                }),
              ),
        ),
      ),
    );
  }

  /** Whoever has asked for the turn sends the request; nothing else goes out until that is answered. */
  private esperarInclusao(inclusao: string): Observable<Action> {
    return this.store.select(carrinhoItensSelectors.isIncluindo(inclusao)).pipe(
      takeWhile(Boolean),
      map(() => CarrinhoItensActions.darVez({ inclusao })),
    );
  }

  private removerCarrinho(carrinhoId: number): Observable<Action> {
    return this.naLoja((filialId, cdId) =>
      this.carrinhoService.removeCarrinho(carrinhoId).pipe(
        this.relerCarrinhoService.seIncerta(filialId, cdId, ({ carrinho }) =>
          carrinho?.carrinho_id === carrinhoId ? null : { data: null },
        ),
        mapResponse({
          next: () => CarrinhoActions.removeCarrinhoSuccess(),
          error: (error: ApiError) => CarrinhoActions.removeCarrinhoFailure({ error }),
        }),
      ),
    );
  }

  /**
   * An open purchase gives its products back first: then the store moves the cart with them, or says why it can't. Only the
   * way into an autonomous store leaves that to this; any other choice has done it before, but for one that turns up since.
   */
  private migrar({ cdAtualId, novoCd }: MigrarCd): Observable<Action> {
    const falhou = (error: ApiError) => CentroDistribuicaoActions.migrarCdFailure({ cd: novoCd, error });
    const pagina = this.router.lastSuccessfulNavigation();
    /** An autonomous store is entered on the spot: whoever has left the page before wants that no more. */
    const aindaQuer$ = defer(() => {
      const agora = this.router.currentNavigation() ?? this.router.lastSuccessfulNavigation();
      return novoCd.loja_autonoma && agora !== pagina ? throwError(() => DESISTIU) : of(null);
    });
    return this.filialFacade.filial$.pipe(
      take(1),
      switchMap((filial) => this.compraDaMudanca(filial.id, novoCd).pipe(map((compra) => [filial, compra] as const))),
      switchMap(([filial, compra]) => {
        const migrar$ = aindaQuer$.pipe(
          switchMap(() => this.carrinhoService.verificaAlteracaoCdCarrinho(filial.id, cdAtualId, novoCd.id)),
          catchError((error: ApiError) => this.conferirMigracao(filial.id, novoCd, error)),
          mapResponse({
            next: () => CentroDistribuicaoActions.migrarCdSuccess({ cd: novoCd }),
            error: falhou,
          }),
        );
        if (!compra) return migrar$;
        return this.devolverCompraService.devolver(compra.filial_id, compra.id, aindaQuer$).pipe(
          switchMap(() =>
            concat(
              of(CompraEmProcessoActions.getCompraEmProcessoEmpty()),
              migrar$,
              of(CarrinhoActions.getAllCarrinho()),
            ),
          ),
          catchError((error: ApiError) =>
            error === DESISTIU
              ? throwError(() => error)
              : of(
                  CompraEmProcessoActions.continuarComprandoFailure({ error }),
                  falhou(error),
                  // It may have been paid on another device.
                  CompraEmProcessoActions.getCompraEmProcesso(true),
                ),
          ),
        );
      }),
      catchError((error: ApiError) => of(falhou(error))),
    );
  }

  /** The customer has agreed to give up whatever purchase is open, before an autonomous store: also another device's. */
  private compraDaMudanca(
    filialId: number,
    { loja_autonoma }: CentroDistribuicao,
  ): Observable<CompraEmProcesso | null> {
    return combineLatest([this.compraEmProcesso$, this.clienteFacade.isLogged$]).pipe(
      take(1),
      switchMap(([compra, isLogged]) =>
        compra || !loja_autonoma || !isLogged ? of(compra) : this.conferirCompraService.aberta(filialId, false),
      ),
    );
  }

  /**
   * Only the centre that has the cart lets it be read. An empty one is as good as not moved, but for an autonomous store:
   * that is entered without any.
   */
  private conferirMigracao(filialId: number, novoCd: CentroDistribuicao, error: ApiError): Observable<unknown> {
    if (!isIncerta(error)) return throwError(() => error);
    return this.carrinhoService.getCarrinho(filialId, novoCd.id, true).pipe(
      insistir(),
      filter(({ data }) => novoCd.loja_autonoma || Boolean(data?.quantidade)),
      throwIfEmpty(),
      catchError(() => throwError(() => error)),
    );
  }

  private naLoja(
    enviar: (filialId: number, cdId: number, bucket: string | undefined) => Observable<Action>,
  ): Observable<Action> {
    return combineLatest([this.cdFacade.filialECdSelecionado$, this.bucketsFacade.bucketProduto$]).pipe(
      take(1),
      switchMap(([[filial, cd], bucket]) => enviar(filial.id, cd.id, bucket)),
    );
  }
}
