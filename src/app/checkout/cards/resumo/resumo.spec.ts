/*
 * Tests the summary cards through their rendered text and their outputs, not through their class
 * members. A shared helper renders a card with given inputs, records what it emits, and lets a
 * test change inputs later. Each group wraps that helper with its own defaults, so a case names
 * just what differs. The expected texts therefore also cover the child components and pipes that
 * the cards use.
 */
import { inputBinding, outputBinding, signal, type Type } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { CardEntregaRetiradaComponent } from '@app/checkout/cards/resumo/card-entrega-retirada.component';
import { CardPerguntasSobreCompraComponent } from '@app/checkout/cards/resumo/card-perguntas-sobre-compra.component';
import { CardResumoProdutosComponent } from '@app/checkout/cards/resumo/card-resumo-produtos.component';
import { IsApp } from '@app/core/environment/tokens';
import { texto } from '@app/testing/texto';

/**
 * Renders a card and logs its outputs as pairs of name and value, in the order they fire. Just the
 * inputs named in `inicio` are bound; the others keep the component's defaults. An input that a
 * test wants to change later must therefore be in `inicio` from the start.
 */
const abrir = (card: Type<unknown>, inicio: Record<string, unknown>, saidas: string[]) => {
  TestBed.configureTestingModule({ providers: [{ provide: IsApp, useValue: false }] });
  // The bindings read this signal on change detection, so replacing its value is enough to change
  // the card's inputs.
  const entradas = signal(inicio);
  const eventos: [string, unknown][] = [];
  const fixture = TestBed.createComponent(card, {
    bindings: [
      ...Object.keys(inicio).map((nome) => inputBinding(nome, () => entradas()[nome])),
      ...saidas.map((nome) => outputBinding(nome, (valor) => eventos.push([nome, valor]))),
    ],
  });
  fixture.detectChanges();
  const tela: HTMLElement = fixture.nativeElement;
  return {
    tela,
    eventos,
    // Queries afresh on each call, so the result reflects the view after the latest change. The
    // same goes for `botoes`.
    textos: (seletor: string) => [...tela.querySelectorAll(seletor)].map(texto),
    botoes: () => [...tela.querySelectorAll('button')],
    // Merges the new values over the earlier ones: inputs that aren't named keep their value.
    mudar: (novas: Record<string, unknown>) => {
      entradas.update((antes) => ({ ...antes, ...novas }));
      fixture.detectChanges();
    },
  };
};

describe('products of a purchase', () => {
  const abrirProdutos = (produtos: object[], limit = 2) =>
    abrir(CardResumoProdutosComponent, { produtos, limit }, [
      'itemProdutoClick',
      'verProdutosClick',
      'adicionarProdutosClick',
    ]);
  // The two prices differ, so the shown text tells which of them was used.
  const cafe = { id: 1, descricao: 'Café', quantidade: 2, preco: 12, preco_venda: 10 };

  // Each case overrides fields of `cafe`. A `preco_venda` of 0 falls back to `preco`, 12, and a
  // `desconto` of 0 leaves the price at 10. The gift with a discount shows no current price, but
  // keeps the earlier one.
  it.each<[string, object, string]>([
    ['at its selling price', {}, 'Café 2 x R$ 10,00'],
    ['without a selling price', { preco_venda: 0 }, 'Café 2 x R$ 12,00'],
    ['with a discount', { desconto: 8 }, 'Café 2 x R$ 8,00 R$ 10,00'],
    ['with a discount of nothing', { desconto: 0 }, 'Café 2 x R$ 10,00'],
    ['a gift', { brinde: true }, 'Café Brinde'],
    ['a gift with a discount', { brinde: true, desconto: 8 }, 'Café Brinde R$ 10,00'],
  ])('shows a product %s', (_, mudanca, esperado) => {
    const { textos } = abrirProdutos([{ ...cafe, ...mudanca }]);
    expect(textos('qor-card-resumo-produtos-item')).toEqual([esperado]);
  });

  // The limit of 2 hides the third product, yet the count is 2 + 1 + 2 = 5.
  it('shows the first products, counts all of them, and leads to the others', () => {
    // Differs from `cafe`, so the logged event proves that the second row handed out its own
    // product.
    const brinde = { ...cafe, brinde: true, quantidade: 1 };
    const { tela, textos, botoes, eventos } = abrirProdutos([cafe, brinde, cafe]);
    expect(textos('qor-card-resumo-produtos-item')).toEqual(['Café 2 x R$ 10,00', 'Café Brinde']);
    expect(texto(tela)).toContain('Produtos 5 itens');

    botoes()[0]?.click();
    tela.querySelectorAll<HTMLElement>('qor-card-resumo-produtos-item')[1]?.click();
    // Compares the whole log, so an extra `adicionarProdutosClick` from either click would fail
    // the test.
    expect(eventos).toEqual([
      ['verProdutosClick', undefined],
      ['itemProdutoClick', brinde],
    ]);
  });

  // Without products the card's own button gets an empty text and isn't shown, which leaves the
  // one in the empty list.
  it('asks for products where there are none', () => {
    const { botoes, eventos } = abrirProdutos([]);
    expect(botoes().map(texto)).toEqual(['Adicionar produtos na lista']);
    botoes()[0]?.click();
    expect(eventos).toEqual([['adicionarProdutosClick', undefined]]);
  });
});

describe('delivery or pick-up of a purchase', () => {
  const casa = { titulo: 'Casa', logradouro: 'Rua A', numero: '10', complemento: 'Ap. 2', bairro: 'Centro' };
  // The empty `complemento` checks that the second line becomes "Norte", without a leading comma.
  const trabalho = { titulo: 'Trabalho', logradouro: 'Rua B', numero: '20', complemento: '', bairro: 'Norte' };
  const expressa = { descricao: 'Expressa', frete: 12, desconto: 2 };
  const balcao = { descricao: 'Balcão', frete: 0, desconto: 0, endereco_retirada: 'Doca 3' };
  const centroDistribuicao = { endereco: { logradouro: 'Av. Brasil', numero: '500' } };

  // Starts as an editable delivery to `casa` without a type. `centroDistribuicao` is named
  // although undefined, so that it is bound too.
  const abrirEntrega = (entradas: Record<string, unknown>) =>
    abrir(
      CardEntregaRetiradaComponent,
      {
        endereco: casa,
        tipoEntrega: null,
        isRetirada: false,
        isLojaAutonoma: false,
        editable: true,
        centroDistribuicao: undefined,
        dataEntregaFormatada: 'Hoje',
        ...entradas,
      },
      ['alterarEnderecoClick', 'alterarTipoEntregaClick'],
    );

  // Each case gives a name, the changed inputs, the expected paragraphs and the expected button
  // texts. The freight of `expressa` is 12 - 2 = 10, and a null freight reads "a calcular". The
  // pick-up address of the type wins over that of the centre. For the autonomous store the title
  // equals the street line, so the street appears once, and the type isn't shown although it is
  // set.
  it.each<[string, Record<string, unknown>, string[], string[]]>([
    [
      'a delivery',
      { tipoEntrega: expressa },
      ['Entregar em Casa Rua A, 10 Ap. 2, Centro', 'Expressa Hoje R$ 10,00'],
      ['Alterar', 'Alterar'],
    ],
    [
      'a delivery without a type',
      {},
      ['Entregar em Casa Rua A, 10 Ap. 2, Centro'],
      ['Alterar', 'Escolher e agendar entrega'],
    ],
    ['a pick-up without anything', { endereco: null, isRetirada: true }, [], ['Escolher e agendar retirada']],
    [
      'a pick-up at the counter of its type',
      { isRetirada: true, tipoEntrega: balcao, centroDistribuicao, editable: false },
      ['Retirar em Doca 3', 'Balcão Hoje Grátis'],
      [],
    ],
    [
      'a pick-up at the centre',
      { isRetirada: true, tipoEntrega: { ...expressa, frete: null }, centroDistribuicao, editable: false },
      ['Retirar em Av. Brasil, 500', 'Expressa Hoje a calcular'],
      [],
    ],
    [
      'an autonomous store',
      { endereco: { ...trabalho, titulo: 'Rua B, 20' }, isLojaAutonoma: true, tipoEntrega: expressa, editable: false },
      ['Retirar em Rua B, 20 Norte'],
      [],
    ],
  ])('shows %s', (_, entradas, linhas, nomes) => {
    const { textos, botoes } = abrirEntrega(entradas);
    expect(textos('p')).toEqual(linhas);
    expect(botoes().map(texto)).toEqual(nomes);
  });

  // Changes the inputs one after the other on the same card, to show that the place is derived
  // anew from the current inputs and not from the order in which they arrived.
  it('shows the place of the pick-up, whichever of type and address comes later', () => {
    const { textos, mudar } = abrirEntrega({ isRetirada: true, tipoEntrega: balcao });
    mudar({ endereco: trabalho });
    expect(textos('p')[0]).toBe('Retirar em Doca 3');
    // Neither the type nor a centre has a pick-up address now, so the customer's address is the
    // fallback, even though this is still a pick-up.
    mudar({ endereco: casa, tipoEntrega: { ...balcao, endereco_retirada: '' } });
    expect(textos('p')[0]).toBe('Retirar em Casa Rua A, 10 Ap. 2, Centro');
    mudar({ isRetirada: false, endereco: trabalho, tipoEntrega: expressa });
    expect(textos('p')[0]).toBe('Entregar em Trabalho Rua B, 20 Norte');
  });

  // With a type set, the first button changes the address and the second the type. Once the type
  // is null, the second button is the one for choosing a type; it uses the same output and hands
  // out null.
  it('hands out what is to be changed', () => {
    const { botoes, eventos, mudar } = abrirEntrega({ tipoEntrega: expressa });
    botoes().forEach((botao) => botao.click());
    mudar({ tipoEntrega: null });
    botoes()[1]?.click();
    expect(eventos).toEqual([
      ['alterarEnderecoClick', casa],
      ['alterarTipoEntregaClick', expressa],
      ['alterarTipoEntregaClick', null],
    ]);
  });
});

it('shows the questions about a purchase with their answers', () => {
  // Covers a given answer, an empty one and a missing one; the last two must look the same.
  const perguntas = [
    { id: 1, pergunta: 'Sacola?', cliente_pergunta_resposta: { resposta: 'Papel' } },
    { id: 2, pergunta: 'Troca?', cliente_pergunta_resposta: { resposta: '' } },
    { id: 3, pergunta: 'Recado?' },
  ];
  // `button` is passed as an empty text so that it is bound and can be set further down.
  const { textos, botoes, eventos, mudar } = abrir(CardPerguntasSobreCompraComponent, { perguntas, button: '' }, [
    'buttonClick',
  ]);
  expect(textos('dt')).toEqual(['Sacola?', 'Troca?', 'Recado?']);
  expect(textos('dd')).toEqual(['Papel', 'Sem resposta', 'Sem resposta']);
  expect(botoes()).toEqual([]);
  mudar({ button: 'Editar respostas' });
  botoes()[0]?.click();
  expect(eventos).toEqual([['buttonClick', undefined]]);
});
