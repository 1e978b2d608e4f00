import { inject, Injectable } from '@angular/core';
import { Actions, createEffect, ofType } from '@ngrx/effects';
import { Store } from '@ngrx/store';
import { combineLatest, debounceTime, defer, EMPTY, filter, map, of, switchMap, tap } from 'rxjs';
import { Storage } from '@app/core/environment/tokens';
import { ClienteTokenService } from '@app/core/http/cliente-token.service';
import { type Endereco } from '@app/core/models/endereco';
import { MessageService } from '@app/core/overlays/message.service';
import { attachLatestOnce } from '@app/state/base/attach-latest-once';
import { CarrinhoActions } from '@app/state/cart-checkout/carrinho/carrinho.actions';
import { carrinhoSelectors } from '@app/state/cart-checkout/carrinho/carrinho.selectors';
import { CdFacade } from '@app/state/cart-checkout/centro-distribuicao/cd.facade';
import { CepFacade } from '@app/state/cart-checkout/cep/cep.facade';
import { CompraEmProcessoProviderFacade } from '@app/state/cart-checkout/compra-em-processo/compra-em-processo-provider.facade';
import { CompraEmProcessoFacade } from '@app/state/cart-checkout/compra-em-processo/compra-em-processo.facade';
import { EnderecoActions } from '@app/state/cart-checkout/endereco/endereco.actions';
import { EnderecoFacade } from '@app/state/cart-checkout/endereco/endereco.facade';
import { enderecoSelectors } from '@app/state/cart-checkout/endereco/endereco.selectors';
import { LojaSemEntregaService } from '@app/state/cart-checkout/endereco/loja-sem-entrega.service';
import { SelecaoCdFacade } from '@app/state/cart-checkout/selecao-cd/selecao-cd.facade';
import { TipoEntregaFacade } from '@app/state/cart-checkout/tipo-entregas/tipo-entrega.facade';
import { ClienteFacade } from '@app/state/catalogue-customer/cliente/cliente.facade';
import { PreferenciasService } from '@app/state/catalogue-customer/preferencias/preferencias.service';

const CEP_DO_VISITANTE = 'cep-do-visitante';

/** Selects a delivery address if the customer hasn't chosen one, and a store that delivers there. */
@Injectable()
export class EnderecoDeEntregaEffects {
  private readonly actions$ = inject(Actions);
  private readonly selecaoCdFacade = inject(SelecaoCdFacade);
  private readonly store = inject(Store);
  private readonly storage = inject(Storage);
  private readonly clienteTokenService = inject(ClienteTokenService);
  private readonly cdFacade = inject(CdFacade);
  private readonly cepFacade = inject(CepFacade);
  private readonly clienteFacade = inject(ClienteFacade);
  private readonly compraEmProcessoFacade = inject(CompraEmProcessoFacade);
  private readonly compraProviderFacade = inject(CompraEmProcessoProviderFacade);
  private readonly enderecoFacade = inject(EnderecoFacade);
  private readonly lojaSemEntregaService = inject(LojaSemEntregaService);
  private readonly messageService = inject(MessageService);
  private readonly preferenciasService = inject(PreferenciasService);
  private readonly tipoEntregaFacade = inject(TipoEntregaFacade);

  /**
   * Reads the customer's addresses if the cart is empty, even if the open page doesn't need them. As long as the cart
   * has no products, the delivery address decides which store is selected.
   */
  getEnderecosSemCarrinho$ = createEffect(() =>
    this.actions$.pipe(
      ofType(CarrinhoActions.getCarrinhoSuccess),
      filter(({ carrinho }) => !carrinho?.quantidade),
      attachLatestOnce(this.clienteFacade.isLogged$, this.store.select(enderecoSelectors.isPending)),
      filter(([, isLogged, isPending]) => isLogged && isPending),
      map(() => EnderecoActions.getEnderecosEntrega()),
    ),
  );

  entregarNoNovoEndereco$ = createEffect(() =>
    this.actions$.pipe(
      ofType(EnderecoActions.saveEnderecoSuccess),
      filter(({ paraEntrega }) => paraEntrega),
      tap(({ endereco }) => {
        this.preferenciasService.setEnderecoEntrega(endereco);
        this.cepFacade.validarCepAtendidoPelaFilial(endereco.cep);
      }),
      map(({ endereco }) => EnderecoActions.selectEnderecoEntrega({ enderecoEntregaSelecionadoId: endereco.id })),
    ),
  );

  /**
   * Saves the CEP that a visitor has entered, so that a reload doesn't lose it. Deletes the saved CEP when the visitor
   * chooses a pick-up, or when another address is selected.
   */
  guardarCepDoVisitante$ = createEffect(
    () =>
      this.actions$.pipe(
        ofType(EnderecoActions.setEnderecoCep, EnderecoActions.selectEnderecoEntrega),
        switchMap((action) =>
          'endereco' in action
            ? this.tipoEntregaFacade.isEntrega$.pipe(map((isEntrega) => (isEntrega ? action.endereco : null)))
            : of(null),
        ),
        tap((endereco) => this.storage.setItem(CEP_DO_VISITANTE, JSON.stringify(endereco))),
      ),
    { dispatch: false },
  );

  restaurarCepDoVisitante$ = createEffect(() =>
    defer(() => of(this.doVisitante())).pipe(
      filter((endereco) => endereco !== null),
      filter(() => !this.clienteTokenService.getToken()),
      map((endereco) => EnderecoActions.setEnderecoCep({ endereco })),
    ),
  );

  /**
   * Selects a delivery address if none is selected: the address that was chosen last, otherwise the main address. If the
   * customer entered a CEP before the login, prefers the addresses with this CEP: a small town has one CEP for all.
   */
  autoSelectEnderecoEntrega$ = createEffect(() =>
    this.actions$.pipe(
      ofType(EnderecoActions.getEnderecosSuccess, EnderecoActions.getEnderecosEntregaSuccess),
      attachLatestOnce(this.enderecoFacade.enderecoEntrega$),
      filter(([, enderecoEntrega]) => enderecoEntrega === null),
      map(([{ enderecos }]) => {
        const cepDado = this.doVisitante()?.cep;
        const ultimo = this.preferenciasService.enderecoEntregaGravado();
        const escolher = (possiveis: Endereco[]) =>
          possiveis.find(({ id }) => id === ultimo?.id) ?? possiveis.find(({ principal }) => principal) ?? possiveis[0];
        const doVisitante = escolher(enderecos.filter(({ cep }) => cep === cepDado));
        if (doVisitante) this.preferenciasService.setEnderecoEntrega(doVisitante);
        return doVisitante ?? escolher(enderecos);
      }),
      filter((endereco) => endereco !== undefined),
      attachLatestOnce(
        this.enderecoFacade.enderecoEntregaPerdido$,
        this.tipoEntregaFacade.isEntrega$,
        this.compraProviderFacade.compraGuardada$,
        this.cepFacade.loading$,
      ),
      tap(([{ cep, titulo }, isPerdido, isEntrega, compra, isConsultando]) => {
        const aviso = `O endereço de entrega não está mais disponível. Sua compra vai agora para: ${titulo}.`;
        if (isPerdido && isEntrega && !compra) this.messageService.openErrorMessage(aviso, 5);
        // A new look-up would cancel the look-up of the CEP that the customer is typing into an address form.
        if (!isConsultando) this.cepFacade.validarCepAtendidoPelaFilial(cep);
      }),
      map(([{ id }]) => EnderecoActions.selectEnderecoEntrega({ enderecoEntregaSelecionadoId: id, automatico: true })),
    ),
  );

  /**
   * Selects another store if the selected store doesn't deliver to the address that the app has selected. The pages
   * then show the prices of a store that delivers there. Does nothing while the cart has products.
   */
  trazerLoja$ = createEffect(
    () =>
      this.actions$.pipe(
        ofType(EnderecoActions.selectEnderecoEntrega),
        switchMap(({ automatico }) =>
          automatico
            ? combineLatest([
                this.lojaSemEntregaService.outras$,
                this.compraEmProcessoFacade.compraConhecida$,
                this.store.select(carrinhoSelectors.isConhecido),
                this.selecaoCdFacade.isLivre$,
              ]).pipe(debounceTime(500)) // a cart may look empty for a moment while it changes
            : EMPTY,
        ),
        tap(([outras, compra, isConhecido, isLivre]) => {
          if (outras?.[0] && !compra && isConhecido && isLivre) {
            this.cdFacade.setCentroDistribuicaoSelecionado(outras[0]);
          }
        }),
      ),
    { dispatch: false },
  );

  private doVisitante(): Endereco | null {
    return this.storage.getJson(CEP_DO_VISITANTE);
  }
}
