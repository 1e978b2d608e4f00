export interface TermosUso {
  /** The customer sees this id as the version of the terms. */
  id: number;
  /** HTML. */
  texto: string;
}
