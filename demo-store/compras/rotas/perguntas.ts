import { clienteLogado } from '../../http/cabecalhos.ts';
import { FILIAL } from '../../http/enderecos.ts';
import { inteiro, lista, ouNulo, registro, texto } from '../../http/formas.ts';
import type { Parte } from '../../mundo.ts';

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

/** What the store asks of the customer before the payment. */
export const perguntasDaCompra: Parte = {
  interruptores: { sem_perguntas: false, resumo_opcional: false },
  api(api, mundo) {
    const todas = () => {
      const { sem_perguntas, resumo_opcional } = mundo.interruptores;
      if (sem_perguntas === true) return { data: [] };
      return {
        data: perguntas.map((um) => (resumo_opcional && um.insercao === 'resumo' ? { ...um, obrigatoria: false } : um)),
      };
    };
    api.get(`${FILIAL}/clientes/perguntas`, todas);
    api.get(`${FILIAL}/clientes/perguntas/cd/:centro`, todas);
    const resposta = registro({ cliente_pergunta_id: inteiro, resposta: ouNulo(texto), compra_id: inteiro });
    api.post(`${FILIAL}/clientes/perguntas/respostas/adicionar`, { schema: { body: lista(resposta) } }, (request) => {
      clienteLogado(request);
      return { success: true, data: {} };
    });
    api.get(`${FILIAL}/clientes/perguntas/compra-respostas/:compra`, (request) => {
      mundo.compras.compra(request);
      return {
        data: perguntas.map(({ id, pergunta }, n) => ({
          id,
          pergunta,
          ...(n === 0 && { cliente_pergunta_resposta: { resposta: 'Sim' } }),
        })),
      };
    });
  },
};
