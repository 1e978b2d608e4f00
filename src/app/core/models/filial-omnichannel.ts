import { type Bucket } from '@app/core/models/bucket';
import { type Filial } from '@app/core/models/filial';
import { type Parametros } from '@app/core/models/parametros';

export interface ParceiroFidelidade {
  ativo: boolean;
  /** "1": new customers are asked for their consent, with the text below. */
  confirmacao_cadastro?: string;
  /** Formatted text. */
  texto_confirmacao_cadastro?: string;
}

/** The partners' loyalty programmes that the store takes part in; null counts as off. */
export interface ConfiguracoesFidelidade {
  propz?: ParceiroFidelidade | null;
  vortice?: (ParceiroFidelidade & { cashback: '0' | '1' }) | null;
}

/** The store, with the settings that the same reply brings. */
export interface FilialOmnichannel {
  filial: Filial;
  parametros: Parametros;
  localizacaoArquivos: Bucket[];
  fidelidade?: { configuracoes: ConfiguracoesFidelidade };
  possui_loja_autonoma: boolean;
}
