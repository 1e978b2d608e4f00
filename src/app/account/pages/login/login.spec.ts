import { espero } from '@app/testing/espero';
import { abrirLoja, abrirPagina, apertar, digitar } from '@app/testing/visit';

it('a digit that is corrected within a document keeps its place', async () => {
  await abrirLoja();
  const campo = await digitar(await abrirPagina('/login'), 'Email', '52998224725');
  const depois = (value: string, lugar: number, ...eventos: string[]) => {
    campo.value = value;
    campo.setSelectionRange(lugar, lugar);
    for (const evento of eventos) campo.dispatchEvent(new Event(evento, { bubbles: true }));
    return campo.value;
  };
  expect(depois('529.82.247-25', 4, 'input', 'keyup')).toBe('529.82.247-25');
  expect(depois('529.182.247-25', 5, 'input', 'keyup', 'change')).toBe('529.182.247-25');
});

it('an e-mail pasted over a document is sent as it is, and once', async () => {
  const { enviados } = await abrirLoja();
  const pagina = await abrirPagina('/login');
  const campo = await digitar(pagina, 'Email', '52998224725');
  expect(campo.value).toBe('529.982.247-25');
  await digitar(pagina, 'Email', 'ana-maria@mercado-demo.example ');
  await digitar(pagina, 'Senha', 'segredo1');
  await apertar(pagina, 'Entrar', 2);
  await espero(() => expect(enviados('/logar')).not.toEqual([]));
  expect(enviados('/logar')).toMatchObject([{ usuario: 'ana-maria@mercado-demo.example' }]);
});
