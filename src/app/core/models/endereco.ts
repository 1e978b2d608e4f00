/** A customer's address; without `id` it is new. */
export interface Endereco {
  id?: number;
  titulo?: string | null;
  /** Eight digits. */
  cep: string;
  logradouro: string;
  numero: string;
  complemento?: string | null;
  bairro: string;
  cidade: string;
  /** The state's two letters. */
  sigla: string;
  referencia?: string | null;
  principal?: boolean;
  desativado?: boolean;
  endereco_formatado?: string;
}
