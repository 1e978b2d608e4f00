/** The supermarket that this build serves. */
export interface Filial {
  id: number;
  centro_distribuicao_padrao_id: number;
  em_manutencao: boolean;
  mensagem_manutencao?: string | null;
  /** True if the phone app starts on the page `/home` instead of the shop (`/loja`). */
  exibe_home_omni: boolean;
  /** The id of the analytics account. */
  ga4?: string | null;
  permitir_cofre_cartoes?: boolean;
  exibe_preco_original?: boolean;
  permitir_bandeira_automatica?: boolean;
  exibe_sexo?: boolean;
  bloquear_novos_cadastros_clientes?: boolean;
  participa_tolvane?: boolean;
  /** HTML, shown on the page "Sobre". */
  texto_rodape?: string | null;
  site_url?: string | null;
  telefone_whatsapp?: string | null;
  telefone_sav?: string | null;
  email_sav?: string | null;
  [tagColour: `tag_${string}`]: string | null | undefined;
}
