import { subMinutes } from 'date-fns';
import { agenda } from '@app/testing/demo-store';
import { abrirLoja, abrirPagina, ANA, apertar, CENTRO, digitar, entrar, PAO, pausa } from '@app/testing/visit';

const COMPRA = '/minha-conta/detalhes-compra/8705';
const vejo = (em: Element, texto: string) => vi.waitFor(() => expect(em.textContent).toContain(texto), 3000);

describe('a purchase that does not come', () => {
  it.each([
    ['', 'Rastrear Compra'],
    ['/itens', 'Bebidas'],
  ])(
    'is said to be missing, and is there on the next visit: "%s"',
    async (parte, conteudo) => {
      const { loja } = await abrirLoja();
      await entrar(loja);
      // The questions, which come after it, don't hide the failure.
      loja.ligar({ falhar: { 'loja/compra/8705': 422 }, demorar: { 'compra-respostas': 100 } });
      const pagina = await abrirPagina(COMPRA + parte);
      await vejo(pagina, 'Não foi possível carregar a compra.');
      await pausa(200);
      await vejo(pagina, 'Não foi possível carregar a compra.');
      loja.ligar({ falhar: {} });
      await abrirPagina('/menu');
      await vejo(await abrirPagina(COMPRA + parte), conteudo);
    },
    30_000,
  );
});

it('a purchase is cancelled once, though the button is pressed twice', async () => {
  const { enviados, loja } = await abrirLoja();
  await entrar(loja);
  const pagina = await abrirPagina('/minha-conta/detalhes-compra/8704');
  await vejo(pagina, 'Aguardando atendimento');
  await apertar(pagina, 'Mais opções');
  await apertar(pagina, 'Cancelar compra');
  await digitar(pagina, 'Informe suas observações', 'Desisti');
  await apertar(pagina, 'Confirmar', 2);
  await vejo(pagina, 'Cancelada');
  expect(enviados('/compras/delete/8704')).toEqual([{ observacao: 'Desisti' }]);
});

it('a purchase is cancelled only once no wallet’s code for it can be paid any more', async () => {
  const { enviados, loja } = await abrirLoja();
  const { compras } = loja.mundo;
  const { carrinho_id } = compras.carrinhos.criar(`cliente ${ANA}`, CENTRO, [{ mercadoria_id: PAO, quantidade: 2 }]);
  const entrega = { endereco_id: 503, tipo_entrega_id: 12, data_entrega: agenda(12)[1]?.key ?? null };
  const dono = { clienteId: ANA, sessaoId: '' };
  const compra = compras.criar(dono, CENTRO, { carrinho_id, ...entrega, taxa_de_servico: null });
  const codigo = { id: 1, carteira_digital: true, created: new Date().toISOString(), forma_pagamento: { id: 26 } };
  Object.assign(compra, { compra_pagamentos: [codigo] });
  loja.ligar({ nunca_paga: true });
  await entrar(loja);
  const pagina = await abrirPagina(`/minha-conta/detalhes-compra/${compra.id}`);
  const cancelar = async () => {
    await apertar(pagina, 'Mais opções');
    await apertar(pagina, 'Cancelar compra');
    await digitar(pagina, 'Informe suas observações', 'Desisti');
    await apertar(pagina, 'Confirmar');
  };
  await cancelar();
  await vejo(document.body, 'Sua compra está em processo de finalização.');
  expect(enviados('/compras/delete/')).toEqual([]);

  codigo.created = subMinutes(new Date(), 6).toISOString();
  await cancelar();
  await vejo(pagina, 'Cancelada');
}, 30_000);

it('a purchase and its place in the history are as the store has them now', async () => {
  const { loja } = await abrirLoja();
  await entrar(loja);
  const historico = await abrirPagina('/minha-conta/historico-de-compras');
  await vejo(historico, 'Compra 8704');
  const compras = loja.mundo.compras.todas;
  const antiga = compras.find(({ id }) => id === 8704) ?? expect.fail('no purchase');
  compras.unshift({ ...antiga, id: 8999 });
  Object.assign(antiga, { status_cliente: 'Em entrega', efetuar_cancelamento: false });

  const pagina = await abrirPagina('/minha-conta/detalhes-compra/8704');
  await vejo(pagina, 'Em entrega');
  await apertar(pagina, 'Mais opções');
  await vejo(pagina, 'Criar lista');
  expect(pagina.textContent).not.toContain('Cancelar compra');

  await abrirPagina('/minha-conta/historico-de-compras');
  await vejo(historico, 'Compra 8999');
  const numeros = () =>
    [...historico.querySelectorAll('qor-tab:first-child qor-compra-card b:first-child')].map(
      ({ textContent }) => textContent,
    );
  expect(numeros().indexOf('Compra 8999')).toBeLessThan(numeros().indexOf('Compra 8704'));
}, 30_000);
