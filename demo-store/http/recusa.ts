/**
 * Carries the HTTP status and JSON body of a refusal; a plain text becomes `{ error: text }`.
 */
export class Recusa extends Error {
  readonly status: number;
  readonly corpo: unknown;

  constructor(status: number, corpo: string | Record<string, unknown>) {
    super(typeof corpo === 'string' ? corpo : JSON.stringify(corpo));
    this.status = status;
    this.corpo = typeof corpo === 'string' ? { error: corpo } : corpo;
  }
}
