import { type Bucket } from '@app/core/models/bucket';
import { type Filial } from '@app/core/models/filial';
import { type Parametros } from '@app/core/models/parametros';

export interface ParceiroFidelidade {
  ativo: boolean;
  /** "1" if new customers are asked whether they agree to `texto_confirmacao_cadastro`. */
  confirmacao_cadastro?: string;
  /** HTML. */
  texto_confirmacao_cadastro?: string;
}

/** The settings of each loyalty programme; null if the store doesn't take part in it. */
export interface ConfiguracoesFidelidade {
  propz?: ParceiroFidelidade | null;
  vortice?: (ParceiroFidelidade & { cashback: '0' | '1' }) | null;
}

export interface FilialOmnichannel {
  filial: Filial;
  parametros: Parametros;
  localizacaoArquivos: Bucket[];
  fidelidade?: { configuracoes: ConfiguracoesFidelidade };
  possui_loja_autonoma: boolean;
}
