/** A product's name as the last part of its address. */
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

/** The last part of a product's address, which must not be empty: the id where the name has no Latin letters. */
export const produtoSlug = (produtoId: number | string, descricao: string | undefined): string =>
  SlugifyUtils.slugify(descricao) || String(produtoId);

/** The address of a product's page. */
export const produtoUrl = ({ produto_id, descricao }: { produto_id: number; descricao: string }): string =>
  `/produto/${produto_id}/${produtoSlug(produto_id, descricao)}`;
