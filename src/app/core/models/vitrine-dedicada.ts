export interface VitrineDedicada {
  id: number;
  descricao: string;
  /** Only for customers of these profiles; empty: for everybody. */
  perfil_ids: number[];
}
