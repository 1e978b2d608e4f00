import { inject, Injectable } from '@angular/core';
import { Actions, createEffect, ofType } from '@ngrx/effects';
import { mapResponse } from '@ngrx/operators';
import { type Action, Store } from '@ngrx/store';
import {
  catchError,
  concat,
  distinctUntilChanged,
  EMPTY,
  exhaustMap,
  filter,
  map,
  merge,
  type Observable,
  of,
  switchMap,
  take,
  takeUntil,
  tap,
  throwError,
} from 'rxjs';
import { CarrinhoService } from '@app/core/api/clients/carrinho.service';
import { CentroDistribuicaoService } from '@app/core/api/clients/centro-distribuicao.service';
import { refuseWithout } from '@app/core/api/refuse-without';
import { isIncerta } from '@app/core/api/resposta-incerta';
import { deVolta$ } from '@app/core/device/de-volta';
import { Storage } from '@app/core/environment/tokens';
import { RecusaService } from '@app/core/http/recusa.service';
import { SessaoService } from '@app/core/http/sessao.service';
import { type ApiError } from '@app/core/models/api';
import { type Carrinho } from '@app/core/models/carrinho';
import { type CentroDistribuicao } from '@app/core/models/centro-distribuicao';
import { MessageService } from '@app/core/overlays/message.service';
import { attachLatestOnce } from '@app/state/base/attach-latest-once';
import { mostrarRecusa } from '@app/state/base/mostrar-recusa';
import { CarrinhoItensActions } from '@app/state/cart-checkout/carrinho-itens/carrinho-itens.actions';
import { linhasDepois } from '@app/state/cart-checkout/carrinho-itens/linhas-depois';
import { carrinhoEmOutroCd } from '@app/state/cart-checkout/carrinho/carrinho-em-outro-cd';
import { CarrinhoActions } from '@app/state/cart-checkout/carrinho/carrinho.actions';
import { semCarrinho } from '@app/state/cart-checkout/carrinho/carrinho.reducer';
import { CarrinhoFacade } from '@app/state/cart-checkout/carrinho/carrinho.facade';
import { carrinhoSelectors } from '@app/state/cart-checkout/carrinho/carrinho.selectors';
import { injectComparado } from '@app/state/cart-checkout/carrinho/comparado';
import { ManterCarrinhoService } from '@app/state/cart-checkout/carrinho/manter-carrinho.service';
import { RelerCarrinhoService } from '@app/state/cart-checkout/carrinho/reler-carrinho.service';
import { CdFacade } from '@app/state/cart-checkout/centro-distribuicao/cd.facade';
import { CentroDistribuicaoActions } from '@app/state/cart-checkout/centro-distribuicao/centro-distribuicao.actions';
import { CodigoDaCarteiraService } from '@app/state/cart-checkout/compra-em-processo/codigo-da-carteira.service';
import { CompraEmProcessoActions } from '@app/state/cart-checkout/compra-em-processo/compra-em-processo.actions';
import { compraEmProcessoSelectors } from '@app/state/cart-checkout/compra-em-processo/compra-em-processo.selectors';
import { CompraEmProcessoService } from '@app/state/cart-checkout/compra-em-processo/compra-em-processo.service';
import { ConferirCompraService } from '@app/state/cart-checkout/compra-em-processo/conferir-compra.service';
import { EM_PAGAMENTO } from '@app/state/cart-checkout/compra-em-processo/devolver-compra.service';
import { selecaoCdSelectors } from '@app/state/cart-checkout/selecao-cd/selecao-cd.selectors';
import { ClienteActions } from '@app/state/catalogue-customer/cliente/cliente.actions';
import { LOGINS } from '@app/state/catalogue-customer/cliente/logins';
import { ClienteFacade } from '@app/state/catalogue-customer/cliente/cliente.facade';
import { clienteSelectors } from '@app/state/catalogue-customer/cliente/cliente.selectors';
import { ParametrosFacade } from '@app/state/catalogue-customer/parametros/parametros.facade';
import { SessaoActions } from '@app/state/catalogue-customer/sessao/sessao.actions';

const ESCOLHA_ABERTA = 'escolha-aberta';

@Injectable()
export class CarrinhoEffects {
  private readonly actions$ = inject(Actions);
  private readonly store = inject(Store);
  private readonly carrinhoService = inject(CarrinhoService);
  private readonly carrinhoFacade = inject(CarrinhoFacade);
  private readonly centroDistribuicaoService = inject(CentroDistribuicaoService);
  private readonly relerCarrinhoService = inject(RelerCarrinhoService);
  private readonly manterCarrinhoService = inject(ManterCarrinhoService);
  private readonly codigoDaCarteiraService = inject(CodigoDaCarteiraService);
  private readonly conferirCompraService = inject(ConferirCompraService);
  private readonly compraEmProcessoService = inject(CompraEmProcessoService);
  private readonly cdFacade = inject(CdFacade);
  private readonly clienteFacade = inject(ClienteFacade);
  private readonly parametrosFacade = inject(ParametrosFacade);
  private readonly messageService = inject(MessageService);
  private readonly recusaService = inject(RecusaService);
  private readonly sessaoService = inject(SessaoService);
  private readonly storage = inject(Storage);
  private readonly comparado$ = injectComparado();
  /** Null while the cart was never asked for. */
  private readonly carrinhoAtual$ = this.store.select(carrinhoSelectors.getData());

  private readonly isAdiado$ = this.store.select(carrinhoSelectors.isAdiado());

  /** While somebody is logging in, the cart from before stays: it has yet to be compared with the customer's own. */
  getCarrinho$ = createEffect(() =>
    this.actions$.pipe(
      ofType(CarrinhoActions.getAllCarrinho, CarrinhoActions.removeCarrinhoSuccess, CarrinhoActions.getCarrinho),
      attachLatestOnce(
        this.cdFacade.filialECdSelecionado$,
        this.parametrosFacade.permitirCarrinhoAnonimo$,
        this.clienteFacade.isLogged$,
        this.comparado$.pipe(filter(Boolean)),
      ),
      switchMap(([action, [filial, cd], permitirAnonimo, isLogged]) => {
        if (!isLogged && !permitirAnonimo) return of(CarrinhoActions.resetCarrinho());
        const enviaGa4 = 'enviaGa4' in action ? { enviaGa4: action.enviaGa4 } : {};
        return this.carrinhoService.getCarrinho(filial.id, cd.id, 'calado' in action && action.calado).pipe(
          map(({ data }) => CarrinhoActions.getCarrinhoSuccess({ carrinho: data, ...enviaGa4 })),
          catchError((error: ApiError) => this.irAoCarrinho(error, cd)),
          // Newer than any answer on its way.
          takeUntil(
            this.actions$.pipe(
              ofType(
                CarrinhoActions.setCarrinho,
                CarrinhoActions.removeCarrinho,
                CentroDistribuicaoActions.migrarCdSuccess,
              ),
            ),
          ),
        );
      }),
    ),
  );

  /** One that arrives after a login says nothing about the customer's cart. */
  sessaoNova$ = createEffect(() =>
    this.actions$.pipe(
      ofType(SessaoActions.loadSessaoSuccess),
      attachLatestOnce(this.store.select(clienteSelectors.getData())),
      filter(([, { token }]) => !token),
      map(() => CarrinhoActions.comecarSemCarrinho()),
    ),
  );

  /** While the customer has yet to choose between that cart and the visitor's, only their comparison asks. */
  carrinhoEmOutroCD$ = createEffect(
    () =>
      this.actions$.pipe(
        ofType(CarrinhoActions.getCarrinhoFailure),
        attachLatestOnce(this.store.select(carrinhoSelectors.isComparado())),
        filter(([, comparado]) => comparado),
        map(([{ error }]) => carrinhoEmOutroCd(error)),
        filter((carrinho) => carrinho !== null),
        tap((carrinho) => this.manterCarrinhoService.decidirCarrinhoDeOutroCD(carrinho)),
      ),
    { dispatch: false },
  );

  setCarrinhoOutroCD$ = createEffect(
    () =>
      this.actions$.pipe(
        ofType(CarrinhoActions.setCarrinhoOutroCD),
        tap(({ carrinho }) => this.manterCarrinhoService.decidirCarrinhoDeOutroCD(carrinho, true)),
      ),
    { dispatch: false },
  );

  verificarItensDesativados$ = createEffect(() =>
    merge(
      this.actions$.pipe(
        ofType(CarrinhoActions.getCarrinhoSuccess),
        filter(({ carrinho }) => (carrinho?.quantidade ?? 0) > 0),
      ),
      this.esvaziadoPelaMudanca(),
    ).pipe(
      attachLatestOnce(this.cdFacade.filialECdSelecionado$),
      switchMap(([, [filial, cd]]) =>
        this.carrinhoService.verificaItensDesativados(filial.id, cd.id).pipe(
          mapResponse({
            next: (data) => CarrinhoActions.verificaItensDesativadosSuccess({ message: data?.mensagem || null }),
            error: (error: ApiError) => CarrinhoActions.verificaItensDesativadosFailure({ error }),
          }),
        ),
      ),
    ),
  );

  itensDesativadosRemovidos$ = createEffect(() =>
    this.actions$.pipe(
      ofType(CarrinhoActions.verificaItensDesativadosSuccess),
      map(({ message }) => message),
      filter((message) => message !== null),
      tap((message) => this.manterCarrinhoService.openDialogItensDesativadosRemovidos(message)),
      map(() => CarrinhoActions.getAllCarrinho()),
    ),
  );

  /** An autonomous store is entered without a cart, but for the customer who has one there. */
  getTodasInfosDoCarroAoMigrarCD$ = createEffect(() =>
    this.actions$.pipe(
      ofType(CentroDistribuicaoActions.migrarCdSuccess, CentroDistribuicaoActions.setCdDoCarrinhoSuccess),
      filter(({ cd, type }) => !cd.loja_autonoma || type === CentroDistribuicaoActions.setCdDoCarrinhoSuccess.type),
      map(() => CarrinhoActions.getAllCarrinho()),
    ),
  );

  resetarCarrinhoMigrarCdLojaAutonoma$ = createEffect(() =>
    this.actions$.pipe(
      ofType(CentroDistribuicaoActions.migrarCdSuccess),
      filter(({ cd }) => cd.loja_autonoma),
      map(() => CarrinhoActions.resetCarrinho()),
    ),
  );

  /** Judged by the cart held at that moment: a later session's is none of this logout's business. */
  limparCarrinhoLojaAutonomaAposLogout$ = createEffect(
    () =>
      this.actions$.pipe(
        ofType(ClienteActions.logout),
        attachLatestOnce(this.carrinhoAtual$),
        tap(([, carrinho]) => {
          if (carrinho?.loja_autonoma && carrinho.carrinho_id)
            this.carrinhoFacade.removerCarrinho(carrinho.carrinho_id);
        }),
      ),
    { dispatch: false },
  );

  /** A reload may come before the visitor's cart is compared with the customer's. */
  anotarEscolhaAoEntrar$ = createEffect(
    () =>
      this.actions$.pipe(
        ofType(...LOGINS),
        attachLatestOnce(this.store.select(carrinhoSelectors.getAnonimo())),
        tap(([, anonimo]) => anonimo?.quantidade !== 0 && this.anotarEscolha()),
      ),
    { dispatch: false },
  );

  /** A cart filled before the login is compared with the customer's own. */
  getCarrinhoAposLogin$ = createEffect(() =>
    this.actions$.pipe(
      ofType(ClienteActions.getClienteSuccess),
      attachLatestOnce(this.cdFacade.filialECdSelecionado$, this.comparado$),
      switchMap(([, [filial, cd], comparado]) =>
        comparado ? of(CarrinhoActions.getAllCarrinho()) : this.comparar(filial.id, cd),
      ),
    ),
  );

  /**
   * The store may still know whose cart it is; and a question about two carts that was left without an answer is asked
   * again.
   */
  lerDepoisDeAdiar$ = createEffect(() =>
    this.actions$.pipe(
      ofType(ClienteActions.getClienteFailure, CarrinhoActions.adiarEscolha),
      map(() => CarrinhoActions.getAllCarrinho()),
    ),
  );

  /** What can't be taken out, or bought, may have changed on another device. */
  lerDepoisDeRecusa$ = createEffect(() =>
    this.actions$.pipe(
      ofType(
        CarrinhoActions.removeCarrinhoFailure,
        CarrinhoItensActions.removeItemCarrinhoFailure,
        CompraEmProcessoActions.criarCompraFailure,
      ),
      filter(({ error }) => !isIncerta(error)),
      map(() => CarrinhoActions.getAllCarrinho()),
    ),
  );

  /** The store couldn't tell, or do what it was told to. It is asked again when the customer's cart is read next. */
  lerCarrinhoProprio$ = createEffect(() =>
    this.actions$.pipe(
      ofType(
        CarrinhoActions.situacaoCarrinhoSessaoClienteFailure,
        CarrinhoActions.manterCarrinhoAnonimoFailure,
        CarrinhoActions.manterCarrinhoClienteFailure,
      ),
      switchMap(() => [CarrinhoActions.getCarrinho({ enviaGa4: false }), CarrinhoItensActions.getItensCarrinho()]),
    ),
  );

  /** Which is as soon as there is a chance: until then the screen lacks what was in the cart before the login. */
  lerOutraVez$ = createEffect(() =>
    this.actions$.pipe(
      ofType(CarrinhoActions.situacaoCarrinhoSessaoClienteFailure),
      filter(({ error }) => isIncerta(error)),
      switchMap(() => deVolta$.pipe(take(1))),
      map(() => CarrinhoActions.getAllCarrinho({ calado: true })),
    ),
  );

  /** Not beside a purchase in process: a visitor's cart that takes its place would end it. */
  compararAdiado$ = createEffect(() =>
    this.actions$.pipe(
      ofType(CarrinhoActions.getAllCarrinho),
      attachLatestOnce(this.isAdiado$, this.store.select(compraEmProcessoSelectors.getCompraEmProcesso())),
      filter(([, adiado, compra]) => adiado && !compra),
      attachLatestOnce(this.cdFacade.filialECdSelecionado$),
      exhaustMap(([, [filial, cd]]) => this.comparar(filial.id, cd)),
    ),
  );

  /** A reload is no answer either. Here too a purchase in process comes first. */
  compararDepoisDeReinicio$ = createEffect(() =>
    this.actions$.pipe(
      ofType(CompraEmProcessoActions.getCompraEmProcessoEmpty),
      attachLatestOnce(this.cdFacade.filialECdSelecionado$, this.store.select(carrinhoSelectors.isComparado())),
      filter(
        ([, , comparado]) => comparado && this.storage.getItem(ESCOLHA_ABERTA) === this.sessaoService.getSessaoId(),
      ),
      exhaustMap(([, [filial, cd]]) => this.comparar(filial.id, cd)),
    ),
  );

  situacaoCarrinhoSessaoCliente$ = createEffect(
    () =>
      this.actions$.pipe(
        ofType(CarrinhoActions.situacaoCarrinhoSessaoClienteSuccess),
        tap(({ situacao, isLojaAutonoma }) => {
          const { possui_carrinho_cliente, pedido_em_processo } = situacao;
          const bebidaRemovida = situacao.bebida_alcoolica_menor_idade_removida;
          if (!possui_carrinho_cliente) {
            this.carrinhoFacade.manterCarrinhoAnonimo();
            if (bebidaRemovida) this.manterCarrinhoService.openDialogProdutos18MaisRemovidos();
          } else if (!isLojaAutonoma) this.manterCarrinhoService.openDialogManterCarrinho(bebidaRemovida);
          else if (pedido_em_processo) this.manterCarrinhoService.openDialogManterCompraEmProcesso();
          else this.carrinhoFacade.manterCarrinhoAnonimo();
        }),
      ),
    { dispatch: false },
  );

  manterCarrinhoCliente$ = createEffect(() =>
    this.actions$.pipe(
      ofType(CarrinhoActions.manterCarrinhoCliente),
      attachLatestOnce(this.cdFacade.filialECdSelecionado$),
      exhaustMap(([, [filial]]) =>
        this.carrinhoService.manterCarrinhoCliente(filial.id).pipe(
          mapResponse({
            next: ({ data }) => CarrinhoActions.manterCarrinhoClienteSuccess({ cd: data.cd }),
            error: (error: ApiError) => CarrinhoActions.manterCarrinhoClienteFailure({ error }),
          }),
        ),
      ),
    ),
  );

  removeCarrinhoFailure$ = mostrarRecusa(CarrinhoActions.removeCarrinhoFailure);
  manterCarrinhoAnonimoFailure$ = mostrarRecusa(CarrinhoActions.manterCarrinhoAnonimoFailure);
  manterCarrinhoClienteFailure$ = mostrarRecusa(CarrinhoActions.manterCarrinhoClienteFailure);

  /** Told once, however often the cart is read until the store answers again. */
  verificaItensDesativadosFailure$ = createEffect(
    () =>
      this.actions$.pipe(
        ofType(CarrinhoActions.verificaItensDesativadosSuccess, CarrinhoActions.verificaItensDesativadosFailure),
        distinctUntilChanged((antes, agora) => antes.type === agora.type),
        tap((resposta) => 'error' in resposta && this.recusaService.mostrar(resposta.error)),
      ),
    { dispatch: false },
  );

  /** The kept cart lives in its own centre: that one first, then the cart from there. */
  setCdSelecionadoComCdCarrinhoMantido$ = createEffect(() =>
    this.actions$.pipe(
      ofType(CarrinhoActions.manterCarrinhoClienteSuccess),
      tap(({ cd }) => this.cdFacade.setCentroDistribuicaoSelecionado(cd)),
      map(() => CarrinhoActions.getAllCarrinho()),
    ),
  );

  /** The store ends an open purchase for it. One that a wallet's code may still pay stays, and the choice waits. */
  manterCarrinhoAnonimo$ = createEffect(() =>
    this.actions$.pipe(
      ofType(CarrinhoActions.manterCarrinhoAnonimo),
      attachLatestOnce(this.cdFacade.filialECdSelecionado$, this.store.select(carrinhoSelectors.getAnonimo())),
      exhaustMap(([, [filial, cd], anonimo]) => {
        // What was chosen there may be a purchase by now, which the store would end.
        if (this.sessaoService.endedElsewhere())
          return [CarrinhoActions.getCarrinhoAnonimoSuccess({ carrinho: null }), CarrinhoActions.getAllCarrinho()];
        return this.semCodigoAberto(filial.id).pipe(
          switchMap(() =>
            this.carrinhoService
              .manterCarrinhoSessao(filial.id, cd.id)
              .pipe(
                this.relerCarrinhoService.seIncerta(filial.id, cd.id, ({ itens }) =>
                  itens.length === anonimo?.itens.length && linhasDepois(anonimo.itens, itens)
                    ? { data: { pedido_cancelado: null } }
                    : null,
                ),
              ),
          ),
          mapResponse({
            next: ({ data }) =>
              CarrinhoActions.manterCarrinhoAnonimoSuccess({ pedidoCancelado: data?.pedido_cancelado }),
            error: (error: ApiError) => CarrinhoActions.manterCarrinhoAnonimoFailure({ error }),
          }),
        );
      }),
    ),
  );

  exibeCompraCancelada$ = createEffect(() =>
    this.actions$.pipe(
      ofType(CarrinhoActions.manterCarrinhoAnonimoSuccess),
      tap(({ pedidoCancelado }) => {
        if (!pedidoCancelado) return;
        const texto = `A compra em processo Nº ${pedidoCancelado} foi cancelada.
            Você pode realizá-la novamente acessando o histórico de compras.`;
        this.messageService.openSuccessMessage(texto, 1.5);
      }),
      map(() => CarrinhoActions.getAllCarrinho()),
    ),
  );

  /**
   * Where the customer has a cart in another store, and nothing here, that one is theirs: it is selected, and the cart is
   * read there. Nobody leaves an autonomous store for it, nor comes back to one, without being asked.
   */
  private irAoCarrinho(error: ApiError, atual: CentroDistribuicao): Observable<Action> {
    const falhou = CarrinhoActions.getCarrinhoFailure({ error });
    const outro = carrinhoEmOutroCd(error);
    const isAutonoma = atual.loja_autonoma || outro?.loja_autonoma;
    if (!outro || isAutonoma || outro.centro_distribuicao_id === atual.id) return of(falhou);
    return this.centroDistribuicaoService.getCentroDistribuicaoById(outro.centro_distribuicao_id, true).pipe(
      attachLatestOnce(this.store.select(selecaoCdSelectors.isLivre)),
      map(([{ data: cd }, isLivre]) => (isLivre ? CentroDistribuicaoActions.setCdDoCarrinhoSuccess({ cd }) : falhou)),
      // Without a sure answer nothing is to be asked yet: the cart is read again.
      catchError((falha: ApiError) =>
        of(isIncerta(falha) ? CarrinhoActions.getCarrinhoFailure({ error: falha }) : falhou),
      ),
    );
  }

  /** The new store may have nothing of what was in the cart. */
  private esvaziadoPelaMudanca(): Observable<unknown> {
    return this.actions$.pipe(
      ofType(CentroDistribuicaoActions.migrarCdSuccess),
      attachLatestOnce(this.carrinhoAtual$),
      filter(([{ cd }, carrinho]) => !cd.loja_autonoma && Boolean(carrinho?.quantidade)),
      switchMap(() => this.actions$.pipe(ofType(CarrinhoActions.getCarrinhoSuccess), take(1))),
      filter(({ carrinho }) => !carrinho?.quantidade),
    );
  }

  /** A purchase that is found paid doesn't stand in the way. */
  private semCodigoAberto(filialId: number): Observable<unknown> {
    return this.conferirCompraService.aberta(filialId, false).pipe(
      switchMap((compra) => (compra ? this.codigoDaCarteiraService.antesDeEncerrar(filialId, compra.id) : of(null))),
      switchMap((desfecho) => {
        if (!desfecho?.codigoAberto) return of(null);
        this.compraEmProcessoService.askFinalizarCompraEmProcesso();
        return throwError((): ApiError => ({ ...EM_PAGAMENTO, jaAvisada: true }));
      }),
    );
  }

  private comparar(filialId: number, cd: CentroDistribuicao): Observable<Action> {
    this.anotarEscolha();
    const situacao$ = this.carrinhoService.situacaoCarrinhoSessaoCliente(filialId, cd.id).pipe(
      refuseWithout(({ data }) => data),
      map(({ data: situacao }) =>
        CarrinhoActions.situacaoCarrinhoSessaoClienteSuccess({ situacao, isLojaAutonoma: cd.loja_autonoma }),
      ),
    );
    return this.anonimo(filialId, cd.id).pipe(
      switchMap((carrinho): Observable<Action> => {
        if (!carrinho?.quantidade) this.storage.removeItem(ESCOLHA_ABERTA);
        return concat(
          of(CarrinhoActions.getCarrinhoAnonimoSuccess({ carrinho })),
          carrinho?.quantidade ? situacao$ : EMPTY,
        );
      }),
      catchError((error: ApiError) => of(CarrinhoActions.situacaoCarrinhoSessaoClienteFailure({ error }))),
    );
  }

  /** Two carts may have to be chosen between: noted by the visitor's session, which ends with the choice. */
  private anotarEscolha(): void {
    this.storage.setItem(ESCOLHA_ABERTA, this.sessaoService.getSessaoId());
  }

  /** The visitor's cart. Where the login came before it could be read, the store is asked whether there is one. */
  private anonimo(filialId: number, cdId: number): Observable<Carrinho | null> {
    return this.store.select(carrinhoSelectors.getAnonimo()).pipe(
      take(1),
      switchMap((conhecido) =>
        conhecido
          ? of(conhecido)
          : this.carrinhoService.getCarrinhoAnonimo(filialId, cdId).pipe(
              map(({ data }) => data),
              // In another store it is one all the same.
              catchError((error: ApiError) => {
                const outro = carrinhoEmOutroCd(error);
                if (!outro) return throwError(() => error);
                const { carrinho_id, itens } = outro;
                return of({ ...semCarrinho, carrinho_id, quantidade: itens.length, itens });
              }),
            ),
      ),
    );
  }
}
