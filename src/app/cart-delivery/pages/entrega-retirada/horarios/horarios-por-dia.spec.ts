/*
 * Checks how slots are grouped by day and how their labels are split, with plain objects and
 * without Angular.
 */
import { getHorario, getHorariosPorDia } from '@app/cart-delivery/pages/entrega-retirada/horarios/horarios-por-dia';
import { type Horario, type TipoEntrega } from '@app/core/models/tipo-entrega';

/**
 * The cast allows a slot with just the two fields that these checks read.
 */
const horario = (date: string, key: string) => ({ date, key }) as Horario;

describe('slots', () => {
  it('stand together by day, in the order of the list', () => {
    const dias = getHorariosPorDia([
      horario('2026-12-24', 'a'),
      horario('2026-12-23', 'b'),
      horario('2026-12-24', 'c'),
    ]);
    // The 24th comes first because its slot "a" opens the list: days aren't sorted by date.
    expect(dias.map(({ data, horarios }) => [data, ...horarios.map(({ key }) => key)])).toEqual([
      ['2026-12-24', 'a', 'c'],
      ['2026-12-23', 'b'],
    ]);
  });

  // The same label "De 08:00 às 12:00" is split in the first row but stays whole in the last: the
  // kind decides which pattern applies.
  it.each([
    ['intervalos-fixos', 'De 08:00 às 12:00', ['08:00', '12:00']],
    ['intervalos-fixos', 'Manhã', ['Manhã', '']],
    ['sem-intervalos', 'Até às 18:00', ['', '18:00']],
    ['sem-intervalos', 'De 08:00 às 12:00', ['De 08:00 às 12:00', '']],
  ] as const)('of the kind %s read "%s" in two pieces', (tipo_intervalo, label, pedacos) => {
    expect(getHorario({ tipo_intervalo } as TipoEntrega, label)).toEqual(pedacos);
  });
});
