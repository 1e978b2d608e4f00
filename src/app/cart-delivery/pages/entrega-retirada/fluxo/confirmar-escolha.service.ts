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
  merge,
  observeOn,
  type Observable,
  of,
  Subject,
  switchMap,
  take,
  timer,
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
import { TIME_TO_SEE } from '@app/core/device/time-to-see';
import { FormaEntrega } from '@app/core/models/tabelas/forma-entrega';
import { DialogService } from '@app/core/overlays/dialog.service';
import { CdFacade } from '@app/state/cart-checkout/centro-distribuicao/cd.facade';
import { CepFacade } from '@app/state/cart-checkout/cep/cep.facade';
import { EnderecoFacade } from '@app/state/cart-checkout/endereco/endereco.facade';
import { SelecaoCdFacade } from '@app/state/cart-checkout/selecao-cd/selecao-cd.facade';
import { ParametrosFacade } from '@app/state/catalogue-customer/parametros/parametros.facade';

/** How long a press waits, in quarters of a second: for what may yet come, and for what surely does. */
const [UM_POUCO, BASTANTE] = [6, 66];

/** Decides about what is marked, once all is known: a phone asks for that with "Confirmar", a wide page with each choice. */
@Injectable()
export class ConfirmarEscolhaService {
  private readonly destroyRef = inject(DestroyRef);
  private readonly router = inject(Router);
  private readonly aplicarEntrega = inject(AplicarEntregaService);
  private readonly cdFacade = inject(CdFacade);
  private readonly cepDoVisitante = inject(CepDoVisitanteService);
  private readonly cepFacade = inject(CepFacade);
  private readonly dialogService = inject(DialogService);
  private readonly enderecoFacade = inject(EnderecoFacade);
  private readonly escolha = inject(EscolhaStore);
  private readonly sairDaEscolha = inject(SairDaEscolhaService);
  private readonly seguirDecisao = inject(SeguirDecisaoService);
  private readonly selecaoCdFacade = inject(SelecaoCdFacade);
  private readonly isSite = inject(LayoutUtilsService).isSite();
  private readonly isObrigatoria = toSignal(inject(ParametrosFacade).selecaoCdObrigatorio$);

  private readonly pedidos$ = new Subject<{ confirmado: boolean; sair: () => void }>();
  /** What the press is about that still waits: null as long as more may be marked by itself, undefined without one. */
  private esperado: Marcado | null | undefined;
  /** What was marked when the way back last led to a question. */
  private perguntadoAoVoltar: Marcado | null = null;
  private perguntadoEm = 0;
  /** A second press would do it twice. */
  private readonly ocupado = computed(() => this.sairDaEscolha.saindo() || this.aplicarEntrega.movendo() !== null);

  /** Nothing is marked, being read or on its way: what is in force counts. */
  readonly isAssentado = computed(() => {
    const { lendo, cdNovo, marcado } = this.escolha;
    return !lendo() && !this.ocupado() && !cdNovo() && !marcado().endereco;
  });
  private readonly isAssentado$ = toObservable(this.isAssentado).pipe(map(() => this.isAssentado()));

  private readonly loadingEnderecos = toSignal(this.enderecoFacade.loading$);
  /** All is known, and what comes of it by itself lets others go first. */
  private readonly esperandoVez = signal(false);
  /**
   * A wide page is about to decide by itself: whoever leaves before still wants what waits. Whoever was led back for that
   * and leaves once more doesn't, unless something is marked.
   */
  private readonly decideSozinha = computed(() => {
    const { endereco, lendo, marcado } = this.escolha;
    if (!this.isSite || !this.sairDaEscolha.isInFront()) return false;
    if (this.selecaoCdFacade.jaDeixada() && !marcado().endereco && !marcado().cd) return false;
    return lendo() || this.esperandoVez() || (!endereco() && Boolean(this.loadingEnderecos()));
  });

  constructor() {
    this.pedidos$
      .pipe(
        switchMap((pedido) => {
          this.esperado = null;
          this.selecaoCdFacade.confirmarEscolha(pedido.confirmado);
          return this.conhecer(pedido.confirmado).pipe(
            map((mudaCarrinho) => ({ ...pedido, mudaCarrinho })),
            finalize(() => {
              this.esperado = undefined;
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
    this.escolha.respostas$.pipe(takeUntilDestroyed()).subscribe((resposta) => this.ouvir(resposta));
    toObservable(this.escolha.marcado)
      .pipe(
        filter(({ cd }) => this.isSite && cd !== null),
        takeUntilDestroyed(),
      )
      .subscribe(() => this.confirmarSozinho());
    toObservable(this.decideSozinha)
      .pipe(
        filter(() => this.esperado === undefined),
        takeUntilDestroyed(),
      )
      .subscribe((decide) => this.selecaoCdFacade.confirmarEscolha(decide));
  }

  /** "Confirmar", or the way back (`confirmado` false). With nothing left to ask about it leads on, by `sair`. */
  confirmar(confirmado: boolean, sair = () => this.sairDaEscolha.confirmar()): void {
    if (!this.ocupado()) this.pedidos$.next({ confirmado, sair });
  }

  /** A wide page has no "Confirmar": whoever goes on shopping with nothing to ask about has confirmed. */
  continuarComprando(): void {
    // What waits for this choice leads back by itself, once it can go on.
    if (this.selecaoCdFacade.origem() !== null) return this.confirmar(true);
    if (this.isObrigatoria()) {
      this.sairDaEscolha.redirectTo ??= 'loja';
      return this.confirmar(true);
    }
    merge(this.isAssentado$.pipe(filter(Boolean)), timer(0, 250).pipe(filter((vez) => !this.podeVir(vez))))
      .pipe(
        take(1),
        filter(() => this.sairDaEscolha.isInFront() && !this.dialogService.isOpened()),
      )
      .subscribe(() => {
        const { forma, formaEmVigor, marcado } = this.escolha;
        const { cd, endereco } = marcado();
        const temEscolha = Boolean(cd ?? endereco) || forma() !== formaEmVigor();
        if (temEscolha && !this.seguirDecisao.isAdiado && !this.ocupado()) return this.confirmar(true);
        // Other stores that deliver to the address in force are an offer, no question.
        const decisao = this.decidir(true, endereco ? this.escolha.cdsEntrega() : []);
        if (decisao === 'sair') this.cdFacade.confirmarCd();
        void this.router.navigateByUrl('/loja');
      });
  }

  /** Once nothing else is being asked or read. A press that waits for the same leads on, by its own `sair`. */
  confirmarSozinho(sair?: () => void): void {
    const marcado = this.escolha.marcado();
    this.esperandoVez.set(true);
    combineLatest([this.cdFacade.loading$, this.cepDoVisitante.informando$])
      .pipe(
        first((esperas) => !esperas.some(Boolean)),
        // The end of a move is told to others later than its state.
        observeOn(asapScheduler),
        takeUntilDestroyed(this.destroyRef),
      )
      .subscribe(() => {
        this.esperandoVez.set(false);
        const isEsperado = this.esperado === null || this.esperado === marcado;
        if (this.escolha.marcado() === marcado && (sair || !isEsperado)) this.confirmar(true, sair);
      });
  }

  decidir(confirmado: boolean, cdsEntrega = this.escolha.cdsEntrega()): DecisaoEntrega {
    return decidirEntrega({ ...this.escolhaAtual(), cdsEntrega }, confirmado);
  }

  /**
   * What is marked may be about to be in force, or to be asked about, by itself: the shop has its prices then. Of an
   * address with several stores nothing comes before one of them is marked.
   */
  private podeVir(vez: number): boolean {
    const { cdNovo, lendo, marcado } = this.escolha;
    if (this.seguirDecisao.isAdiado || this.dialogService.isOpened()) return false;
    if (cdNovo() || (lendo() && marcado().endereco)) return vez < BASTANTE;
    return !marcado().endereco && vez < UM_POUCO;
  }

  /**
   * Whoever has seen the question, and goes back once more, leaves with what is in force; where something is missing, if
   * that will do.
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

  /** Whether the cart would move. A press may come before that is known; what is marked meanwhile takes its place. */
  private conhecer(confirmado: boolean): Observable<boolean> {
    const antes = this.escolha.respostaAtual();
    return this.cepFacade.loading$.pipe(
      first((loading) => !loading),
      switchMap(() => {
        const marcado = this.escolha.marcado();
        this.esperado = marcado;
        return this.enderecoConhecido(confirmado).pipe(
          switchMap(() => this.escolha.conhecer()),
          // The customer has just been told, and can press again. With nothing chosen, nothing depends on it.
          filter((resposta) => !resposta.problema || resposta === antes || !this.escolha.temEscolha()),
          switchMap(() => this.aplicarEntrega.levaCarrinho(this.escolha.cdId(), this.escolha.cdNovo())),
          filter(() => this.escolha.marcado() === marcado),
        );
      }),
    );
  }

  /** A customer may press before the addresses have arrived. Where they can't be read, only the way back leads on. */
  private enderecoConhecido(confirmado: boolean): Observable<unknown> {
    const { forma, isLogged, marcado } = this.escolha;
    const isDoCliente = forma() === FormaEntrega.TIPO_ENTREGA && isLogged() && !marcado().endereco;
    if (!isDoCliente) return of(null);
    return this.enderecoFacade.enderecoEntregaConhecido$.pipe(catchError(() => (confirmado ? EMPTY : of(null))));
  }

  private ouvir({ pergunta, cds, problema }: Resposta): void {
    if (!pergunta || problema === 'lojas sem resposta') return;
    if (problema === 'cep sem resposta') this.seguirDecisao.desistir();
    else if (problema === 'apenas retirada') this.seguirDecisao.oferecerOutroEndereco();
    else if (pergunta.isNovo && !cds.length) this.seguirDecisao.cepNaoAtendido();
    else if (this.isSite && cds.length === 1 && (pergunta.isNovo || !this.escolha.isOfertaRecusada())) {
      this.confirmarSozinho();
    }
  }
}
