import { type TipoIntervalo } from '@app/core/models/tabelas/tipo-intervalo';

/** A kind of delivery or pick-up, such as an express delivery. */
export interface TipoEntrega {
  id: number;
  /** The id with which the slots of this type are requested. */
  tipo_entrega_id?: number;
  descricao: string;
  resumo?: string | null;
  frete: number;
  desconto: number;
  /** True or 1 for a pick-up. The type of a purchase has the field `retirada` instead. */
  retirada_loja?: boolean | number;
  /** True for a pick-up. Only the type of a purchase has this field. */
  retirada?: boolean;
  /** True if the type is only for sales by telephone. The app never offers such a type. */
  exclusivo_televendas?: boolean;
  /** The highest number of units that a purchase of this type may have. Absent or 0 if there is no limit. */
  quantidade_maxima_itens?: number | null;
  /** Types with a higher number come first in the list. Some stores send true, which counts as 1. */
  alocar?: boolean | number;
  tipo_intervalo: TipoIntervalo;
  endereco_retirada?: string | null;
  bloqueios?: { mensagem: string }[] | null;
  /** `data_entrega` and `intervalo` are set only for a type without slots. */
  data_entrega?: string | null;
  intervalo?: Horario['intervalo'];
  /** May be empty until the slots are loaded by a request of their own. */
  horarios_formatados?: Horario[];
  horarios_formatados_calendario?: unknown;
  /** The chosen slot. Only the type of a purchase has this field. */
  horario_selecionado?: Horario | null;
}

export interface Horario {
  /** The slot's id. Requests send it as the delivery date (`data_entrega`). */
  key: string;
  /** The day in ISO format. */
  date: string;
  /** "De 08:00 às 10:00", or "Até às 18:00". */
  label: string;
  labelMobile: string;
  labelMobileCalendario: string;
  intervalo?: number | string | null;
}

/** A type of delivery or pick-up, with its delivery fee for a CEP. */
export type FretePorCep = TipoEntrega;
