import { groupBy } from 'es-toolkit';
import { TipoIntervalo } from '@app/core/models/tabelas/tipo-intervalo';
import { type Horario, type TipoEntrega } from '@app/core/models/tipo-entrega';

export interface DiaDeHorarios {
  data: string;
  horarios: Horario[];
}

export const SEM_HORARIOS = 'No momento não há horários disponíveis.';

export const getHorariosPorDia = (horarios: readonly Horario[] | undefined): DiaDeHorarios[] =>
  Object.entries(groupBy(horarios ?? [], ({ date }) => String(date ?? ''))).map(([data, doDia]) => ({
    data,
    horarios: doDia,
  }));

/**
 * Splits a label such as "De 08:00 às 12:00" into start and end. "Até às 18:00" has an empty start. Any other label is
 * returned whole as the start.
 */
export const getHorario = (
  tipo: TipoEntrega | null | undefined,
  label: string | null | undefined,
): [string, string] => {
  if (!tipo || !label) return ['', ''];
  const isSemIntervalos = tipo.tipo_intervalo === TipoIntervalo.SEM_INTERVALOS;
  const [, inicio, fim] = label.match(isSemIntervalos ? /^(.*?)Até às (.*)$/ : /^.*?De (.*?) às (.*)$/) ?? [];
  return fim === undefined ? [label, ''] : [inicio ?? '', fim];
};
