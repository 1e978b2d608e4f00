/** A department, or a section of one. */
export interface ClassificacaoMercadologica {
  classificacao_mercadologica_id: number;
  descricao: string;
  /** The server sends a file name; the state holds the whole address, for departments. */
  imagem: string;
  /** "/department" or "/department/section". */
  link: string;
  parent_id?: number | null;
  total_ofertas: number;
  children: ClassificacaoMercadologica[];
}
