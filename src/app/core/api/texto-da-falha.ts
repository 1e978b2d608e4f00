import { mensagemDoServidor } from '@app/core/api/mensagem-do-servidor';
import { type ApiError } from '@app/core/models/api';

const TEXTS: Record<number, string> = {
  0: 'Erro de conexão à Internet. Favor tentar novamente.',
  400: 'A requisição não pode ser concluida.',
  401: 'Você deve estar logado para acessar.',
  403: 'Não permitido.',
  404: 'Não encontrado.',
  409: 'Existem dados conflitantes com esse registro.',
  422: 'Dados inválidos.',
  500: 'Erro interno do servidor.',
};

/** A status above 500 comes from a gateway that can't reach the store: says the same as without a connection. */
export const textoDaFalha = (falha: ApiError): string =>
  (falha.status !== 500 && mensagemDoServidor(falha)) ||
  TEXTS[falha.status > 500 ? 0 : falha.status] ||
  'Erro desconhecido.';
