/**
 * The type of the same name is derived from these values, so a new entry widens it.
 */
export const BucketTipo = {
  Produto: 'Produto',
  S3: 'S3',
  Placeholder: 'Placeholder',
  Categoria: 'Categoria',
} as const;
export type BucketTipo = (typeof BucketTipo)[keyof typeof BucketTipo];
