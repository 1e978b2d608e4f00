/*
 * Tests purchases from cart to payment against one demo store that is reset before each test.
 * `comprar` fills a cart and turns it into a purchase, and the tests check which deliveries are
 * refused and what a payment must cover. The expected amounts rest on the store's demo prices.
 */
import assert from 'node:assert/strict';
import { beforeEach, describe, test } from 'node:test';
import { criarLoja } from '../loja.ts';
import type { Finalizacao } from './caixa.ts';
import { agenda, RETIRADA } from './locais.ts';

const loja = criarLoja();
const dono = { clienteId: 1001, sessaoId: '' };
const [AGENDADA, EXPRESSA] = [11, 12];
const [CASA, TRABALHO, PRAIA] = [501, 502, 503];
const [PIX, DINHEIRO] = [26, 1];

/**
 * The key 'cliente 1001' must be the one that `chaveDoDono` makes from `dono`, or the purchase is
 * refused as an empty cart.
 */
const comprar = (centro: number, endereco_id: number, tipo_entrega_id: number) => {
  const { carrinho_id } = loja.mundo.compras.carrinhos.criar('cliente 1001', centro, [
    { mercadoria_id: 9003, quantidade: 2 },
  ]);
  // Takes the second slot, or the first if there is no other. The key must match a slot of the
  // same delivery type.
  const data_entrega = agenda(tipo_entrega_id)[1]?.key ?? agenda(tipo_entrega_id)[0]?.key ?? null;
  const pedido = { carrinho_id, endereco_id, tipo_entrega_id, data_entrega, taxa_de_servico: null };
  return loja.mundo.compras.criar(dono, centro, pedido);
};

describe('a purchase', () => {
  // A purchase left in process would make the next `criar` for this customer fail.
  beforeEach(() => loja.reset());

  test('is delivered only by a store that serves the address, and only to an address of the customer', () => {
    assert.throws(() => comprar(1, TRABALHO, AGENDADA), /não está disponível/);
    assert.throws(() => comprar(2, CASA, EXPRESSA), /não está disponível/);
    assert.throws(() => comprar(1, 1, AGENDADA), /endereço seu/);
    // The same store and address as in the first refusal, but pick-up is offered for each CEP. The
    // refused calls above saved no purchase that could block this one.
    assert.equal(comprar(1, TRABALHO, RETIRADA).frete, 0);
  });

  test('costs the freight of the delivery type in the payment request, and keeps every payment', () => {
    const { caixa } = loja.mundo.compras;
    const compra = comprar(1, PRAIA, AGENDADA);
    const pagar = (valor: number, forma_pagamento_id: number, tipo: number) =>
      caixa.pagar(compra, {
        ...{
          id: compra.id,
          cupons: [],
          codigo: null,
          entrega: { id: tipo, data_entrega: agenda(tipo)[2]?.key ?? null },
        },
        compra_pagamentos: [{ valor, forma_pagamento_id, carteira_digital: forma_pagamento_id === PIX }],
      } satisfies Finalizacao);

    // Two breads cost 5.10 each, and the delivery 7.90 (express: 19.90). PIX gives 5 % discount on the breads.
    assert.equal(compra.valor_final, 18.1);
    // 17.59 is 10.20 less 0.51 discount plus 7.90 freight. Express needs 10.20 - 0.51 + 19.90 =
    // 29.59, so the payment is refused, and the next line checks that the freight stayed the same.
    assert.match(String(pagar(17.59, PIX, EXPRESSA).message), /não cobre o valor de 29.59/);
    assert.equal(compra.frete, 7.9);
    assert.equal(pagar(17.59, PIX, AGENDADA).success, true);
    assert.equal(pagar(30.1, DINHEIRO, EXPRESSA).success, true);
    assert.deepEqual([compra.frete, compra.valor_final, compra.tipo_entrega.id], [19.9, 30.1, EXPRESSA]);
    // The open PIX charge stays in the list, ahead of the later cash payment.
    assert.deepEqual(
      caixa.cobrancas.map(({ valor, estado }) => [valor, estado]),
      [
        [17.59, 'aberta'],
        [30.1, 'paga'],
      ],
    );
  });
});
