/** The fields of the address form. The compiler checks that the form has a control for each of them. */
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
  /** The address's nickname, such as "Casa". */
  titulo?: string | null;
  referencia?: string | null;
  principal?: boolean;
}

/** A new address has no `id`. */
export interface Endereco extends CamposEndereco {
  id?: number;
  desativado?: boolean;
  endereco_formatado?: string;
}
