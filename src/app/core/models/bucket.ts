import { type BucketTipo } from '@app/core/models/tabelas/bucket-tipo';

/** The folder with the pictures of one kind of record. The records themselves hold only file names. */
export interface Bucket {
  model: BucketTipo;
  /** URL without a final slash. */
  localizacao: string;
}
