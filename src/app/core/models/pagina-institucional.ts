import { type TipoLink } from '@app/core/models/tabelas/tipo-link';

/** A page about the store: a text of its own, or a link to somewhere else. */
export interface PaginaInstitucional {
  id: number;
  filial_id: number;
  titulo: string;
  slug: string;
  /** Formatted text. */
  conteudo?: string | null | undefined;
  /** Offered in the phone app too. */
  exibir_aplicativo: boolean;
  tipo: TipoLink;
  /** "todos", "site" and others; absent on the page that is made of the branch's footer. */
  aplicacao?: string;
  /** Only for a page that is a link: the address that it leads to. */
  link?: string | null;
}
