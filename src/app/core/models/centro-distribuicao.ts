import { type TipoExibicaoRetirada } from '@app/core/models/tabelas/tipo-exibicao-retirada';

/** A store of the supermarket. Some stores only deliver: customers can't pick up purchases there. */
export interface CentroDistribuicao {
  id: number;
  nome_site: string;
  /** True for an autonomous store, which has no staff. The customer selects such a store by scanning its QR code. */
  loja_autonoma: boolean;
  /** True if the store sells only by telephone. The app never offers such a store. */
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
  compra_processo: boolean;
  cd: CentroDistribuicao;
}
