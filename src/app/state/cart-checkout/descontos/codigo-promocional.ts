/*
 * Picks out of the store's discount answer what belongs to one promotion code, for products or for
 * freight.
 */
import { type CodigoPromocional, type Desconto, type RespostaDescontos } from '@app/core/models/desconto';

export const SEM_CODIGO: CodigoPromocional = { codigo: null, descontosCodigoPromocional: [], descontoFrete: 0 };

/**
 * A `total` of 0 counts as missing: total 0 and valor 5 give 5.
 */
export const valorDoDesconto = ({ total, valor }: Desconto): number => total || valor;

/**
 * Compares without regard to case and returns the code in capitals. Null means that no discount
 * carries this code, also when the answer has no list.
 */
const codigoAceito = (codigo: string, descontos: Desconto[] = [], descontoFrete = 0): CodigoPromocional | null => {
  const maiusculas = codigo.toUpperCase();
  // Keep only the discounts of this promotion code: the store also lists discounts that need no code.
  const doCodigo = descontos.filter((desconto) => desconto.codigo?.toUpperCase() === maiusculas);
  return doCodigo.length ? { codigo: maiusculas, descontosCodigoPromocional: doCodigo, descontoFrete } : null;
};

export const codigoDeProdutos = (codigo: string, { descontos }: RespostaDescontos): CodigoPromocional | null =>
  codigoAceito(codigo, descontos?.descontos);

/**
 * Only freight codes pass on a total; for product codes `descontoFrete` stays 0.
 */
export const codigoDeFrete = (codigo: string, { descontosFrete }: RespostaDescontos): CodigoPromocional | null =>
  codigoAceito(codigo, descontosFrete?.descontos, descontosFrete?.total);
