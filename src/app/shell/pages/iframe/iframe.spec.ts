/*
 * Opens embedded pages in a test shop and checks what they request and where the customer ends up.
 */
import { espero } from '@app/testing/espero';
import { abrirLoja, abrirPagina, entrar, escolherCentro, naPagina, NORTE, pausa } from '@app/testing/visit';

it('an embedded page sends no request and opens no page while another page covers it', async () => {
  const { loja, feitos } = await abrirLoja();
  const pagina = await abrirPagina('/iframe/71');
  await espero(() => expect(pagina.querySelector('iframe')).not.toBeNull());
  // Listen before the menu opens, otherwise the event could fire unnoticed and the wait would
  // never end.
  const coberta = new Promise((resolve) => pagina.addEventListener('ionViewDidLeave', resolve));
  await abrirPagina('/menu');
  await coberta;
  const antes = feitos('/injecao_iframe/71').length;
  // From here a new request would fail, and a page that reacted to it could leave the menu.
  loja.ligar({ falhar: { '/injecao_iframe/71': 500 } });
  await escolherCentro(NORTE);
  // Leaves time for an unwanted request, as its absence can't be awaited.
  await pausa(100);
  expect(feitos('/injecao_iframe/71')).toHaveLength(antes);
  await naPagina('/menu');
});

it('an embedded page that needs a login sends a visitor to the login, and opens afterwards', async () => {
  const { loja } = await abrirLoja();
  // The redirect can make this opening fail, and the next line checks the outcome instead.
  await abrirPagina('/iframe/72').catch(() => undefined);
  await naPagina('/login?redirectTo=%2Fiframe%2F72');
  expect(document.querySelector('iframe')).toBeNull();
  await entrar(loja);
  const pagina = await abrirPagina('/iframe/72');
  await espero(() => expect(pagina.querySelector('iframe')).not.toBeNull());
});
