/** A customer's shopping list. */
export interface Lista {
  lista_id: number;
  nome?: string | null;
  /** The public key under which others find the list and join it. */
  slug: string;
  /** Another customer's list, shared with this one. */
  compartilhada: boolean;
  nome_criador?: string;
  /** The owner. */
  cliente?: { nome: string };
  quantidade_participantes: number;
  /** Number of items. */
  quantidade: number;
  /** Of all items together. */
  preco: number;
}

export interface NovaLista {
  nome: string;
}

export interface ParticipanteLista {
  id: number;
  cliente: { nome_completo: string };
}
