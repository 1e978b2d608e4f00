/*
 * Tests that open pages recover by themselves from reads that failed. Each test lets the demo
 * store answer chosen paths with 503, opens a page, then lifts the failures and calls
 * `avisarDeVolta`. The page must then show the data though nothing on it was pressed. The first
 * test goes through pages one by one, and the second follows a purchase up to the payment that is
 * sent.
 */
import { avisarDeVolta } from '@app/core/device/de-volta';
import { type FinalizacaoCompra } from '@app/core/models/finalizacao-compra';
import { dinheiro } from '@app/core/shared/pipes/dinheiro';
import { CompraEmProcessoFacade } from '@app/state/cart-checkout/compra-em-processo/compra-em-processo.facade';
import { FormaPagamentosFacade } from '@app/state/cart-checkout/forma-pagamentos/forma-pagamentos.facade';
import { agenda } from '@app/testing/demo-store';
import { espero } from '@app/testing/espero';
import { texto } from '@app/testing/texto';
import {
  abrirLoja,
  abrirPagina,
  ANA,
  apertar,
  ate,
  CENTRO,
  CESTA,
  entrar,
  get,
  iniciar,
  naPagina,
  vejo,
} from '@app/testing/visit';

/** The total as the page shows it, but with normal spaces. */
const total = (valor: number) => `Total ${dinheiro(valor)}`.replaceAll('\u00a0', ' ');

/**
 * Matches either of two error texts. The first test uses it twice: to see that the read failed,
 * and later that the error has gone.
 */
const SEM_LEITURA = /Não foi possível carregar|Erro ao tentar acessar/;

describe('what couldn’t be read comes once the connection is back, without a press', () => {
  it.each<[url: string, leitura: string, vem: string]>([
    ['/minha-conta', '/cliente/index', 'Ana Souza'],
    ['/minha-conta/historico-de-compras', '/loja/compras/N', '8704'],
    ['/minha-conta/detalhes-compra/8704', '/loja/compra/8704', 'Repetir Compra'],
    ['/cashback', '/cashback/extrato', 'Resgate na compra 8701'],
    ['/iframe/71', '/injecao_iframe/71', 'Sorteio de Verão'],
    ['/minhas-listas', '/minhas_listas', 'Compras do mês'],
    ['/minhas-listas/detalhes/31', '/personalizadas/31/itens', 'Ver itens'],
    ['/produto/9003/pao', '/detalhes', 'R$'],
    ['/resumo-compra/perguntas/pagamento', '/clientes/perguntas', 'Salvar'],
  ])('at %s', async (url, leitura, vem) => {
    const { loja } = await abrirLoja();
    await entrar(loja, ANA);
    // Comes after the login, so that the login itself isn't disturbed, and before the page opens,
    // so that its first read fails.
    loja.ligar({ falhar: { [leitura]: 503 } });
    await iniciar(loja);
    const pagina = await abrirPagina(url);
    // Without this check, the test would also pass if the page had never failed to read anything.
    await vejo(SEM_LEITURA, pagina);
    // The failures must end before `avisarDeVolta` is called, or a repeated read would get 503
    // again.
    loja.ligar({ falhar: {} });
    avisarDeVolta();
    await espero(() => expect(texto(pagina)).not.toMatch(SEM_LEITURA));
    await vejo(vem, pagina);
  });

  it('at the payment: what is due is lower then, and that is paid', async () => {
    const { loja, enviados } = await abrirLoja();
    const { compras } = loja.mundo;
    // Creates the purchase directly in the demo store, with two units of `CESTA`, so that the test
    // needn't go through the cart pages.
    const compra = compras.criar({ clienteId: ANA, sessaoId: '' }, CENTRO, {
      carrinho_id: compras.carrinhos.criar(`cliente ${ANA}`, CENTRO, [{ mercadoria_id: CESTA, quantidade: 2 }])
        .carrinho_id,
      endereco_id: 503,
      tipo_entrega_id: 12,
      data_entrega: agenda(12)[1]?.key ?? null,
      taxa_de_servico: null,
    });
    // Only the discounts and offers fail. The purchase and the payment methods can still be read,
    // so the page shows a total.
    loja.ligar({ falhar: { '/loja/descontos/index': 503, '/verificarOfertas': 503 } });
    await entrar(loja, ANA);
    await ate(get(CompraEmProcessoFacade).compraEmProcesso$, Boolean);
    const pagina = await abrirPagina('/pagamento');
    const formas = get(FormaPagamentosFacade);
    formas.getFormaPagamentos();
    await ate(formas.formaPagamentos$, ({ length }) => length > 0);
    formas.selectFormaPagamento(31);
    const devido = () => texto(pagina.querySelector('.total') ?? expect.fail('no total'));
    // While the discounts are missing, the page asks for the full `valor_final`.
    await espero(() => expect(devido()).toBe(total(compra.valor_final)));

    loja.ligar({ falhar: {} });
    avisarDeVolta();
    await espero(() => expect(texto(pagina)).toContain('Desconto por Fidelidade'));
    // Read once the discount is on the page and before the press, which leads to another page.
    const visto = devido();
    await apertar(pagina, 'Finalizar Compra');
    await naPagina(`/compra-finalizada/${compra.id}`);
    const [enviada] = enviados('/loja/compras/processo/') as FinalizacaoCompra[];
    // The amount sent is formatted like the total on the page, so the two can be compared as text.
    expect(total(enviada?.compra_pagamentos[0]?.valor ?? 0)).toBe(visto);
  });
});
