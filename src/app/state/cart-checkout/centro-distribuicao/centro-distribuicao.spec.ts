import { criarLoja } from '@app/testing/demo-store';
import { dispositivoNovo, iniciar } from '@app/testing/visit';

describe('distribution centre', () => {
  it('is asked for again when the start could not get it', async () => {
    dispositivoNovo();
    const loja = criarLoja();
    loja.ligar({ falhar: { '/centros_distribuicoes/': 500 } });
    const pronto = iniciar(loja);
    await vi.waitFor(() => expect(loja.recusas).toHaveLength(1));
    loja.ligar({ falhar: {} });
    await pronto;
    expect(loja.recusas).toHaveLength(1);
  });
});
