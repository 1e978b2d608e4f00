import { type BucketTipo } from '@app/core/models/tabelas/bucket-tipo';

/**
 * The folder with the pictures of one kind of record, such as products. The records hold only the pictures' file names.
 */
export interface Bucket {
  model: BucketTipo;
  /** The folder's URL, without a final slash. */
  localizacao: string;
}
