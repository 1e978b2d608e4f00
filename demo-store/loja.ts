/*
 * Builds the demo store as a Fastify server around one `mundo` object, which stays the same while
 * a reset replaces its contents. Requests to the store API and the web services pass a header
 * check before they reach the routes of the parts; the open and `/demo` routes skip it. Errors
 * thrown on the way end in one handler, which records them in `recusas` and sends the answer.
 */
import cors from '@fastify/cors';
import { Ajv } from 'ajv';
import fastify, { type FastifyInstance, type FastifyRequest } from 'fastify';
import { Catalogo, catalogo } from './catalogo/catalogo.ts';
import { Compras } from './compras/compras.ts';
import { partesDeCompras } from './compras/partes.ts';
import { Conta, conta } from './conta/conta.ts';
import { Conteudo, conteudo } from './conteudo/conteudo.ts';
import { encenador } from './encenar.ts';
import { identificarNaApi, identificarNoWs } from './http/cabecalhos.ts';
import { Recusa } from './http/recusa.ts';
import type { Interruptores, Mundo, Parte } from './mundo.ts';

const partes: Parte[] = [conta, catalogo, ...partesDeCompras, conteudo];

export interface RecusaRegistrada {
  metodo: string;
  endereco: string;
  status: number;
  motivo: string;
}

export interface LojaDemo {
  http: FastifyInstance;
  mundo: Mundo;
  recusas: RecusaRegistrada[];
  reset(): void;
  ligar(interruptores: Partial<Interruptores>): void;
}

/** A demo store that keeps all data in memory, and refuses invalid requests as a real store does. */
export function criarLoja(opcoes: { avisar?: (linha: string) => void } = {}): LojaDemo {
  const mundo = {} as Mundo;
  const recusas: RecusaRegistrada[] = [];
  // The clone keeps the parts' own default objects out of `mundo`. Without it, a switch that
  // counts down would change the defaults for the next reset too.
  const usuais = () =>
    structuredClone(
      Object.assign(
        { falhar: {}, perder: {}, responder: {}, demorar: {}, listasNulas: [], opcionais: 'todos' },
        ...partes.map((p) => p.interruptores),
      ),
    );

  /** Counts the resets: a request that began before a reset must not change the new data. */
  let vez = 0;
  const reset = () => {
    vez++;
    // Empties the array in place, because the caller holds this same array through `LojaDemo`.
    recusas.length = 0;
    // The order decides what a constructor can read: the switches are new already, but while
    // `Catalogo` is built, `mundo.conta` is still the old object, or undefined on the first call.
    mundo.interruptores = usuais();
    mundo.catalogo = new Catalogo(mundo);
    mundo.conta = new Conta(mundo);
    mundo.compras = new Compras(mundo);
    mundo.conteudo = new Conteudo(mundo);
  };
  // Replaces whole switches, not entries in them: after `{ falhar: { a: 500 } }`, a call with `{
  // falhar: { b: 404 } }` leaves only `b`. An unknown name throws before any switch changes.
  const ligar = (interruptores: Partial<Interruptores>) => {
    const conhecidos = Object.keys(usuais());
    const desconhecido = Object.keys(interruptores).find((nome) => !conhecidos.includes(nome));
    if (desconhecido) throw new Recusa(400, `"${desconhecido}" não é um interruptor: ${conhecidos.join(', ')}`);
    // Copy the switches, because the store changes some of them: for example, `perder` counts down with each lost
    // answer.
    Object.assign(mundo.interruptores, structuredClone(interruptores));
  };
  reset();

  const http = fastify({ routerOptions: { ignoreTrailingSlash: false }, forceCloseConnections: true });

  // The values in a JSON body have types. Queries and paths are text, which is converted before it is checked.
  const corpo = new Ajv({ allErrors: true, strict: false, multipleOfPrecision: 6 });
  const endereco = new Ajv({ allErrors: true, strict: false, coerceTypes: true });
  http.setValidatorCompiler(({ schema, httpPart }) =>
    (httpPart === 'body' ? corpo : endereco).compile(schema as object),
  );
  http.setSchemaErrorFormatter((erros, parte) => {
    const motivos = erros.map(({ instancePath, message, params }) => {
      // Joins the path of the object and the name of the field: "/itens/0" with the missing field
      // "id" gives "itens/0/id". At the top level the path is empty and is left out.
      const campo = [instancePath.slice(1), params['additionalProperty'] ?? params['missingProperty']].filter(Boolean);
      return `"${campo.join('/')}" ${message}`;
    });
    // Fastify gives this error the status 400, which the error handler below passes on.
    return new Error(`${parte}: ${motivos.join('; ')}`);
  });

  void http.register(cors, {
    origin: true,
    methods: ['GET', 'POST', 'PUT', 'DELETE'],
    allowedHeaders: [
      ...['Content-Type', 'Accept', 'Authorization', 'DomainKey', 'OrganizationId'],
      ...['sessao-id', 'FilialID', 'App-Version'],
    ],
  });

  // The app sends the content type JSON even without a body: the default parser would refuse the empty body.
  const lerJson = http.getDefaultJsonParser('error', 'error');
  http.removeContentTypeParser('application/json');
  http.addContentTypeParser('application/json', { parseAs: 'string' }, (request, texto, pronto) => {
    if (texto) lerJson(request, String(texto), pronto);
    else pronto(null, undefined);
  });

  const registrar = (request: FastifyRequest, status: number, motivo: string) => {
    const recusa = { metodo: request.method, endereco: request.url, status, motivo };
    recusas.push(recusa);
    opcoes.avisar?.(`${status} ${recusa.metodo} ${recusa.endereco}: ${motivo}`);
  };
  // A `Recusa` keeps its own status and body. Other errors, such as those of Fastify's validation,
  // keep their status code, or get 500 without one; their message becomes the body.
  http.setErrorHandler((erro: Error & { statusCode?: number }, request, reply) => {
    const isPrevista = erro instanceof Recusa;
    const recusa = isPrevista ? erro : new Recusa(erro.statusCode ?? 500, erro.message);
    if (!isPrevista && recusa.status >= 500) console.error(erro);
    registrar(request, recusa.status, recusa.message);
    return reply.code(recusa.status).send(recusa.corpo);
  });
  http.setNotFoundHandler((request, reply) => {
    registrar(request, 404, 'Endereço desconhecido');
    return reply.code(404).send({ error: `Endereço desconhecido: ${request.method} ${request.url}` });
  });

  // Passes a function, not the number, so that `encenar` can read the current count after a reset.
  const encenar = encenador(mundo, () => vez);
  for (const prefix of ['/v1/org/:org', '/api-admin/v1/org/:org']) {
    void http.register(
      async (api) => {
        // The hook covers only the routes registered in this scope. It runs before the body is
        // parsed, so wrong headers are refused first.
        api.addHook('onRequest', identificarNaApi(mundo));
        encenar(api);
        for (const parte of partes) parte.api?.(api, mundo);
      },
      { prefix },
    );
  }
  for (const prefix of ['', '/ws']) {
    void http.register(
      async (ws) => {
        ws.addHook('onRequest', identificarNoWs(mundo));
        encenar(ws);
        for (const parte of partes) parte.ws?.(ws, mundo);
      },
      { prefix },
    );
  }
  void http.register(async (aberto) => {
    encenar(aberto);
    for (const parte of partes) parte.aberto?.(aberto, mundo);
  });

  // Registered outside the scopes above, so neither route passes a header check or `encenar`.
  http.post('/demo/reset', async () => (reset(), {}));
  http.post('/demo/switches', async ({ body }) => (ligar(body as Partial<Interruptores>), mundo.interruptores));

  return { http, mundo, recusas, reset, ligar };
}
