import type { FastifyInstance, FastifyReply, FastifyRequest } from 'fastify';
import { setTimeout as wait } from 'node:timers/promises';
import { Recusa } from './http/recusa.ts';
import type { Interruptores, Mundo } from './mundo.ts';

const achar = (chamadas: Record<string, unknown>, metodo: string, url: string): string =>
  Object.keys(chamadas).find((chave) => {
    const [, verbo = metodo, parte = chave] = /^([A-Z]+) (.+)$/.exec(chave) ?? [];
    return verbo === metodo && url.includes(parte);
  }) ?? '';

/** Returns true if the switch `falhar` will make the next request to `url` fail. */
export const falharia = ({ falhar }: Interruptores, metodo: string, url: string): boolean => {
  const status = falhar[achar(falhar, metodo, url)];
  return Boolean(Array.isArray(status) ? status[0] : status);
};

/**
 * Lists that the app's records require, but that the store sends as null if the switch `opcionais` is "nulos". Only
 * lists that the pages can do without: if `produtos` were null, for example, a page would have nothing to show.
 */
const LISTAS = [
  ...['banners', 'bloqueios', 'children', 'cliente_notificacoes', 'colecoes', 'comentarios', 'compra_descontos'],
  ...['familia', 'imagens', 'itemNaoAtualizados', 'itensCarrinhoAntigo', 'perfil_ids', 'tags', 'videos'],
];

/**
 * Makes requests fail, and delays, loses or replaces their answers, as the switches say. `vez` returns how often the
 * demo store's data has been reset.
 */
export const encenador = (mundo: Mundo, vez: () => number) => {
  const demoras = new WeakMap<FastifyRequest, number>();
  const perdidas = new WeakSet<FastifyRequest>();

  const proximaDemora = (metodo: string, url: string): number => {
    const { demorar } = mundo.interruptores;
    const demora = demorar[achar(demorar, metodo, url)] ?? 0;
    if (!Array.isArray(demora)) return demora;
    const [proxima = 0] = demora;
    demora.push(...demora.splice(0, 1));
    return proxima;
  };
  const proximoStatus = (metodo: string, url: string): number | undefined => {
    const { falhar } = mundo.interruptores;
    const status = falhar[achar(falhar, metodo, url)];
    return Array.isArray(status) ? status.shift() : status;
  };
  const perderEsta = (metodo: string, url: string): boolean => {
    const { perder } = mundo.interruptores;
    const chave = achar(perder, metodo, url);
    const faltam = perder[chave];
    if (typeof faltam === 'number' && faltam > 0) perder[chave] = faltam - 1;
    return Boolean(faltam);
  };

  const chegar = async (request: FastifyRequest, reply: FastifyReply) => {
    const { method, url } = request;
    const demora = proximaDemora(method, url) / 2;
    const daVez = vez();
    if (demora) await wait(demora);
    // The store was reset while this request was delayed: drop the request.
    if (daVez !== vez()) {
      request.raw.destroy();
      return reply.hijack();
    }
    demoras.set(request, demora);
    if (perderEsta(method, url)) perdidas.add(request);
    const status = proximoStatus(method, url);
    if (status) throw new Recusa(status, 'Falha encenada');
    const { responder } = mundo.interruptores;
    const resposta = responder[achar(responder, method, url)];
    if (resposta) return reply.send(resposta);
  };

  const omitir = async (_request: FastifyRequest, _reply: FastifyReply, resposta: unknown): Promise<unknown> => {
    const { listasNulas, opcionais } = mundo.interruptores;
    if (!listasNulas.length && opcionais === 'todos') return resposta;
    const nulas = opcionais === 'nulos' ? [...listasNulas, ...LISTAS] : listasNulas;
    // Imported only if needed: it loads the TypeScript compiler, which would delay each start of the demo store.
    const isOpcional = opcionais === 'todos' ? () => false : (await import('./opcionais.ts')).isOpcional;
    const trocar = function (this: object, nome: string, valor: unknown) {
      if (Array.isArray(valor) && nulas.includes(nome)) return null;
      if (isOpcional(this, nome)) return opcionais === 'nulos' ? null : undefined;
      return valor;
    };
    return JSON.parse(JSON.stringify(resposta, trocar));
  };

  const responder = async (request: FastifyRequest, { raw }: FastifyReply) => {
    const demora = demoras.get(request);
    if (demora) await wait(demora);
    if (!perdidas.has(request)) return;
    // Sends the headers before cutting the connection: without any answer, the browser would repeat the request.
    raw.writeHead(200).flushHeaders();
    raw.destroy();
    await new Promise(() => undefined);
  };

  return (http: FastifyInstance) =>
    http.addHook('preHandler', chegar).addHook('preSerialization', omitir).addHook('onSend', responder);
};
