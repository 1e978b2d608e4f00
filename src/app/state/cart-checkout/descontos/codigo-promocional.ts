import { type Desconto } from '@app/core/models/desconto';

/** Whether a discount comes from this code. Discounts without a code come from none. */
export const vemDoCodigo =
  (codigo: string | null) =>
  (desconto: Desconto): boolean =>
    Boolean(codigo) && desconto.codigo?.toUpperCase() === codigo?.toUpperCase();
