/** A department of the shop, or a section of a department. */
export interface ClassificacaoMercadologica {
  classificacao_mercadologica_id: number;
  descricao: string;
  /** The picture: a file name. In the app's state, a department has a URL here, but a section still the file name. */
  imagem: string;
  /** The end of the page's URL, after "/departamentos": "/department" or "/department/section". */
  link: string;
  parent_id?: number | null;
  total_ofertas: number;
  children: ClassificacaoMercadologica[];
}
