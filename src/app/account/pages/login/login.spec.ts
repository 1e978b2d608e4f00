import { espero } from '@app/testing/espero';
import { abrirLoja, abrirPagina, apertar, digitar } from '@app/testing/visit';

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
