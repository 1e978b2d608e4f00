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
  /** The Brazilian state's full name, such as "São Paulo". */
  uf?: string;
}
