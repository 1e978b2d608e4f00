/*
 * Opens the questions page of a purchase against a demo store whose answers are held back. The
 * test types into one field, releases the answers, and checks that the stored and the typed text
 * end up side by side. It then saves and checks what the store received.
 */
import { firstValueFrom, ReplaySubject } from 'rxjs';
import { criarLoja } from '@app/testing/demo-store';
import { espero } from '@app/testing/espero';
import { abrirPagina, ANA, apertar, dispositivoNovo, entrar, iniciar, vejo } from '@app/testing/visit';

const pergunta = { tipo: 'texto', insercao: 'resumo', cliente_pergunta_opcoes: [] };
const PERGUNTAS = [
  { ...pergunta, id: 41, pergunta: 'Como ficou sabendo de nós?', obrigatoria: true },
  { ...pergunta, id: 42, pergunta: 'O que faltou?', obrigatoria: false },
];

it('the store brings the answers that it has, and what was typed meanwhile stays', async () => {
  dispositivoNovo();
  const loja = criarLoja();
  // Requests for earlier answers wait for this subject. Because it replays its value, requests
  // made after the release pass as well.
  const resposta$ = new ReplaySubject<void>(1);
  loja.http.addHook('preHandler', async ({ url }) => {
    if (url.includes('/compra-respostas')) await firstValueFrom(resposta$);
  });
  await iniciar(loja);
  const { todas, respostas } = loja.mundo.compras;
  const compra = todas.find(({ dono }) => dono === ANA) ?? expect.fail('no purchase');
  const compra_id = compra.id;
  respostas.push({ compra_id, cliente_pergunta_id: 41, resposta: 'Amigos' });
  loja.ligar({ responder: { '/perguntas/cd/1': { data: PERGUNTAS } } });
  await entrar(loja, ANA);

  const pagina = await abrirPagina(`/resumo-compra/perguntas/resumo?idCompra=${compra_id}`);
  await vejo('O que faltou?', pagina);
  const campos = () => [...pagina.querySelectorAll('textarea')];
  const respondido = () => campos().map(({ value }) => value);
  // The questions are on the page, but the stored "Amigos" is still held back, so both fields are
  // empty.
  expect(respondido()).toEqual(['', '']);
  const ultimo = campos()[1] ?? expect.fail('no field');
  ultimo.value = 'Pão';
  // Setting the value from code tells Angular nothing. This event updates the control and makes it
  // dirty, which is what protects the text when the form is rebuilt.
  ultimo.dispatchEvent(new Event('input'));
  resposta$.next();
  await espero(() => expect(respondido()).toEqual(['Amigos', 'Pão']));
  await apertar(pagina, 'Salvar Respostas');
  // The first entry is the answer that the test itself put in the store, so only what follows it
  // comes from saving.
  await espero(() =>
    expect(respostas.slice(1)).toMatchObject([
      { compra_id, resposta: 'Amigos' },
      { compra_id, resposta: 'Pão' },
    ]),
  );
});
