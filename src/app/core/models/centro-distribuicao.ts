import { type TipoExibicaoRetirada } from '@app/core/models/tabelas/tipo-exibicao-retirada';

/** A store of the supermarket. Some only deliver. */
export interface CentroDistribuicao {
  id: number;
  nome_site: string;
  /** A store without staff: the customer enters by scanning its code. */
  loja_autonoma: boolean;
  /** Sells only by telephone: the app never offers this store. */
  exclusivo_televendas: boolean;
  tipo_exibicao_retirada: TipoExibicaoRetirada;
  observacao_retirada?: string | null;
  endereco: {
    logradouro: string;
    numero?: string | null;
    complemento?: string | null;
    bairro?: string | null;
    cidade: string;
    estado: string;
    cep: string;
  };
  relacionamento_cliente?: {
    whatsapp?: string | null;
    telefone?: string | null;
    email?: string | null;
    mensagem_whatsapp?: string | null;
  } | null;
}

export interface ValidacaoLojaAutonoma {
  /** True if the customer has a purchase that isn't paid yet. */
  compra_processo: boolean;
  cd: CentroDistribuicao;
}
