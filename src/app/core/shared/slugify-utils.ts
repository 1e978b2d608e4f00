/** Turns a name into a part of a URL: "Pão Francês" becomes "pao-frances". */
export class SlugifyUtils {
  static slugify(value: unknown): string {
    if (!value) return '';
    return String(value)
      .normalize('NFD')
      .replace(/[\u0300-\u036f]/g, '')
      .toLowerCase()
      .trim()
      .replace(/[^a-z0-9 ]/g, '')
      .replace(/\s+/g, '-');
  }
}

/**
 * Returns the last part of the URL of a product's page. It must not be empty: if the name has no Latin letter or digit,
 * the product's id takes its place.
 */
export const produtoSlug = (produtoId: number | string, descricao: string | undefined): string =>
  SlugifyUtils.slugify(descricao) || String(produtoId);

export const produtoUrl = ({ produto_id, descricao }: { produto_id: number; descricao: string }): string =>
  `/produto/${produto_id}/${produtoSlug(produto_id, descricao)}`;
