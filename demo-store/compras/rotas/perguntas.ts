/*
 * Serves the questions that a customer answers during a purchase, and stores and returns the
 * answers. Answers are appended to `mundo.compras.respostas` and later matched to the questions by
 * `cliente_pergunta_id` and to the purchase by `compra_id`.
 */
import { clienteLogado } from '../../http/cabecalhos.ts';
import { FILIAL } from '../../http/enderecos.ts';
import { inteiro, lista, ouNulo, registro, texto } from '../../http/formas.ts';
import type { Parte } from '../../mundo.ts';
import type { Resposta } from '../compras.ts';

/**
 * The ids are referred to by saved answers and by the example answer below, which needs question
 * 31 to exist.
 */
const perguntas = [
  {
    id: 31,
    pergunta: 'Podemos trocar por outra marca se faltar?',
    tipo: 'lista',
    insercao: 'pagamento',
    obrigatoria: true,
    cliente_pergunta_opcoes: [{ valor: 'Sim' }, { valor: 'Não' }],
  },
  {
    id: 32,
    pergunta: 'Alguma orientação para a entrega?',
    tipo: 'texto',
    insercao: 'pagamento',
    obrigatoria: false,
    cliente_pergunta_opcoes: [],
  },
  {
    id: 41,
    pergunta: 'Como ficou sabendo de nós?',
    tipo: 'texto',
    insercao: 'resumo',
    obrigatoria: true,
    cliente_pergunta_opcoes: [],
  },
];

export const perguntasDaCompra: Parte = {
  interruptores: { sem_perguntas: false },
  api(api, mundo) {
    // A function, so that the switch is read again at each request.
    const todas = () => ({ data: mundo.interruptores['sem_perguntas'] === true ? [] : perguntas });
    api.get(`${FILIAL}/clientes/perguntas`, todas);
    api.get(`${FILIAL}/clientes/perguntas/cd/:centro`, todas);
    const resposta = registro({ cliente_pergunta_id: inteiro, resposta: ouNulo(texto), compra_id: inteiro });
    api.post<{ Body: Resposta[] }>(
      `${FILIAL}/clientes/perguntas/respostas/adicionar`,
      { schema: { body: lista(resposta) } },
      (request) => {
        clienteLogado(request);
        // Earlier answers aren't replaced: an answer sent again is simply added after the old one.
        mundo.compras.respostas.push(...request.body);
        return { success: true, data: {} };
      },
    );
    api.get(`${FILIAL}/clientes/perguntas/compra-respostas/:compra`, (request) => {
      const compra = mundo.compras.compra(request);
      // `filter` returns a new array, so the example pushed below never ends up among the saved
      // answers.
      const dadas = mundo.compras.respostas.filter(({ compra_id }) => compra_id === compra.id);
      // The earlier purchases of the demo store have no saved answers: return an example.
      if (!dadas.length) dadas.push({ compra_id: compra.id, cliente_pergunta_id: 31, resposta: 'Sim' });
      return {
        data: perguntas.map(({ id, pergunta }) => {
          // The latest answer counts: after 'Sim' and then 'Não' for question 31, this finds
          // 'Não'. A question without an answer is returned without `cliente_pergunta_resposta`.
          const dada = dadas.findLast(({ cliente_pergunta_id }) => cliente_pergunta_id === id);
          return { id, pergunta, ...(dada && { cliente_pergunta_resposta: dada }) };
        }),
      };
    });
  },
};
