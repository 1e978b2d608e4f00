import { importProvidersFrom } from '@angular/core';
import { CarrinhoItensFacade } from '@app/state/cart-checkout/carrinho-itens/carrinho-itens.facade';
import { CarrinhoFacade } from '@app/state/cart-checkout/carrinho/carrinho.facade';
import { SubstituirProdutoFacade } from '@app/state/cart-checkout/substituir-produtos/substituir-produto.facade';
import { SubstituirProdutoModule } from '@app/state/cart-checkout/substituir-produtos/substituir-produto.module';
import { SubstituirProdutoService } from '@app/state/cart-checkout/substituir-produtos/substituir-produto.service';
import { type Produto } from '@app/core/models/produto';
import { type ItemNaoAtualizado, type ProdutoIndisponivel } from '@app/core/models/substituicao';
import { espero } from '@app/testing/espero';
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
  naPagina,
  PAO,
  pausa,
  vejo,
} from '@app/testing/visit';

const [TORRADA, PATE] = [9103, 9104];

it('keeps what is still being typed from the next product, offers nothing that is missing, and adds once', async () => {
  const { loja, enviados, feitos } = await abrirLoja();
  loja.mundo.compras.carrinhos.criar(`cliente ${ANA}`, CENTRO, [{ mercadoria_id: CESTA, quantidade: 1 }]);
  await entrar(loja);
  // Opened by a link, with nothing to replace.
  await abrirPagina('/substituir-produto');
  await naPagina('/loja');
  await abrirPagina('/loja');
  const itens = [TORRADA, PATE].map((id) => ({ mercadoria: loja.mundo.catalogo.existente(id, CENTRO), quantidade: 2 }));
  get(SubstituirProdutoService).openSubstituirProdutos(itens as unknown as ItemNaoAtualizado[]);
  await naPagina('/substituir-produto');
  await espero(() => expect(document.querySelector('qor-substituir-produto')).not.toBeNull());
  const pagina = await abrirPagina('/substituir-produto');
  const campo = () => pagina.querySelector<HTMLInputElement>('[role=searchbox]') ?? expect.fail('no search');
  const buscar = (termo: string) => {
    campo().value = termo;
    campo().dispatchEvent(new Event('input'));
  };

  await apertar(pagina, 'Sim, substituir produtos!');
  await vejo('1 de 2', pagina);
  buscar('torrada');
  await vejo('Torrada Tradicional', pagina);
  expect(pagina.textContent.split('Torrada Integral 140g')).toHaveLength(2); // the one to replace

  buscar('arroz');
  await apertar(pagina, 'Pular');
  await vejo('2 de 2', pagina);
  expect(campo().value).toBe('');
  await pausa(700);
  expect(feitos('/termo/arroz')).toEqual([]);

  const pular = [...pagina.querySelectorAll('button')].find(({ textContent }) => textContent.trim() === 'Pular');
  pular?.click();
  pular?.click();
  await espero(() => expect(enviados('atualizar_varios')).not.toEqual([]));
  expect(enviados('atualizar_varios')).toHaveLength(1);
});

it.each([
  // The store was chosen for what they replace.
  { havia: 0, ficam: 3 },
  { havia: 5, ficam: 8 },
])('adds the replacements to the $havia that the cart holds already', async ({ havia, ficam }) => {
  const { loja } = await abrirLoja([importProvidersFrom(SubstituirProdutoModule)]);
  if (havia) {
    loja.mundo.compras.carrinhos.criar(`cliente ${ANA}`, CENTRO, [{ mercadoria_id: PAO, quantidade: havia }]);
  }
  await entrar(loja);
  await ate(get(CarrinhoFacade).carrinho$, ({ quantidade }) => quantidade === havia);
  get(CarrinhoFacade).getAllCarrinho();
  await ate(get(CarrinhoItensFacade).lido$, Boolean);
  const [torrada, pate, pao] = [TORRADA, PATE, PAO].map((id) => loja.mundo.catalogo.existente(id, CENTRO));
  const substituicao = get(SubstituirProdutoFacade);
  substituicao.inserirProdutosIndisponiveis([
    { ...torrada, quantidade: 2 },
    { ...pate, quantidade: 1 },
  ] as ProdutoIndisponivel[]);
  substituicao.definirProdutoSubstituto(TORRADA, 2, pao as Produto);
  substituicao.definirProdutoSubstituto(PATE, 1, pao as Produto);
  substituicao.adicionarItensAoCarrinho();
  await ate(get(CarrinhoFacade).carrinho$, ({ quantidade }) => quantidade === ficam);
});
