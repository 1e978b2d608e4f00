import { type TipoIntervalo } from '@app/core/models/tabelas/tipo-intervalo';

/** A way to get a purchase: a delivery, or a pick-up. */
export interface TipoEntrega {
  id: number;
  /** The id in the request for the slots. */
  tipo_entrega_id?: number;
  descricao: string;
  resumo?: string | null;
  frete: number;
  desconto: number;
  /** Whether the type is a pick-up, in lists of types. Stores send true or 1. */
  retirada_loja?: boolean | number;
  /** Whether the type is a pick-up, on a purchase. */
  retirada?: boolean;
  /** For telephone sales only: never listed. */
  exclusivo_televendas?: boolean;
  /** Absent or 0: no limit. */
  quantidade_maxima_itens?: number | null;
  /** The higher, the earlier in the list. Stores send a number or true. */
  alocar?: boolean | number;
  tipo_intervalo: TipoIntervalo;
  endereco_retirada?: string | null;
  /** Why this type can't be chosen. */
  bloqueios?: { mensagem: string }[] | null;
  /** `data_entrega` and `intervalo` are set only for a type without slots. */
  data_entrega?: string | null;
  intervalo?: Horario['intervalo'];
  /** May be empty until the slots are asked for. */
  horarios_formatados?: Horario[];
  horarios_formatados_calendario?: unknown;
  /** On a purchase: the slot chosen for it. */
  horario_selecionado?: Horario | null;
}

/** A time slot. */
export interface Horario {
  /** The slot's id, which is also sent as the delivery date. */
  key: string;
  /** ISO day. */
  date: string;
  /** "De 08:00 às 10:00", or "Até às 18:00". */
  label: string;
  labelMobile: string;
  labelMobileCalendario: string;
  intervalo?: number | string | null;
}

/** A row of the freight simulator. */
export type FretePorCep = TipoEntrega;
