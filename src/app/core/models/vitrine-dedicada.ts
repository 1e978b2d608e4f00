export interface VitrineDedicada {
  id: number;
  descricao: string;
  /** Only customers with one of these profiles see the showcase. If the list is empty, all customers see it. */
  perfil_ids: number[];
}
