/** A department of the shop, or a section of a department. */
export interface ClassificacaoMercadologica {
  classificacao_mercadologica_id: number;
  descricao: string;
  /** The picture's file name. For a department, the app's state holds the picture's URL instead. */
  imagem: string;
  /** The end of the page's URL, after "/departamentos": "/department" or "/department/section". */
  link: string;
  parent_id?: number | null;
  total_ofertas: number;
  children: ClassificacaoMercadologica[];
}
