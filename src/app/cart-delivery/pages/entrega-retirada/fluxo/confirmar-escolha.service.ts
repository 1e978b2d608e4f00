import { computed, DestroyRef, inject, Injectable, signal } from '@angular/core';
import { takeUntilDestroyed, toObservable, toSignal } from '@angular/core/rxjs-interop';
import { Router } from '@angular/router';
import {
  asapScheduler,
  catchError,
  combineLatest,
  EMPTY,
  filter,
  finalize,
  first,
  map,
  observeOn,
  type Observable,
  of,
  Subject,
  switchMap,
} from 'rxjs';
import { AplicarEntregaService } from '@app/cart-delivery/pages/entrega-retirada/fluxo/aplicar-entrega.service';
import { CepDoVisitanteService } from '@app/cart-delivery/pages/entrega-retirada/fluxo/cep-do-visitante.service';
import {
  type DecisaoEntrega,
  decidirEntrega,
  type EscolhaDeEntrega,
} from '@app/cart-delivery/pages/entrega-retirada/fluxo/decisao-entrega';
import { EscolhaStore, type Marcado } from '@app/cart-delivery/pages/entrega-retirada/fluxo/escolha.store';
import { type Resposta } from '@app/cart-delivery/pages/entrega-retirada/fluxo/lojas-do-endereco.service';
import { SairDaEscolhaService } from '@app/cart-delivery/pages/entrega-retirada/fluxo/sair-da-escolha.service';
import { SeguirDecisaoService } from '@app/cart-delivery/pages/entrega-retirada/fluxo/seguir-decisao.service';
import { LayoutUtilsService } from '@app/core/device/layout-utils.service';
import { FormaEntrega } from '@app/core/models/tabelas/forma-entrega';
import { TIME_TO_SEE } from '@app/core/navigation/time-to-see';
import { CdFacade } from '@app/state/cart-checkout/centro-distribuicao/cd.facade';
import { CepFacade } from '@app/state/cart-checkout/cep/cep.facade';
import { EnderecoFacade } from '@app/state/cart-checkout/endereco/endereco.facade';
import { SelecaoCdFacade } from '@app/state/cart-checkout/selecao-cd/selecao-cd.facade';
import { ParametrosFacade } from '@app/state/catalogue-customer/parametros/parametros.facade';

/**
 * Decides what happens with the marked choice, as soon as all data for the decision is read. In the phone app the
 * decision starts with "Confirmar" or a back button. The website has no "Confirmar": there it starts after each choice.
 */
@Injectable()
export class ConfirmarEscolhaService {
  private readonly destroyRef = inject(DestroyRef);
  private readonly router = inject(Router);
  private readonly aplicarEntrega = inject(AplicarEntregaService);
  private readonly cdFacade = inject(CdFacade);
  private readonly cepDoVisitante = inject(CepDoVisitanteService);
  private readonly cepFacade = inject(CepFacade);
  private readonly enderecoFacade = inject(EnderecoFacade);
  private readonly escolha = inject(EscolhaStore);
  private readonly sairDaEscolha = inject(SairDaEscolhaService);
  private readonly seguirDecisao = inject(SeguirDecisaoService);
  private readonly selecaoCdFacade = inject(SelecaoCdFacade);
  private readonly isSite = inject(LayoutUtilsService).isSite();
  private readonly isObrigatoria = toSignal(inject(ParametrosFacade).selecaoCdObrigatorio$);

  private readonly pedidos$ = new Subject<{ confirmado: boolean; sair: () => void }>();
  /**
   * During a confirmation: what was marked when it began, or null while it still waits for the check of a CEP.
   * Undefined at any other time.
   */
  private emConfirmacao: Marcado | null | undefined;
  /** What was marked when a back button last opened a question. */
  private perguntadoAoVoltar: Marcado | null = null;
  /** When a back button last opened a question (`performance.now()`). */
  private perguntadoEm = 0;
  /** The choice is being applied, or the page is being left: further presses are ignored. */
  private readonly ocupado = computed(() => this.sairDaEscolha.saindo() || this.aplicarEntrega.movendo());

  /** The customer has marked nothing, and nothing is being read or changed. */
  readonly isAssentado = computed(() => {
    const { lendo, cdNovo, marcado } = this.escolha;
    return !lendo() && !this.ocupado() && !cdNovo() && !marcado().endereco;
  });

  private readonly loadingEnderecos = toSignal(this.enderecoFacade.loading$);
  /** On the website: the choice will be confirmed without a press, once other requests and questions are done. */
  private readonly esperandoVez = signal(false);
  /**
   * On the website: the page will decide without a press, as soon as all data is read. Until then a product that waits
   * for this choice isn't dropped if the customer leaves.
   */
  private readonly decideSozinha = computed(() => {
    const { endereco, lendo } = this.escolha;
    if (!this.isSite || !this.sairDaEscolha.isInFront()) return false;
    return lendo() || this.esperandoVez() || (!endereco() && Boolean(this.loadingEnderecos()));
  });

  constructor() {
    this.pedidos$
      .pipe(
        switchMap((pedido) => {
          this.emConfirmacao = null;
          this.selecaoCdFacade.confirmarEscolha(pedido.confirmado);
          return this.conhecer(pedido.confirmado).pipe(
            map((mudaCarrinho) => ({ ...pedido, mudaCarrinho })),
            finalize(() => {
              this.emConfirmacao = undefined;
              this.selecaoCdFacade.confirmarEscolha(this.decideSozinha());
            }),
          );
        }),
        takeUntilDestroyed(),
      )
      .subscribe(({ confirmado, sair, mudaCarrinho }) => {
        const decisao = this.decidir(confirmado);
        if (decisao === 'sair' || (!confirmado && this.largar(decisao.startsWith('escolher')))) sair();
        else this.seguirDecisao.seguir(decisao, mudaCarrinho);
      });
    this.escolha.respostas$.pipe(takeUntilDestroyed()).subscribe((resposta) => this.tratarResposta(resposta));
    toObservable(this.escolha.marcado)
      .pipe(
        filter(({ cd }) => this.isSite && cd !== null),
        takeUntilDestroyed(),
      )
      .subscribe(() => this.confirmarSozinho());
    toObservable(this.decideSozinha)
      .pipe(
        filter(() => this.emConfirmacao === undefined),
        takeUntilDestroyed(),
      )
      .subscribe((decide) => this.selecaoCdFacade.confirmarEscolha(decide));
  }

  /**
   * Handles a press on "Confirmar", or on a back button (`confirmado` false). Calls `sair` if there is nothing to ask
   * or to change.
   */
  confirmar(confirmado: boolean, sair = () => this.sairDaEscolha.confirmar(), irAsCompras = false): void {
    // While the cart moves to another store, the customer can go back: on a bad network the move may take a minute.
    if (this.aplicarEntrega.movendo() && !confirmado) return this.sairDaEscolha.sair();
    if (this.ocupado()) return;
    this.sairDaEscolha.irAsCompras = irAsCompras;
    this.pedidos$.next({ confirmado, sair });
  }

  /**
   * For "Continuar comprando" on the website, which has no "Confirmar": confirms what is marked, and asks for what is
   * missing. With nothing marked it leads into the shop at once.
   */
  continuarComprando(): void {
    // If a product waits for this choice, don't open the shop: the customer is led back to where "+" was pressed.
    const produtoEspera = this.selecaoCdFacade.origem() !== null;
    if (produtoEspera || this.isObrigatoria() || this.escolha.temEscolha()) {
      return this.confirmar(true, undefined, !produtoEspera);
    }
    if (this.decidir(true, []) === 'sair') this.cdFacade.confirmarCd();
    void this.router.navigateByUrl('/loja');
  }

  /**
   * Confirms the choice without a press, once other requests and questions are done. Without `sair`, does nothing if
   * the same choice is already being confirmed.
   */
  confirmarSozinho(sair?: () => void): void {
    const marcado = this.escolha.marcado();
    this.esperandoVez.set(true);
    combineLatest([this.cdFacade.loading$, this.cepDoVisitante.informando$])
      .pipe(
        first((esperas) => !esperas.some(Boolean)),
        // Go on a tick later: `loading$` emits before the other subscribers know that the cart has moved.
        observeOn(asapScheduler),
        takeUntilDestroyed(this.destroyRef),
      )
      .subscribe(() => {
        this.esperandoVez.set(false);
        const isEmConfirmacao = this.emConfirmacao === null || this.emConfirmacao === marcado;
        if (this.escolha.marcado() === marcado && (sair || !isEmConfirmacao)) this.confirmar(true, sair);
      });
  }

  decidir(confirmado: boolean, cdsEntrega = this.escolha.cdsEntrega()): DecisaoEntrega {
    return decidirEntrega({ ...this.escolhaAtual(), cdsEntrega }, confirmado);
  }

  /**
   * Called when a back button would ask about the marked choice. If the customer has already had time to read the same
   * question, drops what is marked, and returns true: the page closes. Returns false if the question has to be asked,
   * always so if the current choice is incomplete too (`isFalta`).
   */
  private largar(isFalta: boolean): boolean {
    const marcado = this.escolha.marcado();
    const isOutraVez = this.perguntadoAoVoltar === marcado && performance.now() - this.perguntadoEm > TIME_TO_SEE;
    this.perguntadoAoVoltar = marcado;
    this.perguntadoEm = performance.now();
    const nova = { forma: this.escolha.formaEmVigor(), endereco: null, cd: null };
    if (!isOutraVez || (isFalta && decidirEntrega({ ...this.escolhaAtual(), nova }, false) !== 'sair')) return false;
    this.escolha.marcar();
    return true;
  }

  private escolhaAtual(): EscolhaDeEntrega {
    const { formaEmVigor, enderecoAtendido, cdId, forma, marcado, cdNovo, isNovoAtendido, isLogged } = this.escolha;
    return {
      emVigor: { forma: formaEmVigor(), endereco: enderecoAtendido(), cdId: cdId() },
      nova: { forma: forma(), endereco: marcado().endereco, cd: cdNovo() },
      isNovoAtendido: isNovoAtendido(),
      cdsEntrega: this.escolha.cdsEntrega(),
      isLogged: Boolean(isLogged()),
      isObrigatoria: Boolean(this.isObrigatoria()),
    };
  }

  /**
   * Waits for all data that the decision needs, and emits whether products would move to another store. Completes
   * without a value if the customer marks something else meanwhile.
   */
  private conhecer(confirmado: boolean): Observable<boolean> {
    const antes = this.escolha.respostaAtual();
    return this.cepFacade.loading$.pipe(
      first((loading) => !loading),
      switchMap(() => {
        const marcado = this.escolha.marcado();
        this.emConfirmacao = marcado;
        return this.enderecoConhecido(confirmado).pipe(
          switchMap(() => this.escolha.conhecer()),
          // Stop after a new `problema`: the customer has been told of it, and can press again. If nothing is marked,
          // go on, because the answer isn't needed.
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

  /** Handles the answer to the question which stores deliver to the address. */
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
