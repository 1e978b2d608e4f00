import { computed, inject, Injectable, signal } from '@angular/core';
import { takeUntilDestroyed, toObservable, toSignal } from '@angular/core/rxjs-interop';
import { EMPTY, filter, map, type Observable, switchMap, take } from 'rxjs';
import { LojaRecusadaService } from '@app/cart-delivery/pages/entrega-retirada/fluxo/loja-recusada.service';
import {
  isMesmaPergunta,
  LojasDoEnderecoService,
  type Pergunta,
  type Resposta,
} from '@app/cart-delivery/pages/entrega-retirada/fluxo/lojas-do-endereco.service';
import { type EscolhaDeCd } from '@app/cart-delivery/pages/entrega-retirada/opcoes/opcoes-entrega-base.directive';
import { type CentroDistribuicao } from '@app/core/models/centro-distribuicao';
import { type Endereco } from '@app/core/models/endereco';
import { FormaEntrega } from '@app/core/models/tabelas/forma-entrega';
import { CarrinhoFacade } from '@app/state/cart-checkout/carrinho/carrinho.facade';
import { CdFacade } from '@app/state/cart-checkout/centro-distribuicao/cd.facade';
import { centroDaCompra } from '@app/state/cart-checkout/centro-distribuicao/centro-da-compra';
import { CepFacade } from '@app/state/cart-checkout/cep/cep.facade';
import { CompraEmProcessoFacade } from '@app/state/cart-checkout/compra-em-processo/compra-em-processo.facade';
import { EnderecoFacade } from '@app/state/cart-checkout/endereco/endereco.facade';
import { chaveDoEndereco } from '@app/state/cart-checkout/endereco/chave-do-endereco';
import { TipoEntregaFacade } from '@app/state/cart-checkout/tipo-entregas/tipo-entrega.facade';
import { ClienteFacade } from '@app/state/catalogue-customer/cliente/cliente.facade';

/**
 * What the customer has marked on the page, but not confirmed yet. A field is null if the customer keeps the current
 * choice. Each press makes a new object. So code that waits for an answer can compare the objects, to see whether the
 * customer has marked something else meanwhile.
 */
export interface Marcado {
  readonly forma: FormaEntrega | null;
  readonly endereco: Endereco | null;
  readonly cd: CentroDistribuicao | null;
}

const NADA: Marcado = { forma: null, endereco: null, cd: null };

const NADA_A_PERGUNTAR: Resposta = { pergunta: null, cds: [], problema: null };

/**
 * The choice on the delivery page: delivery or pick-up (`forma`), address and store (`cd`). It is made up of the
 * current choice, which the whole app uses (`emVigor`), and of what the customer has marked on the page (`marcas`). It
 * also depends on the stores that deliver to the address (`resposta`).
 */
@Injectable()
export class EscolhaStore {
  private readonly cdFacade = inject(CdFacade);
  private readonly cepFacade = inject(CepFacade);
  private readonly enderecoFacade = inject(EnderecoFacade);
  private readonly lojaRecusadaService = inject(LojaRecusadaService);

  /** After a reload, undefined until it is known whether the customer is logged in. */
  readonly isLogged = toSignal(inject(ClienteFacade).isLogged$);
  readonly isEntrega = toSignal(inject(TipoEntregaFacade).isEntrega$, { initialValue: true });
  readonly isLojaAutonoma = toSignal(this.cdFacade.isLojaAutonoma$, { initialValue: false });
  readonly cd = toSignal(this.cdFacade.cd$);
  readonly compra = toSignal(inject(CompraEmProcessoFacade).compraEmProcesso$);
  readonly cdId = computed(() => centroDaCompra(this.compra(), this.cd()));
  readonly enderecoDeEntrega = toSignal(this.enderecoFacade.enderecoEntrega$, { initialValue: null });
  readonly formaEmVigor = computed<FormaEntrega>(() => {
    if (this.isLojaAutonoma()) return FormaEntrega.TIPO_AUTONOMA;
    return this.isEntrega() ? FormaEntrega.TIPO_ENTREGA : FormaEntrega.TIPO_RETIRADA;
  });
  /** The current delivery address. Null for a pick-up, and in an autonomous store. */
  readonly enderecoEmVigor = computed(() =>
    this.formaEmVigor() === FormaEntrega.TIPO_ENTREGA ? this.enderecoDeEntrega() : null,
  );
  private readonly consultaCep = toSignal(this.cepFacade.getData$);
  readonly qtdItensCarrinho = toSignal(inject(CarrinhoFacade).qtdItensCarrinho$, { initialValue: 0 });

  private readonly marcas = signal(NADA);
  readonly marcado = this.marcas.asReadonly();

  readonly forma = computed(() => this.marcado().forma ?? this.formaEmVigor());
  readonly endereco = computed(() => this.marcado().endereco ?? this.enderecoEmVigor());
  private readonly enderecosDoCliente = toSignal(this.enderecoFacade.enderecosEntregaArray$, { initialValue: [] });
  readonly enderecosNaoLidos = toSignal(this.enderecoFacade.enderecosEntregaNaoLidos$, { initialValue: false });
  /** A visitor has at most one address, which is made of the CEP that the visitor has typed. */
  readonly enderecos = computed(() => {
    if (this.isLogged()) return this.enderecosDoCliente();
    const endereco = this.endereco();
    return endereco ? [endereco] : [];
  });

  private readonly resposta = signal(NADA_A_PERGUNTAR);
  private readonly isPaginaAberta = signal(false);
  private readonly vez = signal(0);
  private readonly destino = computed(() => (this.forma() === FormaEntrega.TIPO_ENTREGA ? this.endereco() : null));
  private readonly pergunta = computed(
    (): Pergunta | null => {
      const endereco = this.isPaginaAberta() ? this.destino() : null;
      return endereco && { endereco, isNovo: this.marcado().endereco !== null, vez: this.vez() };
    },
    { equal: isMesmaPergunta },
  );
  /** Which stores deliver to the address. Null until that is known. */
  readonly respostaAtual = computed(() => {
    if (!this.pergunta()) return NADA_A_PERGUNTAR;
    return this.resposta().pergunta === this.pergunta() ? this.resposta() : null;
  });
  readonly respostas$ = toObservable(this.respostaAtual).pipe(filter((resposta) => resposta !== null));
  readonly lendo = computed(() => this.respostaAtual() === null);
  /** The stores that deliver to the marked address or, if none is marked, to the current address. */
  readonly cdsEntrega = computed(() => {
    const { pergunta, cds } = this.resposta();
    return pergunta && pergunta.endereco.cep === this.destino()?.cep ? cds : [];
  });
  /** True if the store has confirmed that it delivers to the marked address. */
  readonly isNovoAtendido = computed(() => this.respostaAtual()?.problema === null);
  /**
   * True if the customer has to choose another address, because no store delivers to the current one. False for a
   * visitor, who has no other address, and for an open purchase, which keeps its address.
   */
  readonly isSemLojas = computed(() => {
    const { pergunta, cds, problema } = this.respostaAtual() ?? NADA_A_PERGUNTAR;
    const isSemEntrega = pergunta !== null && !pergunta.isNovo && !problema && !cds.length;
    return isSemEntrega && Boolean(this.isLogged()) && !this.compra();
  });

  /** The marked store. Null if the customer wants a delivery, and that store doesn't deliver to the address. */
  private readonly cdMarcado = computed(() => {
    const { cd } = this.marcado();
    if (!cd || this.forma() !== FormaEntrega.TIPO_ENTREGA) return cd;
    return this.cdsEntrega().some(({ id }) => id === cd.id) ? cd : null;
  });
  /**
   * The store that the app proposes, because no other store delivers to the address. Null if there is nothing to
   * propose.
   */
  private readonly cdUnico = computed(() => {
    const [unico, outro] = this.cdsEntrega();
    if (!unico || outro) return null;
    if (this.marcado().endereco) return unico;
    return unico.id === this.cdId() || this.isOfertaRecusada() ? null : unico;
  });
  /** The store that will be selected when the customer's choice is confirmed. Null if the selected store stays. */
  readonly cdNovo = computed(() => this.cdMarcado() ?? this.cdUnico());
  /** The store that is shown as chosen. Null if another `forma` or address is marked, but no store yet. */
  readonly cdSelecionado = computed(() => {
    const falta = this.marcado().endereco !== null || this.forma() !== this.formaEmVigor();
    return this.cdNovo() ?? (falta ? null : (this.cd() ?? null));
  });
  readonly temEscolha = computed(
    () => Boolean(this.marcado().endereco ?? this.cdNovo()) || this.forma() !== this.formaEmVigor(),
  );
  /** True if the customer has refused to move the cart to the only store that delivers to the address. */
  readonly isOfertaRecusada = computed(() => {
    const temCarrinho = this.qtdItensCarrinho() > 0 || Boolean(this.compra());
    const isRecusada = this.lojaRecusadaService.isRecusada(this.enderecoDeEntrega(), this.cdId());
    return temCarrinho && isRecusada;
  });
  /** The current address. Null if the last look-up of its CEP said that nothing is delivered there. */
  readonly enderecoAtendido = computed(() => {
    const endereco = this.enderecoDeEntrega();
    const { cep, cepAtendido, apenasRetirada } = this.consultaCep() ?? {};
    const isRecusado = cep === endereco?.cep && (cepAtendido === false || apenasRetirada);
    return isRecusado ? null : endereco;
  });

  constructor() {
    const lojasDoEndereco = inject(LojasDoEnderecoService);
    toObservable(this.pergunta)
      .pipe(
        switchMap((pergunta) => (pergunta ? lojasDoEndereco.perguntar(pergunta) : EMPTY)),
        takeUntilDestroyed(),
      )
      .subscribe((resposta) => this.resposta.set(resposta));
    // If a customer without an address has marked delivery instead of pick-up, mark the address that the customer saves
    // next.
    this.enderecoFacade.enderecoAdicionado$
      .pipe(
        filter(() => this.forma() === FormaEntrega.TIPO_ENTREGA && this.forma() !== this.formaEmVigor()),
        filter(() => !this.endereco()),
        takeUntilDestroyed(),
      )
      .subscribe((endereco) => this.marcarEndereco(endereco));
  }

  entrar(): void {
    this.isPaginaAberta.set(true);
    this.perguntarDeNovo();
  }

  lerEnderecos(): void {
    this.enderecoFacade.getEnderecosEntrega();
  }

  /** Called when the customer leaves the page: drops what is marked, except the given `forma`. */
  deixar(forma: FormaEntrega | null): void {
    this.isPaginaAberta.set(false);
    this.marcar({ forma });
  }

  marcar(marcado: Partial<Marcado> = {}): void {
    this.marcas.set({ ...NADA, ...marcado });
  }

  /** Marks delivery or pick-up. If that changes `forma`, drops the marked address and store. */
  marcarForma(forma: FormaEntrega): void {
    if (forma !== this.forma()) this.marcar({ forma });
  }

  /**
   * Marks the address. A visitor's address is marked later, by `CepDoVisitanteService`, once its CEP has been looked
   * up.
   */
  marcarEndereco(endereco: Endereco): void {
    if (!this.isLogged()) return this.cepFacade.validarCepAtendidoPelaFilial(endereco.cep);
    const isEmVigor =
      this.enderecoEmVigor() !== null && chaveDoEndereco(endereco) === chaveDoEndereco(this.enderecoAtendido());
    this.marcarDestino(endereco, isEmVigor);
  }

  marcarDestino(endereco: Endereco, isEmVigor: boolean): void {
    this.marcar({ forma: FormaEntrega.TIPO_ENTREGA, endereco: isEmVigor ? null : { ...endereco } });
  }

  marcarCd({ cd, isFromRetirada }: EscolhaDeCd): void {
    if (isFromRetirada) this.marcar({ forma: FormaEntrega.TIPO_RETIRADA, cd });
    else this.marcar({ forma: FormaEntrega.TIPO_ENTREGA, endereco: this.marcado().endereco, cd });
  }

  /** Emits which stores deliver to the address, as soon as that is known. */
  conhecer(): Observable<Resposta> {
    if (this.respostaAtual()?.problema?.endsWith('sem resposta')) this.perguntarDeNovo();
    return this.respostas$.pipe(
      map(() => this.respostaAtual()),
      filter((resposta) => resposta !== null),
      take(1),
    );
  }

  private perguntarDeNovo(): void {
    this.vez.update((vez) => vez + 1);
  }
}
