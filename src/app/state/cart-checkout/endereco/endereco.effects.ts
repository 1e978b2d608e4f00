import { Location } from '@angular/common';
import { inject, Injectable } from '@angular/core';
import { Router } from '@angular/router';
import { Actions, createEffect, ofType } from '@ngrx/effects';
import { mapResponse } from '@ngrx/operators';
import { Store } from '@ngrx/store';
import { dequal } from 'dequal/lite';
import {
  combineLatest,
  concat,
  concatMap,
  debounceTime,
  defer,
  distinctUntilChanged,
  EMPTY,
  filter,
  finalize,
  ignoreElements,
  map,
  merge,
  mergeMap,
  type Observable,
  of,
  startWith,
  switchMap,
  take,
  tap,
  withLatestFrom,
} from 'rxjs';
import { ClienteApiService } from '@app/core/api/clients/cliente-api.service';
import { isIncerta } from '@app/core/api/resposta-incerta';
import { GoBackService } from '@app/core/device/go-back.service';
import { SaidaDaPaginaService } from '@app/core/device/saida-da-pagina.service';
import { Storage } from '@app/core/environment/tokens';
import { ClienteTokenService } from '@app/core/http/cliente-token.service';
import { type ApiError } from '@app/core/models/api';
import { type CentroDistribuicao } from '@app/core/models/centro-distribuicao';
import { type Endereco } from '@app/core/models/endereco';
import { MessageService } from '@app/core/overlays/message.service';
import { attachLatestOnce } from '@app/state/base/attach-latest-once';
import { conferirEscrita } from '@app/state/base/conferir-escrita';
import { mapLeitura } from '@app/state/base/map-leitura';
import { mostrarRecusa } from '@app/state/base/mostrar-recusa';
import { CarrinhoActions } from '@app/state/cart-checkout/carrinho/carrinho.actions';
import { carrinhoSelectors } from '@app/state/cart-checkout/carrinho/carrinho.selectors';
import { CdFacade } from '@app/state/cart-checkout/centro-distribuicao/cd.facade';
import { CepFacade } from '@app/state/cart-checkout/cep/cep.facade';
import { CompraEmProcessoProviderFacade } from '@app/state/cart-checkout/compra-em-processo/compra-em-processo-provider.facade';
import { CompraEmProcessoFacade } from '@app/state/cart-checkout/compra-em-processo/compra-em-processo.facade';
import { EnderecoActions } from '@app/state/cart-checkout/endereco/endereco.actions';
import { EnderecoFacade } from '@app/state/cart-checkout/endereco/endereco.facade';
import { enderecoSelectors } from '@app/state/cart-checkout/endereco/endereco.selectors';
import { selecaoCdSelectors } from '@app/state/cart-checkout/selecao-cd/selecao-cd.selectors';
import { TipoEntregaFacade } from '@app/state/cart-checkout/tipo-entregas/tipo-entrega.facade';
import { TipoEntregasActions } from '@app/state/cart-checkout/tipo-entregas/tipo-entregas.actions';
import { ClienteFacade } from '@app/state/catalogue-customer/cliente/cliente.facade';
import { LOGINS } from '@app/state/catalogue-customer/cliente/logins';
import { FilialFacade } from '@app/state/catalogue-customer/filial/filial.facade';
import { PreferenciasService } from '@app/state/catalogue-customer/preferencias/preferencias.service';

/** What the customer fills in. The store may leave out what is empty. */
const CAMPOS = ['titulo', 'cep', 'logradouro', 'numero', 'complemento', 'referencia'] as const;

const isMesmo = (um: Endereco, outro: Endereco) => CAMPOS.every((campo) => (um[campo] ?? '') === (outro[campo] ?? ''));

/** A change may be of nothing but what the CEP brings along, or of the main address. */
const isIgual = (um: Endereco, outro: Endereco) =>
  isMesmo(um, outro) &&
  (['bairro', 'cidade', 'sigla'] as const).every((campo) => (um[campo] ?? '') === (outro[campo] ?? '')) &&
  Boolean(um.principal) === Boolean(outro.principal);

const ENDERECO_DO_VISITANTE = 'endereco-do-visitante';

/** All that a visitor's CEP tells of an address. */
interface EnderecoDoVisitante {
  endereco: Endereco;
  /** The login that came since: it is kept for that one alone. */
  dono?: string;
}

interface Trajeto {
  filialId: number;
  cdId: number;
  cep: string;
}

@Injectable()
export class EnderecoEffects {
  private readonly actions$ = inject(Actions);
  private readonly store = inject(Store);
  private readonly location = inject(Location);
  private readonly router = inject(Router);
  private readonly goBackService = inject(GoBackService);
  private readonly storage = inject(Storage);
  private readonly clienteTokenService = inject(ClienteTokenService);
  private readonly clienteApiService = inject(ClienteApiService);
  private readonly cdFacade = inject(CdFacade);
  private readonly clienteFacade = inject(ClienteFacade);
  private readonly cepFacade = inject(CepFacade);
  private readonly compraEmProcessoFacade = inject(CompraEmProcessoFacade);
  private readonly compraProviderFacade = inject(CompraEmProcessoProviderFacade);
  private readonly enderecoFacade = inject(EnderecoFacade);
  private readonly filialFacade = inject(FilialFacade);
  private readonly messageService = inject(MessageService);
  private readonly preferenciasService = inject(PreferenciasService);
  private readonly saidaDaPagina = inject(SaidaDaPaginaService);
  private readonly tipoEntregaFacade = inject(TipoEntregaFacade);

  /** The last save got no sure answer, and nobody could tell what became of it. */
  private readonly isIncerto$ = this.actions$.pipe(
    ofType(EnderecoActions.saveEnderecoSuccess, EnderecoActions.saveEnderecoFailure),
    map((action) => 'error' in action && isIncerta(action.error)),
    startWith(false),
  );

  /** From where to where a delivery would go, as long as nothing depends on the store yet; else null. */
  private readonly trajeto$ = combineLatest([
    this.cdFacade.filialECdSelecionado$,
    this.enderecoFacade.enderecoEntrega$,
    this.tipoEntregaFacade.isEntrega$,
    this.compraEmProcessoFacade.compraConhecida$,
    this.store.select(carrinhoSelectors.isConhecido()),
    this.store.select(selecaoCdSelectors.isLivre),
  ]).pipe(
    // A choice is put in force one thing after another.
    debounceTime(0),
    map(([[filial, cd], endereco, isEntrega, compra, conhecido, isLivre]): Trajeto | null =>
      endereco && isEntrega && !compra && conhecido && isLivre && !cd.loja_autonoma
        ? { filialId: filial.id, cdId: cd.id, cep: endereco.cep }
        : null,
    ),
    distinctUntilChanged(dequal),
  );

  getEnderecosDoCliente$ = createEffect(() =>
    this.actions$.pipe(
      ofType(EnderecoActions.getEnderecos),
      switchMap(() =>
        this.clienteApiService.getEnderecosCliente().pipe(
          mapLeitura({
            next: (enderecos) => EnderecoActions.getEnderecosSuccess({ enderecos }),
            error: (error: ApiError) => EnderecoActions.getEnderecosFailure({ error }),
          }),
        ),
      ),
    ),
  );

  /** While the cart is empty, the address decides which store sells, on pages too that don't show it. */
  getEnderecosSemCarrinho$ = createEffect(() =>
    this.actions$.pipe(
      ofType(CarrinhoActions.getCarrinhoSuccess),
      filter(({ carrinho }) => !carrinho?.quantidade),
      attachLatestOnce(this.clienteFacade.isLogged$, this.store.select(enderecoSelectors.isPending())),
      filter(([, isLogged, isPending]) => isLogged && isPending),
      map(() => EnderecoActions.getEnderecosEntrega()),
    ),
  );

  getEnderecosEntregaDoCliente$ = createEffect(() =>
    this.actions$.pipe(
      ofType(EnderecoActions.getEnderecosEntrega),
      attachLatestOnce(this.filialFacade.filial$),
      switchMap(([, filial]) =>
        this.clienteApiService.getEnderecosEntrega(filial.id).pipe(
          mapLeitura({
            next: (enderecos) => EnderecoActions.getEnderecosEntregaSuccess({ enderecos }),
            error: (error: ApiError) => EnderecoActions.getEnderecosEntregaFailure({ error }),
          }),
        ),
      ),
    ),
  );

  addEndereco$ = createEffect(() =>
    this.save(
      ({ id }) => id === undefined || id === null,
      (endereco, filialId, incerto) => {
        const salvar$ = this.clienteApiService
          .addEnderecoCliente(filialId, endereco)
          .pipe(conferirEscrita(this.achar(endereco, true)));
        return incerto ? concat(this.achar(endereco), salvar$).pipe(take(1)) : salvar$;
      },
      'Endereço cadastrado com sucesso',
    ),
  );

  editEndereco$ = createEffect(() =>
    this.save(
      ({ id }) => id !== undefined && id !== null,
      (endereco) =>
        this.clienteApiService.editEnderecoCliente(endereco).pipe(
          conferirEscrita(
            this.clienteApiService.getEnderecosCliente(true).pipe(
              map((enderecos) => enderecos.find((um) => um.id === endereco.id && isIgual(um, endereco))),
              filter((salvo) => salvo !== undefined),
            ),
          ),
        ),
      'Endereço atualizado com sucesso',
    ),
  );

  deleteEndereco$ = createEffect(() =>
    this.actions$.pipe(
      ofType(EnderecoActions.deleteEndereco),
      map(({ enderecoId }) => ({ enderecoId, formulario: this.formulario() })),
      concatMap(({ enderecoId, formulario }) =>
        this.clienteApiService.deleteEnderecoCliente(enderecoId).pipe(
          conferirEscrita<boolean | undefined>(
            this.clienteApiService.getEnderecosCliente(true).pipe(
              filter((enderecos) => !enderecos.some(({ id }) => id === enderecoId)),
              map(() => true),
            ),
          ),
          mapResponse({
            next: () => EnderecoActions.deleteEnderecoSuccess({ message: 'Endereço removido', formulario }),
            error: (error: ApiError) => EnderecoActions.deleteEnderecoFailure({ error }),
          }),
        ),
      ),
    ),
  );

  /**
   * A deleted address must not stay in force, nor a changed one show its old text. Where the store has no types for one,
   * another device may have deleted it.
   */
  getEnderecosAfterChange$ = createEffect(() =>
    merge(
      this.changed(),
      this.actions$.pipe(
        ofType(TipoEntregasActions.getTiposEntregasEnderecoFailure),
        filter(({ error }) => !isIncerta(error)),
      ),
      this.actions$.pipe(
        ofType(TipoEntregasActions.getTipoEntregaPagamentoSuccess),
        filter(({ tiposEntregas }) => !tiposEntregas.length),
      ),
    ).pipe(mergeMap(() => [EnderecoActions.getEnderecos(), EnderecoActions.getEnderecosEntrega()])),
  );

  showMessage$ = createEffect(
    () => this.changed().pipe(tap(({ message }) => this.messageService.openSuccessMessage(message, 2))),
    { dispatch: false },
  );

  /** Whoever has left the form by then stays where they are, in that of another address too. */
  goToRedirectUrl$ = createEffect(
    () =>
      this.changed().pipe(
        filter(({ formulario }) => formulario === this.formulario()),
        tap((action) => {
          const url = 'urlToRedirect' in action && action.urlToRedirect;
          this.saidaDaPagina.sair(() => {
            if (url) void this.router.navigate([url], { queryParamsHandling: 'merge', replaceUrl: true });
            else this.goBackService.goBack();
          });
        }),
      ),
    { dispatch: false },
  );

  getEnderecosFailure$ = mostrarRecusa(EnderecoActions.getEnderecosFailure);
  saveEnderecoFailure$ = mostrarRecusa(EnderecoActions.saveEnderecoFailure);
  deleteEnderecoFailure$ = mostrarRecusa(EnderecoActions.deleteEnderecoFailure);

  /** Whoever had none that would do goes on with the new one. */
  entregarNoNovoEndereco$ = createEffect(() =>
    this.actions$.pipe(
      ofType(EnderecoActions.saveEnderecoSuccess),
      attachLatestOnce(this.enderecoFacade.isNovoParaEntrega$),
      filter(([, isParaEntrega]) => isParaEntrega),
      tap(([{ endereco }]) => {
        this.preferenciasService.setEnderecoEntrega(endereco);
        this.cepFacade.validarCepAtendidoPelaFilial(endereco.cep);
      }),
      mergeMap(([{ endereco }]) => [
        EnderecoActions.selectEnderecoEntrega({ enderecoEntregaSelecionadoId: endereco.id }),
        EnderecoActions.selectEndereco({ enderecoSelecionadoId: null }),
      ]),
    ),
  );

  /**
   * The CEP that a visitor gave outlives a reload, as long as a delivery is wanted. From the login on it is kept for that
   * one alone: a reload may come before the addresses are read. Once one of them is in force, the preferences take over.
   */
  cepDoVisitante$ = createEffect(
    () =>
      this.actions$.pipe(
        ofType(EnderecoActions.setEnderecoCep, EnderecoActions.selectEnderecoEntrega),
        switchMap((action) =>
          'endereco' in action
            ? this.actions$.pipe(
                ofType(...LOGINS),
                map(({ token }) => of({ endereco: action.endereco, dono: this.clienteTokenService.marca(token) })),
                startWith(
                  this.tipoEntregaFacade.isEntrega$.pipe(
                    map((isEntrega) => (isEntrega ? { endereco: action.endereco } : null)),
                  ),
                ),
                switchMap((guardado$) => guardado$),
              )
            : this.preferenciasService.carregarPreferencias().pipe(map(() => null)),
        ),
        tap((guardado: EnderecoDoVisitante | null) =>
          this.storage.setItem(ENDERECO_DO_VISITANTE, JSON.stringify(guardado)),
        ),
      ),
    { dispatch: false },
  );

  restaurarCepDoVisitante$ = createEffect(() =>
    defer(() => of(this.enderecoDoVisitante())).pipe(
      filter((guardado) => guardado !== null),
      filter(({ dono }) => !dono && !this.clienteTokenService.getToken()),
      map(({ endereco }) => EnderecoActions.setEnderecoCep({ endereco })),
    ),
  );

  /**
   * Nobody has to choose a delivery address first: the one for which the customer gave a CEP before the login will do,
   * the last one chosen, or else the main one. Where it takes the place of one that another device has deleted, whoever
   * waits for a delivery is told.
   */
  autoSelectEnderecoEntrega$ = createEffect(() =>
    this.actions$.pipe(
      ofType(EnderecoActions.getEnderecosSuccess, EnderecoActions.getEnderecosEntregaSuccess),
      attachLatestOnce(this.enderecoFacade.enderecoEntrega$),
      filter(([, enderecoEntrega]) => enderecoEntrega === null),
      map(([{ enderecos }]) => {
        const ultimo = this.preferenciasService.enderecoEntregaGravado();
        const guardado = this.enderecoDoVisitante();
        const cepDado = guardado?.dono === this.clienteTokenService.marca() ? guardado.endereco.cep : null;
        const doVisitante = enderecos.find(({ cep }) => cep === cepDado);
        // The customer has chosen it, only not from the list.
        if (doVisitante) this.preferenciasService.setEnderecoEntrega(doVisitante);
        return (
          doVisitante ??
          enderecos.find(({ id }) => id === ultimo?.id) ??
          enderecos.find(({ principal }) => principal) ??
          enderecos[0]
        );
      }),
      filter((endereco) => endereco !== undefined),
      attachLatestOnce(
        this.enderecoFacade.enderecoEntregaPerdido$,
        this.tipoEntregaFacade.isEntrega$,
        this.compraProviderFacade.compraGuardada$,
      ),
      tap(([endereco, isPerdido, isEntrega, compra]) => {
        const { cep, titulo } = endereco;
        const aviso = `O endereço de entrega não está mais disponível. Sua compra vai agora para: ${titulo}.`;
        if (isPerdido && isEntrega && !compra) this.messageService.openErrorMessage(aviso, 5);
        this.cepFacade.validarCepAtendidoPelaFilial(cep);
      }),
      map(([{ id }]) => EnderecoActions.selectEnderecoEntrega({ enderecoEntregaSelecionadoId: id, automatico: true })),
    ),
  );

  /**
   * Such an address brings a store that delivers there, if the selected one doesn't: else the prices on the screen would
   * not be those of the purchase.
   */
  trazerLoja$ = createEffect(
    () =>
      this.actions$.pipe(
        ofType(EnderecoActions.selectEnderecoEntrega),
        switchMap(({ automatico }) => (automatico ? this.trajeto$ : of(null))),
        switchMap((trajeto) => (trajeto ? this.outrasQueEntregam(trajeto) : EMPTY)),
        tap(([cd]) => cd && this.cdFacade.setCentroDistribuicaoSelecionado(cd)),
      ),
    { dispatch: false },
  );

  private enderecoDoVisitante(): EnderecoDoVisitante | null {
    return JSON.parse(this.storage.getItem(ENDERECO_DO_VISITANTE) ?? 'null') as EnderecoDoVisitante | null;
  }

  private outrasQueEntregam({ filialId, cdId, cep }: Trajeto): Observable<CentroDistribuicao[]> {
    return this.cdFacade.getCentroDistribuicaoEntrega(filialId, cep, true).pipe(
      mapLeitura({ next: (cds) => cds, error: (): CentroDistribuicao[] => [] }),
      filter((cds) => cds.every(({ id }) => id !== cdId)),
    );
  }

  private achar(pedido: Endereco, calada = false): Observable<Endereco> {
    return this.clienteApiService.getEnderecosCliente(calada).pipe(
      map((enderecos) => enderecos.findLast((endereco) => isMesmo(endereco, pedido))),
      filter((endereco) => endereco !== undefined),
    );
  }

  /** The page, and the visit to it: each address has the same page. */
  private formulario(): string {
    const state = this.location.getState() as { visita?: number } | null;
    return `${this.router.url} ${state?.visita}`;
  }

  private changed() {
    return this.actions$.pipe(ofType(EnderecoActions.saveEnderecoSuccess, EnderecoActions.deleteEnderecoSuccess));
  }

  /** All, in order, but once for each form: a second press must not save a second address, nor lead back two pages. */
  private save(
    isMine: (endereco: Endereco) => boolean,
    call: (endereco: Endereco, filialId: number, incerto: boolean) => Observable<Endereco>,
    message: string,
  ) {
    const aCaminho = new Set<string>();
    return this.actions$.pipe(
      ofType(EnderecoActions.saveEndereco),
      filter(({ endereco }) => isMine(endereco)),
      map((pedido) => ({ ...pedido, formulario: this.formulario() })),
      filter(({ formulario }) => !aCaminho.has(formulario)),
      tap(({ formulario }) => aCaminho.add(formulario)),
      withLatestFrom(this.isIncerto$),
      attachLatestOnce(this.filialFacade.filial$),
      concatMap(([[{ endereco: pedido, urlToRedirect, formulario }, incerto], filial]) =>
        concat(
          call(pedido, filial.id, incerto).pipe(
            mapResponse({
              next: (endereco) => EnderecoActions.saveEnderecoSuccess({ endereco, message, urlToRedirect, formulario }),
              error: (error: ApiError) => EnderecoActions.saveEnderecoFailure({ error }),
            }),
          ),
          this.saidaDaPagina.terminou$.pipe(ignoreElements()),
        ).pipe(finalize(() => aCaminho.delete(formulario))),
      ),
    );
  }
}
