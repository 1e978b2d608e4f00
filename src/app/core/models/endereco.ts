/** What the customer types. The address form has a field for each of these: the compiler refuses it without one. */
export interface CamposEndereco {
  /** Eight digits. */
  cep: string;
  logradouro: string;
  numero: string;
  complemento?: string | null;
  bairro: string;
  cidade: string;
  /** The state's two letters. */
  sigla: string;
  titulo?: string | null;
  referencia?: string | null;
  /** The customer's main address. */
  principal?: boolean;
}

/** A customer's address; without `id` it is new. */
export interface Endereco extends CamposEndereco {
  id?: number;
  desativado?: boolean;
  /** In one line, as the store writes it. */
  endereco_formatado?: string;
}
