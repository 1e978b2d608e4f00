export interface TermosUso {
  /** Shown as the terms' version. */
  id: number;
  /** Formatted text. */
  texto: string;
}
