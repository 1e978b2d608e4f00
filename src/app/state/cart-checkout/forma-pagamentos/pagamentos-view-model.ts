import {
  type FormasPorTipo,
  type GrupoFormasPagamento,
  type PagamentosViewModel,
} from '@app/core/models/forma-pagamento';
import { TipoPagamento } from '@app/core/models/tabelas/tipo-pagamento';

const nenhuma = (): FormasPorTipo =>
  Object.fromEntries(Object.values(TipoPagamento).map((tipo) => [tipo, []])) as FormasPorTipo;

const porTipo = ({ ativo, tipos }: GrupoFormasPagamento): FormasPorTipo => {
  if (!ativo) return nenhuma();
  const formas: FormasPorTipo = {};
  for (const { titulo, disponiveis } of tipos) {
    formas[titulo] = disponiveis;
    formas.todos_pagamentos = [...(formas.todos_pagamentos ?? []), ...disponiveis];
  }
  return formas;
};

export const generatePagamentosViewModel = (
  online: GrupoFormasPagamento,
  entrega: GrupoFormasPagamento,
): PagamentosViewModel => ({ online: porTipo(online), entrega: porTipo(entrega) });
