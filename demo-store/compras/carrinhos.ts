/*
 * Keeps the carts in a plain array and prices them on demand. A stored line holds the product's
 * id, quantity and note but no price; `itens` looks each line up in the catalogue again, so a
 * quantity change can change the unit price. Changes to lines go through `mudar`, which runs its
 * checks before it touches the cart. `criar` and `remover` keep the list at one cart per owner
 * key. Refusals are thrown as `Recusa`, which ends the call.
 */
import type { ItemCarrinho } from '@app/core/models/item-carrinho';
import type { Produto } from '@app/core/models/produto';
import { departamentos } from '../catalogo/dados.ts';
import { centavos } from '../catalogo/produtos.ts';
import { contador } from '../fio.ts';
import { Recusa } from '../http/recusa.ts';
import type { Dono, Mundo } from '../mundo.ts';
import { LOJA_AUTONOMA } from './locais.ts';

/** The customer's note on a product; for a combo, a note for each of its products, by the product's id. */
type Observacao = string | Record<number, string>;

/**
 * A stored line. `item_id` identifies the line and `mercadoria_id` the product or combo, so a
 * bought product and the same product as a gift can be two lines.
 */
export interface Linha {
  item_id: number;
  mercadoria_id: number;
  quantidade: number;
  observacao: Observacao;
  tipo: number;
  brinde?: boolean;
}

/**
 * `dono` is the key from `chaveDoDono`. `centro` is the store in which the products of all lines
 * are looked up.
 */
export interface CarrinhoGuardado {
  carrinho_id: number;
  dono: string;
  centro: number;
  linhas: Linha[];
}

/**
 * `quantidade` is the new total of the line, not an amount to add. A missing or null `observacao`
 * leaves the line's note as it is.
 */
export interface Mudanca {
  mercadoria_id: number;
  quantidade: number;
  observacao?: Observacao | null;
  tipo?: number;
  brinde?: boolean;
}

/**
 * The most units in one cart, summed over its lines, gifts included.
 */
const LIMITE = 999;

/**
 * The customer wins over the session if both are given. The prefixes keep customer 5 and a session
 * named "5" apart. `Compras.devolver` writes the customer form of this key itself, so both must
 * change together.
 */
export const chaveDoDono = ({ clienteId, sessaoId }: Dono): string => {
  if (clienteId !== null) return `cliente ${clienteId}`;
  if (sessaoId) return `sessao ${sessaoId}`;
  throw new Recusa(400, 'Sem cliente e sem "sessao-id" não há carrinho.');
};

/** Returns the weight in kg: each unit of a product weighs half a kilo. */
export const pesoDe = (linhas: readonly { quantidade: number }[]): number =>
  linhas.reduce((soma, { quantidade }) => soma + quantidade, 0) / 2;

/** Returns the price of one unit if `quantidade` units are bought, because offers can depend on the quantity. */
const precoUnitario = ({ preco, oferta }: Produto, quantidade: number): number => {
  if (!oferta) return preco;
  const minima = oferta.quantidade_minima ?? 1;
  if (oferta.tipo_oferta_id === 7) {
    // Searches the tiers from the last to the first, which needs them sorted by rising quantity.
    // With tiers at 3 and 6 units, 7 units get the tier of 6, and 2 units pay the normal price.
    // The copy is needed because `reverse` changes an array in place.
    const faixa = [...(oferta.faixas_precos ?? [])].reverse().find((uma) => quantidade >= uma.quantidade);
    return faixa?.valor ?? preco;
  }
  if (oferta.tipo_oferta_id === 5) {
    // Counts the free units of complete groups. With a group of 3 of which 2 are paid, 7 units
    // make 2 groups and 2 free units, so the unit price is `preco` * 5 / 7. The division needs a
    // quantity above 0, which `mudar` ensures for stored lines.
    const gratis = Math.floor(quantidade / minima) * (minima - (oferta.quantidade_pagar ?? minima));
    return (preco * (quantidade - gratis)) / quantidade;
  }
  return quantidade >= minima ? oferta.preco_oferta : preco;
};

/** Each customer or anonymous session has one cart, with products of a single store. */
export class Carrinhos {
  private readonly mundo: Mundo;
  private readonly todos: CarrinhoGuardado[] = [];
  /**
   * The examples in exemplos.ts address the first cart as 7001 and the first line as 6001, so they
   * depend on these two start values.
   */
  private readonly novoCarrinho = contador(7000);
  private readonly novaLinha = contador(6000);

  constructor(mundo: Mundo) {
    this.mundo = mundo;
  }

  do(dono: string): CarrinhoGuardado | undefined {
    return this.todos.find((carrinho) => carrinho.dono === dono);
  }

  porId(carrinhoId: number): CarrinhoGuardado | undefined {
    return this.todos.find(({ carrinho_id }) => carrinho_id === carrinhoId);
  }

  /**
   * The old cart goes first, because `do` returns the first match and would keep finding it. If a
   * change is refused, the error leaves the loop and the new cart stays listed with the lines
   * added so far.
   */
  criar(dono: string, centro: number, mudancas: Mudanca[] = []): CarrinhoGuardado {
    this.remover(this.do(dono));
    const carrinho: CarrinhoGuardado = { carrinho_id: this.novoCarrinho(), dono, centro, linhas: [] };
    this.todos.push(carrinho);
    for (const mudanca of mudancas) this.mudar(carrinho, mudanca);
    return carrinho;
  }

  remover(carrinho: CarrinhoGuardado | undefined): void {
    const lugar = carrinho ? this.todos.indexOf(carrinho) : -1;
    // Without this check, an index of -1 would make `splice` remove the last cart in the list.
    if (lugar >= 0) this.todos.splice(lugar, 1);
  }

  /** Returns the owner's cart, or creates a cart. Throws if the cart has products of another store than `centro`. */
  paraMudar(dono: string, centro: number): CarrinhoGuardado {
    const carrinho = this.do(dono);
    if (!carrinho) return this.criar(dono, centro);
    this.conferirCentro(carrinho, centro);
    // Has an effect only for an empty cart, which may move to another store; for a cart with
    // products, the check above has already required the same store.
    carrinho.centro = centro;
    return carrinho;
  }

  /**
   * An empty cart passes for each store. The refusal carries the store and the priced items of the
   * existing cart.
   */
  conferirCentro(carrinho: CarrinhoGuardado, centro: number): void {
    if (carrinho.centro === centro || !carrinho.linhas.length) return;
    throw new Recusa(422, {
      error: {
        message: 'Você já tem um carrinho em outra loja.',
        carrinho_id: carrinho.carrinho_id,
        loja_autonoma: carrinho.centro === LOJA_AUTONOMA,
        centro_distribuicao_id: carrinho.centro,
        itens: this.itens(carrinho),
      },
    });
  }

  /** Sets a line's quantity; 0 removes the line. */
  mudar(carrinho: CarrinhoGuardado, mudanca: Mudanca): Linha | undefined {
    const { mercadoria_id, quantidade, observacao, brinde = false } = mudanca;
    // A line without `brinde` counts as not a gift, so changing a bought product leaves its gift
    // line alone.
    const daMudanca = (linha: Linha) => linha.mercadoria_id === mercadoria_id && (linha.brinde ?? false) === brinde;
    const mercadoria =
      this.mundo.catalogo.produto(mercadoria_id, carrinho.centro) ??
      this.mundo.catalogo.combo(mercadoria_id, carrinho.centro);
    if (!mercadoria) throw new Recusa(422, { error: { message: 'Produto não encontrado nesta loja.' } });
    // A catalogue entry with its own type decides. Otherwise the type comes from the change, or is
    // 1, and the comparison below can't fail.
    const tipo = 'tipo' in mercadoria ? mercadoria.tipo : (mudanca.tipo ?? 1);
    if ((mudanca.tipo ?? tipo) !== tipo) throw new Recusa(422, { error: { message: 'O produto é de outro tipo.' } });
    if ('disponivel' in mercadoria && !mercadoria.disponivel) {
      throw new Recusa(422, { error: { message: `O produto ${mercadoria.descricao} está indisponível.` } });
    }
    if (quantidade > mercadoria.quantidade_maxima) {
      throw new Recusa(422, { error: { message: `A quantidade máxima é ${mercadoria.quantidade_maxima}.` } });
    }
    // The changed line is left out of the sum because its quantity is replaced, not increased.
    // With 990 units in the other lines, 9 are accepted and 10 are refused.
    const outras = carrinho.linhas.filter((linha) => !daMudanca(linha));
    if (outras.reduce((soma, linha) => soma + linha.quantidade, quantidade) > LIMITE) {
      throw new Recusa(422, { error: { message: `O carrinho leva até ${LIMITE} itens.`, limiteCarrinho: LIMITE } });
    }
    if (quantidade <= 0) {
      carrinho.linhas = outras;
      return undefined;
    }
    let linha = carrinho.linhas.find(daMudanca);
    if (!linha) {
      // The line starts with quantity 0 and gets its real one below, on the same path as an
      // existing line. The `brinde` key is added only for gifts, since spreading `false` adds
      // nothing.
      linha = {
        item_id: this.novaLinha(),
        mercadoria_id,
        quantidade: 0,
        observacao: '',
        tipo,
        ...(brinde && { brinde }),
      };
      carrinho.linhas.push(linha);
    }
    linha.quantidade = quantidade;
    if (observacao != null) linha.observacao = observacao;
    return linha;
  }

  itens({ linhas, centro }: CarrinhoGuardado, primeiro?: Linha): ItemCarrinho[] {
    // `primeiro` is compared by identity, so it must be the line object from this cart; a copy
    // would show the product twice.
    const ordem = primeiro ? [primeiro, ...linhas.filter((linha) => linha !== primeiro)] : linhas;
    return ordem.map((linha) => this.item(linha, centro));
  }

  /**
   * `quantidade` and `peso_total` include gifts, while `preco` counts them as 0. Three units weigh
   * 1.5 kg.
   */
  resumo(carrinho: CarrinhoGuardado) {
    const itens = this.itens(carrinho);
    return {
      carrinho_id: carrinho.carrinho_id,
      quantidade: itens.reduce((soma, { quantidade }) => soma + quantidade, 0),
      preco: this.total(itens),
      valor_minimo: Number(this.mundo.interruptores['valor_minimo']),
      peso_total: pesoDe(itens),
      loja_autonoma: carrinho.centro === LOJA_AUTONOMA,
      itens,
    };
  }

  total(itens: ItemCarrinho[]): number {
    return centavos(itens.reduce((soma, item) => soma + this.valor(item), 0));
  }

  /** `preco` is the price of one unit: a piece, or a weight such as 250 g. */
  private valor({ brinde, preco, quantidade }: ItemCarrinho): number {
    return brinde ? 0 : centavos(preco * quantidade);
  }

  private item(linha: Linha, centro: number): ItemCarrinho {
    const combo = this.mundo.catalogo.combo(linha.mercadoria_id, centro);
    if (combo) {
      const primeiro = combo.produtos[0];
      // The order of the spreads matters: the first product fills in fields that a combo lacks,
      // the line replaces its quantity and type, and the combo's own name, price and limits win
      // last. The notes move from the line to the products inside the combo.
      return {
        ...(primeiro as Produto),
        ...linha,
        produto_id: combo.oferta_id,
        descricao: combo.nome,
        imagem: `http://localhost:4400/files/produtos/${primeiro?.imagem}`,
        preco: combo.preco_oferta,
        preco_base: combo.preco_antigo,
        quantidade_maxima: combo.quantidade_maxima,
        classe_oferta: combo.classe_oferta,
        observacao: '',
        combo: {
          ...combo,
          produtos: combo.produtos.map((produto) => ({
            ...produto,
            observacao: (linha.observacao as Record<number, string>)[produto.produto_id] ?? '',
          })),
        },
      } as ItemCarrinho;
    }
    const produto = this.mundo.catalogo.existente(linha.mercadoria_id, centro);
    // A product knows only its section, so the department is the one that contains this section.
    const departamento = departamentos.find(({ secoes }) =>
      secoes.some(({ id }) => id === produto.classificacao_mercadologica_id),
    );
    const preco = centavos(precoUnitario(produto, linha.quantidade));
    return {
      ...produto,
      ...linha,
      preco,
      // False if the cart has too few units for the offer: some offers start at 3 units.
      em_oferta: !linha.brinde && preco < produto.preco,
      preco_base: produto.preco,
      departamento: { descricao: departamento?.descricao ?? 'Outros' },
    } as ItemCarrinho;
  }
}
