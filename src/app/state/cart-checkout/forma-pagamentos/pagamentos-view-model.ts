/*
 * Turns the store's response into two lookups, online and on delivery, from the title of a payment
 * type to its available methods.
 */
import {
  type FormasPorTipo,
  type GrupoFormasPagamento,
  type PagamentosViewModel,
  type RespostaFormasPagamento,
} from '@app/core/models/forma-pagamento';

const porTipo = ({ ativo, tipos }: GrupoFormasPagamento): FormasPorTipo => {
  if (!ativo) return {};
  return {
    ...Object.fromEntries(tipos.map(({ titulo, disponiveis }) => [titulo, disponiveis])),
    todos_pagamentos: tipos.flatMap(({ disponiveis }) => disponiveis),
  };
};

export const generatePagamentosViewModel = (formas: RespostaFormasPagamento): PagamentosViewModel => ({
  online: porTipo(formas.pagamentos_online),
  entrega: porTipo(formas.pagamentos_na_entrega),
});
