/*
 * Checks that a reply with status 200 still counts as a failure when its body says `success:
 * false` or lacks the data asked for. Each test starts with `abrirComPao`, tells `loja.ligar`
 * which bodies to send for which addresses, makes requests through the facades or a page, and
 * looks at the messages or the state. An empty `responder` then lets the requests succeed, which
 * proves that a failure doesn't stop later ones.
 */
import { importProvidersFrom } from '@angular/core';
import { type Lista } from '@app/core/models/lista';
import { CompraStatus } from '@app/core/models/tabelas/compra-status';
import { CarrinhoItensFacade } from '@app/state/cart-checkout/carrinho-itens/carrinho-itens.facade';
import { CarrinhoFacade } from '@app/state/cart-checkout/carrinho/carrinho.facade';
import { CepFacade } from '@app/state/cart-checkout/cep/cep.facade';
import { EnderecoFacade } from '@app/state/cart-checkout/endereco/endereco.facade';
import { CompraFacade } from '@app/state/catalogue-customer/compra/compra.facade';
import { CompraStateModule } from '@app/state/catalogue-customer/compra/compra.module';
import { ListaFacade } from '@app/state/catalogue-customer/lista/lista.facade';
import { ListaStateModule } from '@app/state/catalogue-customer/lista/lista.module';
import { espero } from '@app/testing/espero';
import {
  abrirLoja,
  abrirPagina,
  apertar,
  ate,
  digitar,
  entrar,
  get,
  PAO,
  pausa,
  responder,
  vejo,
} from '@app/testing/visit';

describe('what the store refuses with status 200', () => {
  // The cart is created before `entrar`, and the wait ends only when its one item has reached the
  // app: a request sent earlier could meet a cart that isn't loaded yet.
  const abrirComPao = async () => {
    const { loja } = await abrirLoja([importProvidersFrom(CompraStateModule, ListaStateModule)]);
    loja.mundo.compras.carrinhos.criar('cliente 1001', 1, [{ mercadoria_id: PAO, quantidade: 1 }]);
    await entrar(loja);
    await ate(get(CarrinhoFacade).carrinho$, ({ quantidade }) => quantidade === 1);
    return loja;
  };
  const avisos = () => [...document.querySelectorAll('qor-message')].map(({ textContent }) => textContent.trim());

  // Each row holds the test's name, the address whose reply is replaced, the request, and the text
  // shown on success.
  it.each<[string, string, () => unknown, string]>([
    [
      'a deleted list',
      '/listas/delete',
      async () => {
        // `pedir` runs three times in a row: the dialog of the run before must be gone, or
        // `responder` could press the button of the old one.
        await espero(() => expect(document.querySelector('qor-dialog')).toBeNull());
        get(ListaFacade).excluirLista({ lista_id: 31, nome: 'Do mês' } as Lista);
        return responder('Excluir lista!');
      },
      'Lista excluida com sucesso',
    ],
    [
      'a cancelled purchase',
      '/compras/delete',
      () => get(CompraFacade).cancelarCompra(8704, CompraStatus.AGUARDANDO_ATENDIMENTO, ''),
      'Compra cancelada com sucesso!',
    ],
    [
      'a deleted address',
      '/enderecos/502',
      () => get(EnderecoFacade).deleteEndereco(502).subscribe(),
      'Endereço removido',
    ],
    [
      'a notice about a CEP',
      '/solicitacao_ceps',
      () => get(CepFacade).addSolicitacaoCep('05005000', 'ana@mercado-demo.example'),
      'Seu email foi cadastrado com sucesso.',
    ],
    [
      'one more in the cart',
      '/atualizar_item',
      () => get(CarrinhoItensFacade).setItemCarrinho({ mercadoria_id: PAO, quantidade: 2, tipo: 1, item_id: 1 }, true),
      'Item adicionado ao carrinho!',
    ],
  ])("%s shows the store's text instead of success, and works the next time", async (_, endereco, pedir, feito) => {
    const loja = await abrirComPao();
    // The store's text comes once in `error` and once in `message`. The second refusal also shows
    // that the first hasn't blocked the request.
    for (const recusa of [{ error: 'Hoje não' }, { message: 'Nem amanhã' }]) {
      loja.ligar({ responder: { [endereco]: { success: false, ...recusa } } });
      await pedir();
      await espero(() => expect(avisos()).toContain(Object.values(recusa)[0]));
    }
    // A success message could still come late: checked at once, its absence would prove little.
    await pausa(30);
    expect(avisos()).not.toContain(feito);

    loja.ligar({ responder: {} });
    await pedir();
    await espero(() => expect(avisos()).toContain(feito));
  });

  it('a wish for a product is told once, and can be sent again', async () => {
    const loja = await abrirComPao();
    const pagina = await abrirPagina('/nao-encontrado');
    await digitar(pagina, 'PRODUTO', 'Jaca');
    loja.ligar({ responder: { '/solicitacao/adicionar': { success: false, message: 'Hoje não' } } });
    await apertar(pagina, 'Enviar Solicitação');
    await vejo('Hoje não');
    // Compares the whole list, since `toContain` would also pass if the refusal were shown twice.
    expect(avisos()).toEqual(['Hoje não']);
    loja.ligar({ responder: {} });
    await apertar(pagina, 'Enviar Solicitação');
    await vejo('Obrigado pela sua sugestão!');
  });

  it('or answers without data does not stop later requests', async () => {
    const loja = await abrirComPao();
    vi.spyOn(console, 'error').mockImplementation(() => undefined);
    const listas = get(ListaFacade);
    // `{}` has neither `success` nor `data`, so code that reads a field of `data` unchecked would
    // throw.
    loja.ligar({ responder: { '/listas/': {}, '/banner/': {}, '/enderecos': {} } });
    listas.getListas();
    listas.criarLista({ nome: 'Festa' });
    get(EnderecoFacade).getEnderecos();
    await ate(listas.error$, (error) => error === null);
    await ate(get(EnderecoFacade).loaded$, Boolean);

    loja.ligar({ responder: {} });
    listas.criarLista({ nome: 'Festa' });
    await ate(listas.minhasListas$, (todas) => todas.some(({ nome }) => nome === 'Festa'));
    // The cart's address got no empty reply: this request shows that failures elsewhere don't stop
    // it.
    get(CarrinhoItensFacade).setItemCarrinho({ mercadoria_id: PAO, quantidade: 2, tipo: 1, item_id: 1 }, true);
    await espero(() => expect(avisos()).toContain('Item adicionado ao carrinho!'));
  });
});
