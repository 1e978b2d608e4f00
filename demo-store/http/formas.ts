/** JSON schemas for bodies and queries. Fields that a schema doesn't name are refused. */
type Forma = Record<string, unknown>;

export const texto: Forma = { type: 'string' };
export const textoPreenchido: Forma = { type: 'string', minLength: 1 };
export const inteiro: Forma = { type: 'integer' };
export const numero: Forma = { type: 'number' };
/** An amount in reais, with two decimals at most. */
export const dinheiro: Forma = { type: 'number', multipleOf: 0.01 };
export const booleano: Forma = { type: 'boolean' };
export const digitos = (quantidade: number): Forma => ({ type: 'string', pattern: `^\\d{${quantidade}}$` });
/** A number with punctuation, such as "000.000.000-00", or an empty text. */
export const mascarado = (mascara: string): Forma => ({
  type: 'string',
  pattern: `^(${mascara.replaceAll(/[().]/g, String.raw`\$&`).replaceAll('0', String.raw`\d`)})?$`,
});
export const umDe = (...valores: (string | number)[]): Forma => ({ enum: valores });
export const lista = (itens: Forma): Forma => ({ type: 'array', items: itens });
export const ouNulo = (forma: Forma): Forma => ({ anyOf: [forma, { type: 'null' }] });

/** Returns the schema of an object with required fields (`campos`) and optional fields. */
export const registro = (campos: Record<string, Forma>, opcionais: Record<string, Forma> = {}): Forma => ({
  type: 'object',
  required: Object.keys(campos),
  properties: { ...campos, ...opcionais },
  additionalProperties: false,
});
