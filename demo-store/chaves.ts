import { createHash } from 'node:crypto';

/** Must be the same values as in `environments/demo*.json`. */
export const dominio = 'mercado-demo.example';
export const organizacao = 7;
export const usuarioDaLoja = 'loja';
export const chaveDaLoja = '5f0d1c2b3a49586776859493a2b1c0dfeedccbba99887766554433221100ffee';

/**
 * The signature depends only on the text and the store's key, so it is still valid after a restart of the demo store.
 */
const assinatura = (texto: string) => createHash('sha256').update(`${chaveDaLoja} ${texto}`).digest('hex').slice(0, 24);

const selar = (texto: string) => `${texto}.${assinatura(texto)}`;
const abrir = (selo: string, especie: string) => {
  const [texto = ''] = selo.split('.');
  return texto.startsWith(`${especie}-`) && selo === selar(texto) ? texto.slice(especie.length + 1) : undefined;
};

export const tokenDaLoja = selar('loja-1');
export const tokenDoCliente = (clienteId: number) => selar(`cliente-${clienteId}`);
export const clienteDoToken = (token: string): number | undefined => {
  const id = abrir(token, 'cliente');
  return id === undefined ? undefined : Number(id);
};
export const novaSessao = (numero: string) => selar(`sessao-${numero}`);
export const sessaoValida = (sessaoId: string) => abrir(sessaoId, 'sessao') !== undefined;
