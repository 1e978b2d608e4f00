import { computed, DestroyRef, inject, Injectable } from '@angular/core';
import { takeUntilDestroyed, toObservable, toSignal } from '@angular/core/rxjs-interop';
import { Router } from '@angular/router';
import { catchError, EMPTY, filter, finalize, first, map, type Observable, of, Subject, switchMap } from 'rxjs';
import { AplicarEntregaService } from '@app/cart-delivery/pages/entrega-retirada/fluxo/aplicar-entrega.service';
import {
  type DecisaoEntrega,
  decidirEntrega,
  type EscolhaDeEntrega,
} from '@app/cart-delivery/pages/entrega-retirada/fluxo/decisao-entrega';
import { EscolhaStore, type Marcado } from '@app/cart-delivery/pages/entrega-retirada/fluxo/escolha.store';
import { type Resposta } from '@app/cart-delivery/pages/entrega-retirada/fluxo/lojas-do-endereco.service';
import { SairDaEscolhaService } from '@app/cart-delivery/pages/entrega-retirada/fluxo/sair-da-escolha.service';
import { SeguirDecisaoService } from '@app/cart-delivery/pages/entrega-retirada/fluxo/seguir-decisao.service';
import { VezDoSiteService } from '@app/cart-delivery/pages/entrega-retirada/fluxo/vez-do-site.service';
import { LayoutUtilsService } from '@app/core/device/layout-utils.service';
import { FormaEntrega } from '@app/core/models/tabelas/forma-entrega';
import { TIME_TO_SEE } from '@app/core/navigation/time-to-see';
import { MessageService } from '@app/core/overlays/message.service';
import { CdFacade } from '@app/state/cart-checkout/centro-distribuicao/cd.facade';
import { CepFacade } from '@app/state/cart-checkout/cep/cep.facade';
import { EnderecoFacade } from '@app/state/cart-checkout/endereco/endereco.facade';
import { SelecaoCdFacade } from '@app/state/cart-checkout/selecao-cd/selecao-cd.facade';
import { ParametrosFacade } from '@app/state/catalogue-customer/parametros/parametros.facade';

/**
 * Decides what happens after the customer has marked an address, a store, a delivery or a pick-up. In the phone app it
 * does so after a press on "Confirmar" or a back button. The website has no "Confirmar": there it decides after each
 * choice.
 *
 * A choice goes through three stages: on the website it first waits for its turn (`VezDoSiteService`); then the app
 * finds out which stores deliver to the address, and decides (`emConfirmacao`); last, once the customer has agreed, the
 * cart moves to the new store or the page closes (`ocupado`).
 */
@Injectable()
export class ConfirmarEscolhaService {
  private readonly destroyRef = inject(DestroyRef);
  private readonly router = inject(Router);
  private readonly aplicarEntrega = inject(AplicarEntregaService);
  private readonly cdFacade = inject(CdFacade);
  private readonly cepFacade = inject(CepFacade);
  private readonly enderecoFacade = inject(EnderecoFacade);
  private readonly escolha = inject(EscolhaStore);
  private readonly messageService = inject(MessageService);
  private readonly sairDaEscolha = inject(SairDaEscolhaService);
  private readonly seguirDecisao = inject(SeguirDecisaoService);
  private readonly selecaoCdFacade = inject(SelecaoCdFacade);
  private readonly vezDoSite = inject(VezDoSiteService);
  private readonly isSite = inject(LayoutUtilsService).isSite();
  private readonly isObrigatoria = toSignal(inject(ParametrosFacade).selecaoCdObrigatorio$);

  private readonly pedidos$ = new Subject<{ confirmado: boolean; sair: () => void }>();
  /**
   * The marked choice that is being confirmed. 'espera-cep': the app is waiting for the look-up of a CEP, which may
   * change the marked choice.
   */
  private emConfirmacao: Marcado | 'espera-cep' | 'nada' = 'nada';
  /** The customer's last attempt to leave the page: what was marked, and the time (`performance.now()`). */
  private tentativaDeSair: { marcado: Marcado; quando: number } | null = null;
  /** True while the page closes or the cart moves to another store. Presses on "Confirmar" are ignored then. */
  private readonly ocupado = computed(() => this.sairDaEscolha.saindo() || this.aplicarEntrega.movendo());

  readonly isAssentado = computed(() => {
    const { lendo, cdNovo, marcado } = this.escolha;
    return !lendo() && !this.ocupado() && !cdNovo() && !marcado().endereco;
  });

  constructor() {
    this.pedidos$
      .pipe(
        switchMap((pedido) => {
          this.emConfirmacao = 'espera-cep';
          this.selecaoCdFacade.confirmarEscolha(pedido.confirmado);
          return this.conhecer(pedido.confirmado).pipe(
            map((mudaCarrinho) => ({ ...pedido, mudaCarrinho })),
            finalize(() => {
              this.emConfirmacao = 'nada';
              this.selecaoCdFacade.confirmarEscolha(this.vezDoSite.decideSozinho());
            }),
          );
        }),
        takeUntilDestroyed(),
      )
      .subscribe(({ confirmado, sair, mudaCarrinho }) => {
        const decisao = this.decidir(confirmado);
        const isSaindo = !confirmado || this.sairDaEscolha.irAsCompras;
        if (decisao === 'sair' || (isSaindo && this.largar(decisao.startsWith('escolher')))) sair();
        else this.seguirDecisao.seguir(decisao, mudaCarrinho);
      });
    this.escolha.respostas$.pipe(takeUntilDestroyed()).subscribe((resposta) => this.tratarResposta(resposta));
    toObservable(this.escolha.marcado)
      .pipe(
        filter(({ cd }) => this.isSite && cd !== null),
        takeUntilDestroyed(),
      )
      .subscribe(() => this.confirmarSozinho());
    toObservable(this.vezDoSite.decideSozinho)
      .pipe(
        filter(() => this.emConfirmacao === 'nada'),
        takeUntilDestroyed(),
      )
      .subscribe((decide) => this.selecaoCdFacade.confirmarEscolha(decide));
  }

  /**
   * Handles a press on "Confirmar", or on a back button (`confirmado` false). Calls `sair` if there is nothing to ask
   * or to change.
   */
  confirmar(confirmado: boolean, sair = () => this.sairDaEscolha.confirmar(), irAsCompras = false): void {
    // A back button works even while the cart moves to another store, because on a bad network the move may take a
    // minute.
    if (this.aplicarEntrega.movendo() && !confirmado) return this.sairDaEscolha.sair();
    if (this.ocupado()) return;
    this.sairDaEscolha.irAsCompras = irAsCompras;
    this.pedidos$.next({ confirmado, sair });
  }

  continuarComprando(): void {
    // If the customer came here by pressing "+" on a product, don't open the shop: the page with that product opens
    // again.
    const produtoEspera = this.selecaoCdFacade.origem() !== null;
    if (produtoEspera || this.isObrigatoria() || this.escolha.temEscolha()) {
      return this.confirmar(true, undefined, !produtoEspera);
    }
    if (this.decidir(true, []) === 'sair') this.cdFacade.confirmarCd();
    void this.router.navigateByUrl('/loja');
  }

  /**
   * Confirms the marked choice on the website, which has no button "Confirmar". Calls `sair` if there is nothing to ask
   * or to change.
   */
  confirmarSozinho(sair?: () => void): void {
    const marcado = this.escolha.marcado();
    this.vezDoSite.chegou$.pipe(takeUntilDestroyed(this.destroyRef)).subscribe(() => {
      const isEmConfirmacao = this.emConfirmacao === 'espera-cep' || this.emConfirmacao === marcado;
      if (this.escolha.marcado() === marcado && (sair || !isEmConfirmacao)) this.confirmar(true, sair);
    });
  }

  /**
   * Drops the marked choice, because the customer leaves the page. If a logged-in customer had marked an address, a
   * message names the address or store that stays in use. A visitor's CEP is marked again at the next visit.
   */
  abandonar(): void {
    const { cd, enderecoEmVigor, isLogged, marcado } = this.escolha;
    // While the cart moves to another store, the marked address is being applied.
    if (isLogged() && marcado().endereco && !this.aplicarEntrega.movendo()) {
      const { titulo, endereco_formatado } = enderecoEmVigor() ?? {};
      const emVigor = titulo || endereco_formatado || cd()?.nome_site;
      const aviso = `O novo endereço não foi confirmado. Continua valendo: ${emVigor}.`;
      void this.messageService.openInfoMessage(aviso, 5);
    }
    this.escolha.marcar();
  }

  decidir(confirmado: boolean, cdsEntrega = this.escolha.cdsEntrega()): DecisaoEntrega {
    return decidirEntrega({ ...this.escolhaAtual(confirmado), cdsEntrega }, confirmado);
  }

  /**
   * Drops the marked choice if the customer tries to leave the page for the second time: after the first attempt, the
   * app has already tried to apply the choice. Returns whether the choice was dropped.
   *
   * `isFalta`: the marked choice has no address or no store yet. It is dropped only if the customer can go on shopping
   * with the current choice.
   */
  private largar(isFalta: boolean): boolean {
    const marcado = this.escolha.marcado();
    const anterior = this.tentativaDeSair;
    const isOutraVez = anterior?.marcado === marcado && performance.now() - anterior.quando > TIME_TO_SEE;
    this.tentativaDeSair = { marcado, quando: performance.now() };
    const nova = { forma: this.escolha.formaEmVigor(), endereco: null, cd: null };
    if (!isOutraVez || (isFalta && decidirEntrega({ ...this.escolhaAtual(false), nova }, false) !== 'sair'))
      return false;
    this.abandonar();
    return true;
  }

  private escolhaAtual(confirmado: boolean): EscolhaDeEntrega {
    const { formaEmVigor, enderecoAtendido, cdId, forma, marcado, cdNovo, isNovoAtendido, isLogged } = this.escolha;
    // In the phone app, an address to which no store delivers can't be confirmed, but a back button leaves the page. On
    // the website, the delivery types decide whether the customer has to choose another address.
    const isRecusado = confirmado && !this.isSite && this.escolha.isSemLojas();
    return {
      emVigor: { forma: formaEmVigor(), endereco: isRecusado ? null : enderecoAtendido(), cdId: cdId() },
      nova: { forma: forma(), endereco: marcado().endereco, cd: cdNovo() },
      isNovoAtendido: isNovoAtendido(),
      cdsEntrega: this.escolha.cdsEntrega(),
      isLogged: Boolean(isLogged()),
      isObrigatoria: Boolean(this.isObrigatoria()),
    };
  }

  /** Waits until the address and its stores are known, then emits whether products would move to another store. */
  private conhecer(confirmado: boolean): Observable<boolean> {
    const antes = this.escolha.respostaAtual();
    return this.cepFacade.loading$.pipe(
      first((loading) => !loading),
      switchMap(() => {
        const marcado = this.escolha.marcado();
        this.emConfirmacao = marcado;
        return this.enderecoConhecido(confirmado).pipe(
          switchMap(() => this.escolha.conhecer()),
          // Stop if a `problema` with the address has just come up: the customer already sees a message about it.
          filter((resposta) => !resposta.problema || resposta === antes || !this.escolha.temEscolha()),
          switchMap(() => this.aplicarEntrega.levaCarrinho(this.escolha.cdId(), this.escolha.cdNovo())),
          filter(() => this.escolha.marcado() === marcado),
        );
      }),
    );
  }

  /** Waits for the customer's addresses. If they can't be read, "Confirmar" does nothing, but a back button works. */
  private enderecoConhecido(confirmado: boolean): Observable<unknown> {
    const { forma, isLogged, marcado } = this.escolha;
    const isDoCliente = forma() === FormaEntrega.TIPO_ENTREGA && isLogged() && !marcado().endereco;
    if (!isDoCliente) return of(null);
    return this.enderecoFacade.enderecoEntregaConhecido$.pipe(catchError(() => (confirmado ? EMPTY : of(null))));
  }

  private tratarResposta({ pergunta, cds, problema }: Resposta): void {
    if (!pergunta || problema === 'lojas sem resposta') return;
    if (problema === 'cep sem resposta') this.seguirDecisao.desistir();
    else if (problema === 'apenas retirada') this.seguirDecisao.oferecerOutroEndereco();
    else if (pergunta.isNovo && !cds.length) this.seguirDecisao.cepNaoAtendido();
    else if (this.isSite && cds.length === 1 && (pergunta.isNovo || !this.escolha.isOfertaRecusada())) {
      this.confirmarSozinho();
    }
  }
}
