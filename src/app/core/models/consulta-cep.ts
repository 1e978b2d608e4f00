/** Whether the store delivers to a postal code. */
export interface ConsultaCep {
  cepAtendido: boolean;
  apenasRetirada: boolean;
  endereco?: EnderecoDoCep | null;
}

export interface EnderecoDoCep {
  cep: string;
  logradouro: string;
  bairro: string;
  cidade: string;
  sigla: string;
  /** The state's name. */
  uf?: string;
}
