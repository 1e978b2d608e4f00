import { type BucketTipo } from '@app/core/models/tabelas/bucket-tipo';

/** Where the files of one kind lie; records name only the file. */
export interface Bucket {
  model: BucketTipo;
  /** Address without a final slash. */
  localizacao: string;
}
