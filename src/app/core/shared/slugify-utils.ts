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

/** The address of a product's page. */
export const produtoUrl = ({ produto_id, descricao }: { produto_id: number; descricao: string }): string =>
  `/produto/${produto_id}/${SlugifyUtils.slugify(descricao)}`;
