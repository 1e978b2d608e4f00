/** The fields of the address form. The form doesn't compile if it lacks one of them. */
export interface CamposEndereco {
  /** Eight digits. */
  cep: string;
  logradouro: string;
  numero: string;
  complemento?: string | null;
  bairro: string;
  cidade: string;
  /** The Brazilian state's abbreviation, such as "SP". */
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
  /** The address in one line of text. */
  endereco_formatado?: string;
}
