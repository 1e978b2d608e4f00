/** A department of the shop, or a section of a department. */
export interface ClassificacaoMercadologica {
  classificacao_mercadologica_id: number;
  descricao: string;
  /** The server sends a file name. For departments, the state holds the URL. */
  imagem: string;
  /** The end of the page's URL, after "/departamentos": "/department" or "/department/section". */
  link: string;
  parent_id?: number | null;
  total_ofertas: number;
  children: ClassificacaoMercadologica[];
}
