/*
 * Holds back one answer of the store and collects every text that the page shows before and after
 * it arrives. At the end, each collected text must still be on the screen; one that has vanished
 * was a false statement, such as a total without the service fee. The hooks on the store decide
 * when the page has received everything except the late answer, and `chega$` then releases it.
 */
import { firstValueFrom, ReplaySubject } from 'rxjs';
import { IsApp } from '@app/core/environment/tokens';
import { criarLoja, tokenDoCliente } from '@app/testing/demo-store';
import { espero } from '@app/testing/espero';
import { abrirPagina, ANA, CENTRO, CESTA, dispositivoNovo, iniciar, vejo } from '@app/testing/visit';

/** Returns all texts on the screen. A number comes with the text before it: "Total R$ 25,00". */
const textosNaTela = () => {
  const textos: string[] = [];
  const ler = (no: Node) => {
    if (no instanceof Text) {
      // Joining a number to its label makes a changed amount a different text: "Total R$ 25,00" is
      // missing once the screen says "Total R$ 27,50".
      const texto = no.data.replace(/\s+/g, ' ').trim();
      if (/^(R\$|\d)/.test(texto)) textos.push(`${textos.at(-1) ?? ''} ${texto}`);
      else if (texto) textos.push(texto);
    } else if (no instanceof Element && !no.matches('[hidden], .ion-page-invisible, qor-modal[inert]')) {
      // A hidden element is skipped with all that it contains, since the customer can't see it.
      no.childNodes.forEach(ler);
    }
  };
  ler(document.body);
  return textos;
};

/**
 * For each page: the URL whose answer is late, a text that is there meanwhile, and one that comes with the late answer.
 * The customer has products in the cart, and has reloaded the page.
 */
it.each<[url: string, tardia: RegExp, antes: string, depois: string, isLarga?: boolean]>([
  ['/loja', /vitrine-superior/, 'Destaques', 'Mais Vendidos'],
  ['/carrinho', /carrinhos/, 'Carrinho', 'Finalizar Compra'],
  ['/resumo-compra', /itens-completo/, 'Resumo da Compra', 'Realizar Pagamento'],
  ['/resumo-compra', /itens-completo/, 'Produtos', 'Finalizar Compra', true],
  ['/resumo-compra', /taxa_servico/, 'Cesta Café da Manhã', 'Total R$ 27,50'],
  ['/resumo-compra', /taxa_servico/, 'Cesta Café da Manhã', 'Total R$ 27,50', true],
  ['/entrega-retirada', /cliente\/index/, 'Entrega e Retirada', 'Rua das Laranjeiras'],
  ['/entrega-retirada', /cliente\/index/, 'Receber em casa', 'Ir para pagamento', true],
  ['/entrega-retirada', /carrinhos/, 'Receber em casa', 'Total R$ 27,50', true],
  ['/entrega-retirada', /taxa_servico/, 'Receber em casa', 'Total R$ 27,50', true],
  ['/minhas-listas/detalhes/31', /personalizadas\/31$/, 'Lista', 'Produtos26 itens'],
  ['/convide-amigos', /campanha-indicacao-descontos/, 'Indique e ganhe', 'Indicação de Bruno'],
])('%s says nothing false while the answer to %s is late', async (url, tardia, antes, depois, isLarga = false) => {
  vi.stubGlobal('innerWidth', isLarga ? 1280 : 390);
  onTestFinished(() => void vi.unstubAllGlobals());
  dispositivoNovo();
  const loja = criarLoja();
  // Remembers the release, so a matching request that comes after it passes at once instead of
  // waiting forever.
  const chega$ = new ReplaySubject<void>(1);
  let isPedida = false;
  // Holds the other requests still without an answer. The late ones never enter, or the wait for
  // an empty set could not end before the release.
  const outras = new Set<unknown>();
  loja.http.addHook('onRequest', async (pedido) => {
    if (tardia.test(pedido.url)) isPedida = true;
    else outras.add(pedido);
  });
  loja.http.addHook('preHandler', async (pedido) => {
    if (tardia.test(pedido.url)) await firstValueFrom(chega$);
  });
  loja.http.addHook('onResponse', async (pedido) => void outras.delete(pedido));
  loja.ligar({ valor_minimo: 0 });
  loja.mundo.compras.carrinhos.criar(`cliente ${ANA}`, CENTRO, [{ mercadoria_id: CESTA, quantidade: 2 }]);
  // Stored before the app starts, so that the customer is already signed in, as after a reload.
  localStorage.setItem('cliente-token', tokenDoCliente(ANA));
  await iniciar(loja, [{ provide: IsApp, useValue: !isLarga }]);

  const pagina = await abrirPagina(url);
  // The observer reports only later changes, so the texts already there are read first.
  const ditos = new Set(textosNaTela());
  const observer = new MutationObserver(() => textosNaTela().forEach((texto) => ditos.add(texto)));
  observer.observe(document.body, { attributes: true, characterData: true, childList: true, subtree: true });
  onTestFinished(() => observer.disconnect());
  // The late request must really have been made; otherwise the test could pass without testing
  // anything.
  await espero(() => expect([isPedida, outras.size]).toEqual([true, 0]));
  // Don't wait for 15 s: the app then gives up the late answer, and shows the rest of the page anyway.
  await vi.waitFor(() => expect(pagina.textContent).toContain(antes), 10_000);
  chega$.next();
  await vejo(depois, pagina);
  // Tries again while the page settles. The observer goes on collecting meanwhile, so a false text
  // that flashes up after the release counts too.
  await espero(() => {
    const agora = textosNaTela();
    expect([...ditos].filter((texto) => !agora.includes(texto))).toEqual([]);
  });
});
