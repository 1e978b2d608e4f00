import { type Desconto } from '@app/core/models/desconto';

/** Its total counts, unless that is 0. */
export const valorDoDesconto = ({ total, valor }: Desconto): number => total || valor;

/** Whether a discount comes from this code. Discounts without a code come from none. */
export const vemDoCodigo =
  (codigo: string | null) =>
  (desconto: Desconto): boolean =>
    Boolean(codigo) && desconto.codigo?.toUpperCase() === codigo?.toUpperCase();
