import { groupBy, partition } from 'es-toolkit';
import { type DepartamentoItens, type ItemCarrinho } from '@app/core/models/item-carrinho';

const COMBOS = 'Combos';

/** Groups the cart's lines by department. Combos form a group of their own, which comes first. */
export const agruparItens = (itens: readonly ItemCarrinho[]): DepartamentoItens[] => {
  const grupos = groupBy(itens, ({ departamento }) => departamento?.descricao || COMBOS);
  const [combos, departamentos] = partition(Object.entries(grupos), ([departamento]) => departamento === COMBOS);
  return [...combos, ...departamentos].map(([departamento, produtos]) => ({ departamento, produtos }));
};
