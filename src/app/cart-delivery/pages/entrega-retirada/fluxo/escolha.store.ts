import { computed, inject, Injectable, signal } from '@angular/core';
import { takeUntilDestroyed, toObservable, toSignal } from '@angular/core/rxjs-interop';
import { EMPTY, filter, map, type Observable, switchMap, take } from 'rxjs';
import { AplicarEntregaService } from '@app/cart-delivery/pages/entrega-retirada/fluxo/aplicar-entrega.service';
import { lugar, LojaRecusadaService } from '@app/cart-delivery/pages/entrega-retirada/fluxo/loja-recusada.service';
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
import { TipoEntregaFacade } from '@app/state/cart-checkout/tipo-entregas/tipo-entrega.facade';
import { ClienteFacade } from '@app/state/catalogue-customer/cliente/cliente.facade';

/**
 * What the customer has marked and not confirmed yet; where it says nothing, what is in force stays. Each press makes
 * another one: whoever still holds an earlier one is out of date.
 */
export interface Marcado {
  readonly forma: FormaEntrega | null;
  readonly endereco: Endereco | null;
  readonly cd: CentroDistribuicao | null;
  /** The cart couldn't move to the one store that delivers to the address in force. */
  readonly semMudanca: boolean;
}

const NADA: Marcado = { forma: null, endereco: null, cd: null, semMudanca: false };

const NADA_A_PERGUNTAR: Resposta = { pergunta: null, cds: [], problema: null };

/**
 * How the customer gets the purchase (its form, `forma`), and which store it comes from: `cd`, the one in force, until
 * the choice is confirmed, and then `cdNovo`, the one that is marked or the only one that delivers to the address. Held
 * are what is marked and what the stores have answered; all else follows from these and from what is in force.
 */
@Injectable()
export class EscolhaStore {
  private readonly aplicarEntrega = inject(AplicarEntregaService);
  private readonly cdFacade = inject(CdFacade);
  private readonly cepFacade = inject(CepFacade);
  private readonly enderecoFacade = inject(EnderecoFacade);
  private readonly lojaRecusadaService = inject(LojaRecusadaService);

  // In force.
  /** Undefined while a stored login waits for its customer: that is no visitor. */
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
  /** Where purchases go: none while they are picked up, or made in an autonomous store. */
  readonly enderecoEmVigor = computed(() =>
    this.formaEmVigor() === FormaEntrega.TIPO_ENTREGA ? this.enderecoDeEntrega() : null,
  );
  private readonly consultaCep = toSignal(this.cepFacade.getData$);
  readonly qtdItensCarrinho = toSignal(inject(CarrinhoFacade).qtdItensCarrinho$, { initialValue: 0 });

  // Marked.
  private readonly marcas = signal(NADA);
  readonly marcado = this.marcas.asReadonly();

  readonly forma = computed(() => this.marcado().forma ?? this.formaEmVigor());
  readonly endereco = computed(() => this.marcado().endereco ?? this.enderecoEmVigor());
  private readonly enderecosDoCliente = toSignal(this.enderecoFacade.enderecosEntregaArray$, { initialValue: [] });
  readonly semEnderecos = toSignal(this.enderecoFacade.enderecosEntregaNaoLidos$, { initialValue: false });
  /** A visitor's only one is made of the CEP. */
  readonly enderecos = computed(() => {
    if (this.isLogged()) return this.enderecosDoCliente();
    const endereco = this.endereco();
    return endereco ? [endereco] : [];
  });

  // Answered.
  private readonly resposta = signal(NADA_A_PERGUNTAR);
  private readonly isAberta = signal(false);
  private readonly vez = signal(0);
  private readonly destino = computed(() => (this.forma() === FormaEntrega.TIPO_ENTREGA ? this.endereco() : null));
  private readonly pergunta = computed(
    (): Pergunta | null => {
      const endereco = this.isAberta() ? this.destino() : null;
      return endereco && { endereco, isNovo: this.marcado().endereco !== null, vez: this.vez() };
    },
    { equal: isMesmaPergunta },
  );
  /** Null while the last answer belongs to another question. */
  readonly respostaAtual = computed(() => {
    if (!this.pergunta()) return NADA_A_PERGUNTAR;
    return this.resposta().pergunta === this.pergunta() ? this.resposta() : null;
  });
  readonly respostas$ = toObservable(this.respostaAtual).pipe(filter((resposta) => resposta !== null));
  readonly lendo = computed(() => this.respostaAtual() === null);
  /** Those that deliver to the address at hand. */
  readonly cdsEntrega = computed(() => {
    const { pergunta, cds } = this.resposta();
    return pergunta && pergunta.endereco.cep === this.destino()?.cep ? cds : [];
  });
  /** The store delivers to the address that is marked. */
  readonly isNovoAtendido = computed(() => this.respostaAtual()?.problema === null);

  /** The store that the customer has marked. For a delivery it counts only while it delivers there. */
  private readonly cdMarcado = computed(() => {
    const { cd } = this.marcado();
    if (!cd || this.forma() !== FormaEntrega.TIPO_ENTREGA) return cd;
    return this.cdsEntrega().some(({ id }) => id === cd.id) ? cd : null;
  });
  /**
   * The only store that delivers there is chosen with the address, and only while a delivery is wanted. To the address
   * in force it is an offer, unless it sells already.
   */
  private readonly cdUnico = computed(() => {
    const [unico, outro] = this.cdsEntrega();
    if (!unico || outro) return null;
    if (this.marcado().endereco) return unico;
    return unico.id === this.cdId() || this.isOfertaRecusada() ? null : unico;
  });
  /** The store that this purchase comes from once the choice is confirmed; null where it stays the one in force. */
  readonly cdNovo = computed(() => this.cdMarcado() ?? this.cdUnico());
  /** What is shown as chosen: nothing as long as another form or address lacks its store. */
  readonly cdSelecionado = computed(() => {
    const falta = this.marcado().endereco !== null || this.forma() !== this.formaEmVigor();
    return this.cdNovo() ?? (falta ? null : (this.cd() ?? null));
  });
  readonly temEscolha = computed(
    () => Boolean(this.marcado().endereco ?? this.cdNovo()) || this.forma() !== this.formaEmVigor(),
  );
  /** The customer keeps the cart where it is. */
  readonly isOfertaRecusada = computed(() => {
    const temCarrinho = this.qtdItensCarrinho() > 0 || Boolean(this.compra());
    const isRecusada = this.lojaRecusadaService.isRecusada(this.enderecoDeEntrega(), this.cdId());
    return this.marcado().semMudanca || (temCarrinho && isRecusada);
  });
  /** The address in force, unless its CEP turned out to get no deliveries. */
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
    // Whoever wants a delivery instead, and has yet to mark where to, does so by adding an address.
    this.enderecoFacade.enderecoAdicionado$
      .pipe(
        filter(() => this.forma() === FormaEntrega.TIPO_ENTREGA && this.forma() !== this.formaEmVigor()),
        filter(() => !this.endereco()),
        takeUntilDestroyed(),
      )
      .subscribe((endereco) => this.marcarEndereco(endereco));
  }

  entrar(): void {
    this.isAberta.set(true);
    this.perguntarDeNovo();
  }

  lerEnderecos(): void {
    this.enderecoFacade.getEnderecosEntrega();
  }

  /** The next visit begins with what is in force, but for the form where it says so. */
  deixar(forma: FormaEntrega | null): void {
    this.isAberta.set(false);
    this.marcar({ forma });
  }

  marcar(marcado: Partial<Marcado> = {}): void {
    this.marcas.set({ ...NADA, ...marcado });
  }

  /** Another form begins without address and store. The one at hand keeps what is marked. */
  marcarForma(forma: FormaEntrega): void {
    if (forma !== this.forma()) this.marcar({ forma });
  }

  /** A visitor's is looked up once more, which marks it. */
  marcarEndereco(endereco: Endereco): void {
    if (!this.isLogged()) return this.cepFacade.validarCepAtendidoPelaFilial(endereco.cep);
    const isEmVigor = this.enderecoEmVigor() !== null && lugar(endereco) === lugar(this.enderecoAtendido());
    this.marcarDestino(endereco, isEmVigor);
  }

  /** The one in force is a choice only of the form, unless a cart on its way is about to put another one in force. */
  marcarDestino(endereco: Endereco, isEmVigor: boolean): void {
    const { destino = endereco } = this.aplicarEntrega.movendo() ?? {};
    const isSoForma = isEmVigor && lugar(destino) === lugar(endereco);
    this.marcar({ forma: FormaEntrega.TIPO_ENTREGA, endereco: isSoForma ? null : { ...endereco } });
  }

  marcarCd({ cd, isFromRetirada }: EscolhaDeCd): void {
    if (isFromRetirada) this.marcar({ forma: FormaEntrega.TIPO_RETIRADA, cd });
    else this.marcar({ forma: FormaEntrega.TIPO_ENTREGA, endereco: this.marcado().endereco, cd });
  }

  /** What the stores say about the address at hand, as soon as they have. */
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
