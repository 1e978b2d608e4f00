import { type TipoLink } from '@app/core/models/tabelas/tipo-link';

/** A page about the store: a text, or a link to another page. */
export interface PaginaInstitucional {
  id: number;
  filial_id: number;
  titulo: string;
  slug: string;
  /** HTML. */
  conteudo?: string | null | undefined;
  /** True if the page is shown in the phone app, not only in browsers. */
  exibir_aplicativo: boolean;
  tipo: TipoLink;
  /** Where the page is shown: "todos", "site" and others. Absent for the page "Sobre", which the app itself adds. */
  aplicacao?: string;
  /** The URL that opens if the page is only a link. */
  link?: string | null;
}
