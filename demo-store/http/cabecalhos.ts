import type { FastifyRequest } from 'fastify';
import { clienteDoToken, dominio, organizacao, sessaoValida, tokenDaLoja } from '../chaves.ts';
import type { Mundo } from '../mundo.ts';
import { Recusa } from './recusa.ts';

const cabecalho = (request: FastifyRequest, nome: string): string => {
  const valor = request.headers[nome.toLowerCase()];
  if (typeof valor !== 'string') throw new Recusa(400, `Falta o cabeçalho "${nome}"`);
  return valor;
};

/**
 * The id of the supermarket. The first store (`cd`) has the same id: only a test in another store notices that the app
 * has swapped the two ids.
 */
const FILIAL = 1;

const conferirLoja = (request: FastifyRequest, { interruptores }: Mundo) => {
  if (cabecalho(request, 'DomainKey') !== dominio) throw new Recusa(400, '"DomainKey" não é o domínio desta loja');
  if (cabecalho(request, 'OrganizationId') !== String(organizacao)) {
    throw new Recusa(400, '"OrganizationId" não é a organização desta loja');
  }
  // A test can turn the demo store into another supermarket, with the switch `filial`.
  const { id = FILIAL } = interruptores['filial'] as { id?: number };
  const { filial = id } = request.params as { filial?: string };
  if (Number(filial) !== id) throw new Recusa(404, 'Filial desconhecida no endereço');
};

const conferirToken = (request: FastifyRequest, mundo: Mundo): number | null => {
  const [esquema, token = ''] = cabecalho(request, 'Authorization').split(' ');
  if (esquema !== 'Bearer') throw new Recusa(401, '"Authorization" não começa com "Bearer"');
  if (token === tokenDaLoja) return null;
  const clienteId = clienteDoToken(token);
  if (clienteId === undefined || !mundo.conta.tokenVale(token)) throw new Recusa(401, 'Token inválido ou expirado.');
  return clienteId;
};

const conferirSessao = (request: FastifyRequest): string => {
  const sessaoId = cabecalho(request, 'sessao-id');
  if (sessaoId && !sessaoValida(sessaoId)) throw new Recusa(400, '"sessao-id" não é uma sessão desta loja');
  return sessaoId;
};

/**
 * Checks the headers of a request to the store API: the store, a session id (it may be empty) and a token. Only the
 * request that gets the store's token needs no token.
 */
export const identificarNaApi = (mundo: Mundo) => async (request: FastifyRequest) => {
  conferirLoja(request, mundo);
  if ((request.params as { org: string }).org !== String(organizacao)) {
    throw new Recusa(404, 'Organização desconhecida no endereço');
  }
  const sessaoId = conferirSessao(request);
  const clienteId = request.url.endsWith('/auth/loja/login') ? null : conferirToken(request, mundo);
  request.dono = { clienteId, sessaoId };
};

/** Checks the headers of a request to the web services: the store and a token, but no session id. */
export const identificarNoWs = (mundo: Mundo) => async (request: FastifyRequest) => {
  conferirLoja(request, mundo);
  if (request.headers['sessao-id'] !== undefined && request.hostname.startsWith('ws.')) {
    throw new Recusa(400, '"sessao-id" não pertence aos serviços web');
  }
  request.dono = { clienteId: conferirToken(request, mundo), sessaoId: '' };
};

/** Returns the id of the supermarket from the header that some of the web services require. */
export const filialDoCabecalho = (request: FastifyRequest): number => {
  const filial = Number(cabecalho(request, 'FilialID'));
  if (filial !== FILIAL) throw new Recusa(400, '"FilialID" não é uma filial desta loja');
  return filial;
};

export const clienteLogado = (request: FastifyRequest): number => {
  if (request.dono.clienteId === null) throw new Recusa(401, 'Você deve estar logado para acessar.');
  return request.dono.clienteId;
};
