export interface Lista {
  lista_id: number;
  nome?: string | null;
  /** The key in the link with which other customers join the list. */
  slug: string;
  /** True for a list that another customer shares with this customer. */
  compartilhada: boolean;
  nome_criador?: string;
  /** The customer who owns the list. */
  cliente?: { nome: string };
  quantidade_participantes: number;
  quantidade: number;
  preco: number;
}

export interface NovaLista {
  nome: string;
}

export interface ParticipanteLista {
  id: number;
  cliente: { nome_completo: string };
}
