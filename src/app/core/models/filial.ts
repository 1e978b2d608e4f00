/** The store that this build serves. Fields that the app doesn't read are kept as received. */
export interface Filial {
  id: number;
  centro_distribuicao_padrao_id: number;
  em_manutencao: boolean;
  mensagem_manutencao?: string | null;
  /** The omnichannel home is offered. */
  exibe_home_omni: boolean;
  /** The analytics account. */
  ga4?: string | null;
  permitir_cofre_cartoes?: boolean;
  exibe_preco_original?: boolean;
  permitir_bandeira_automatica?: boolean;
  exibe_sexo?: boolean;
  bloquear_novos_cadastros_clientes?: boolean;
  participa_tolvane?: boolean;
  /** Formatted text. */
  texto_rodape?: string | null;
  site_url?: string | null;
  telefone_whatsapp?: string | null;
  telefone_sav?: string | null;
  email_sav?: string | null;
  [tagColour: `tag_${string}`]: string | null | undefined;
}
