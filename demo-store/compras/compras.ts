/*
 * Turns carts into purchases, purchases back into carts, and delivered purchases into exchanges or
 * returns. The state is one list, newest first, that starts with the sample history, plus the
 * carts in `Carrinhos`. A purchase starts in process through `criar`, then either goes back to a
 * cart through `devolver` or moves on through `finalizar`. A customer can have one purchase in
 * process at a time. The methods check first and change the list afterwards, so a refused request
 * leaves it as it was.
 */
import type { FastifyRequest } from 'fastify';
import { centavos } from '../catalogo/produtos.ts';
import { contador } from '../fio.ts';
import { clienteLogado } from '../http/cabecalhos.ts';
import { Recusa } from '../http/recusa.ts';
import type { Dono, Mundo } from '../mundo.ts';
import { Caixa } from './caixa.ts';
import { Carrinhos, chaveDoDono, type Linha, type Mudanca, pesoDe } from './carrinhos.ts';
import { Entregas, quandoChega } from './entregas.ts';
import { AGUARDANDO, type CompraGuardada, criarHistorico, EM_PROCESSO, montarCompra } from './historico.ts';
import { LOJA_AUTONOMA, RETIRADA } from './locais.ts';

/**
 * A request for an exchange (T) or a return (D). `parent_id` is the earlier purchase, and each
 * `produto_id` must occur in its lines.
 */
export interface Solicitacao {
  tipo_compra: 'T' | 'D';
  endereco_id: number;
  parent_id: number;
  tipo_entrega_id: number;
  data_entrega: string;
  produtos_formatados: { produto_id: number; quantidade_informada: number; compra_reposicao_motivo_id: string }[];
}

/**
 * A null `taxa_de_servico` means that no fee is added. An autonomous store ignores the delivery
 * type and the slot.
 */
export interface Criacao {
  carrinho_id: number;
  data_entrega: string | null;
  endereco_id: number;
  tipo_entrega_id: number | null;
  taxa_de_servico: number | null;
}

export interface Resposta {
  compra_id: number;
  cliente_pergunta_id: number;
  resposta: string | null;
}

/** The reasons that a customer can give for an exchange (T) or a return (D). */
export const motivos = {
  T: [
    { id: 1, descricao: 'Produto errado' },
    { id: 2, descricao: 'Produto vencido' },
  ],
  D: [
    { id: 3, descricao: 'Desisti da compra' },
    { id: 4, descricao: 'Produto com defeito' },
  ],
};

/**
 * Holds the purchases and owns the carts, the deliveries and the till, which all work on the same
 * `mundo`.
 */
export class Compras {
  readonly mundo: Mundo;
  readonly carrinhos: Carrinhos;
  readonly entregas: Entregas;
  readonly caixa: Caixa;
  /**
   * Starts above the ids 8700 to 8708 of the sample history, so that new ids don't collide with
   * them.
   */
  private readonly novaCompra = contador(8800);
  private historico: CompraGuardada[] | undefined;
  readonly avisosDeCep = new Set<string>();
  readonly respostas: Resposta[] = [];
  /** A notice that a change of store has removed products from the cart. Deleted once the app has read the notice. */
  removidos: string | null = null;

  constructor(mundo: Mundo) {
    this.mundo = mundo;
    this.carrinhos = new Carrinhos(mundo);
    this.entregas = new Entregas(mundo);
    this.caixa = new Caixa(mundo);
  }

  /**
   * Creates the earlier purchases only at the first use: they need `mundo.compras`, which isn't set yet in the
   * constructor.
   */
  get todas(): CompraGuardada[] {
    // Returns the stored array itself, not a copy; the methods below add and remove purchases
    // through this getter.
    return (this.historico ??= criarHistorico(this.mundo));
  }

  aberta(clienteId: number | null): CompraGuardada | undefined {
    return this.todas.find(({ dono, compra_status_id }) => dono === clienteId && compra_status_id === EM_PROCESSO);
  }

  /**
   * A purchase of another customer gives the same 404 as an unknown id. An id that isn't a number
   * becomes NaN, which equals no id.
   */
  compra(request: FastifyRequest): CompraGuardada {
    const { compra } = request.params as { compra: string };
    const clienteId = clienteLogado(request);
    const achada = this.todas.find(({ id, dono }) => id === Number(compra) && dono === clienteId);
    if (!achada) throw new Recusa(404, 'Compra não encontrada.');
    return achada;
  }

  criar(dono: Dono & { clienteId: number }, centro: number, pedido: Criacao): CompraGuardada {
    const cadastro = this.mundo.conta.cadastro(dono.clienteId);
    const carrinho = this.carrinhos.porId(pedido.carrinho_id);
    // An unknown cart, an empty cart and a cart of somebody else get the same answer.
    if (!carrinho?.linhas.length || carrinho.dono !== chaveDoDono(dono))
      throw new Recusa(422, 'O carrinho está vazio.');
    if (this.aberta(dono.clienteId)) throw new Recusa(422, 'Já existe uma compra em processo.');
    const endereco = cadastro.enderecos.find(({ id }) => id === pedido.endereco_id);
    const autonoma = centro === LOJA_AUTONOMA;
    // Only an autonomous store sells without an address, because nothing is delivered there.
    if (!endereco && !autonoma) throw new Recusa(422, 'Escolha um endereço seu.');
    this.carrinhos.conferirCentro(carrinho, centro);
    // Checks type and slot again on the server, with the weight of the cart as it is now. An
    // autonomous store skips this; the test for `endereco` serves the type checker, since a
    // missing address was refused above.
    const horario =
      autonoma || !endereco
        ? undefined
        : this.entregas.escolher(pedido.tipo_entrega_id, pedido.data_entrega, {
            centro,
            cep: endereco.cep,
            peso: pesoDe(carrinho.linhas),
          }).horario;

    const compra = montarCompra(
      this.mundo,
      cadastro,
      this.novaCompra(),
      carrinho,
      autonoma ? RETIRADA : pedido.tipo_entrega_id,
    );
    // The stored fee stays null if none was given, while the sum counts it as 0. Goods for 10.20,
    // freight of 7.90 and a fee of 2.50 make 20.60.
    const taxa = pedido.taxa_de_servico ?? 0;
    // Replaces defaults from `montarCompra`: the first address by the chosen one, and the assumed
    // delivery time by the slot, or by null if there is no slot.
    Object.assign(compra, {
      endereco,
      loja_autonoma: autonoma,
      taxa_de_servico: pedido.taxa_de_servico,
      concluir_compra: true,
      efetuar_cancelamento: true,
      valor_final: centavos(compra.valor_final + taxa),
      ...(horario ? quandoChega(horario) : { data_entrega: null, data_entrega_formatada: null }),
      tipo_entrega: { ...compra.tipo_entrega, horario_selecionado: horario },
    });
    // New purchases go to the front. The cart is removed last, after everything that can refuse
    // the purchase.
    this.todas.unshift(compra);
    this.carrinhos.remover(carrinho);
    return compra;
  }

  /** Saves an exchange or a return as a new purchase. */
  solicitar(clienteId: number, solicitacao: Solicitacao): CompraGuardada {
    const { tipo_compra, endereco_id, parent_id, tipo_entrega_id, data_entrega, produtos_formatados } = solicitacao;
    const origem = this.todas.find(({ id, dono }) => id === parent_id && dono === clienteId);
    // Exchange and return are allowed separately: the sample purchase 8703 can be returned but not
    // exchanged. `!origem` tells the type checker that the purchase exists from here on.
    if (!(tipo_compra === 'T' ? origem?.efetuar_troca : origem?.efetuar_devolucao) || !origem)
      throw new Recusa(422, 'Esta compra não pode mais ser trocada ou devolvida.');
    if (origem.endereco.id !== endereco_id) throw new Recusa(422, 'O endereço não é o da compra.');
    const linhas = produtos_formatados.map((produto) => {
      const linha = origem.linhas.find(({ mercadoria_id }) => mercadoria_id === produto.produto_id);
      const { quantidade_informada: quantidade, compra_reposicao_motivo_id } = produto;
      // Written as a negated range so that NaN is refused too. If 2 units were bought, 1 and 2
      // pass and 3 is refused.
      if (!linha || !(quantidade >= 1 && quantidade <= linha.quantidade))
        throw new Recusa(422, 'A quantidade não é a da compra.');
      // The reason must belong to the kind of request: '3' is valid for a return but not for an
      // exchange. The ids arrive as text.
      if (!motivos[tipo_compra].some(({ id }) => String(id) === compra_reposicao_motivo_id))
        throw new Recusa(422, 'Escolha o motivo.');
      // The first three values are defaults that the original line replaces; the requested
      // quantity comes last so that it wins over the bought one.
      return { item_id: 0, observacao: '', tipo: 1, ...linha, quantidade } as Linha;
    });
    const carrinho = { centro: origem.centro_distribuicao_id, linhas };
    const trajeto = { centro: carrinho.centro, cep: origem.endereco.cep, peso: pesoDe(linhas) };
    const { horario } = this.entregas.escolher(tipo_entrega_id, data_entrega, trajeto);
    const cadastro = this.mundo.conta.cadastro(clienteId);
    const pedido = montarCompra(this.mundo, cadastro, this.novaCompra(), carrinho, tipo_entrega_id);
    // The request skips the state "in process", so it doesn't block a new purchase and can't be
    // turned back into a cart.
    Object.assign(pedido, {
      tipo_compra,
      compra_status_id: AGUARDANDO,
      status_cliente: 'Aguardando atendimento',
      tipo_entrega: { ...pedido.tipo_entrega, horario_selecionado: horario },
    });
    this.todas.unshift(pedido);
    return pedido;
  }

  /**
   * Turns the purchase into a cart again, without products that are sold out by now. If the customer already has a cart
   * with products, the purchase is only deleted.
   */
  devolver(compra: CompraGuardada): void {
    if (compra.compra_status_id !== EM_PROCESSO) throw new Recusa(422, 'Esta compra já foi finalizada.');
    // `compra` must be the object from the list: for a copy, `indexOf` gives -1 and `splice` would
    // remove the last purchase.
    this.todas.splice(this.todas.indexOf(compra), 1);
    const dono = `cliente ${compra.dono}`;
    if (this.carrinhos.do(dono)?.linhas.length) return;
    const centro = compra.centro_distribuicao_id;
    // Sold-out products are filtered out first because `mudar` throws for an unavailable product,
    // which would stop the refill halfway. An empty cart of the customer is replaced.
    this.carrinhos.criar(
      dono,
      centro,
      compra.linhas.filter(({ mercadoria_id }) => !this.mundo.catalogo.emFalta(mercadoria_id, centro)),
    );
  }

  /**
   * Puts products into the cart. In the result, `itemNaoAtualizados` lists the products that the store can't sell now.
   */
  incluir(dono: Dono, centro: number, itens: Mudanca[]) {
    const carrinho = this.carrinhos.paraMudar(chaveDoDono(dono), centro);
    const indisponiveis = itens.flatMap(({ mercadoria_id, quantidade }) => {
      const mercadoria = this.mundo.catalogo.emFalta(mercadoria_id, centro);
      return mercadoria ? [{ mercadoria, quantidade }] : [];
    });
    const ids = new Set(indisponiveis.map(({ mercadoria }) => mercadoria.produto_id));
    const linhas = itens
      .filter(({ mercadoria_id }) => !ids.has(mercadoria_id))
      .flatMap(({ mercadoria_id, quantidade }) => {
        // `mudar` sets a total, so the present quantity is added here: 2 in the cart and 3 more
        // give 5. The line is read again for each entry, so a product listed twice adds up.
        const antes = carrinho.linhas.find((uma) => uma.mercadoria_id === mercadoria_id)?.quantidade ?? 0;
        return this.carrinhos.mudar(carrinho, { mercadoria_id, quantidade: antes + quantidade }) ?? [];
      });
    const todos = this.carrinhos.itens(carrinho);
    return {
      carrinho: this.carrinhos.resumo(carrinho),
      itemAtualizado: todos.filter(({ item_id }) => linhas.some((linha) => linha.item_id === item_id)),
      itemNaoAtualizados: indisponiveis,
    };
  }

  /**
   * Once the status has changed, `aberta` no longer finds the purchase, so the customer can start
   * another, and `devolver` refuses it.
   */
  finalizar(compra: CompraGuardada): void {
    Object.assign(compra, {
      compra_status_id: AGUARDANDO,
      status_cliente: 'Aguardando atendimento',
      concluir_compra: false,
      efetuar_cancelamento: true,
    });
    this.caixa.usarDescontos(compra);
  }
}
