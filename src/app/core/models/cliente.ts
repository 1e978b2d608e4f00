import { type CamposEndereco } from '@app/core/models/endereco';
import { type TipoCliente } from '@app/core/models/tabelas/tipo-cliente';
import { type TipoDispositivo } from '@app/core/models/tabelas/tipo-dispositivo';

/**
 * The logged-in customer. Documents and telephone numbers are digits only; the fields `…_formatado` have punctuation.
 */
export interface Cliente {
  id: number;
  nome: string;
  sobrenome: string;
  nome_completo: string;
  email?: string | null;
  tipo_cliente: TipoCliente;
  cpf?: string | null;
  cpf_formatado?: string | null;
  /** "F", "M", or "N" for a customer who prefers not to tell. */
  sexo?: string | null;
  data_nascimento?: Date | undefined;
  /** Day/month/year. */
  data_nascimento_formatada?: string | null;
  /** Absent while the registration is incomplete. */
  telefone_celular?: string | null;
  telefone_celular_formatado?: string | null;
  telefone_fixo?: string | null;
  telefone_fixo_formatado?: string | null;

  cnpj?: string | null;
  cnpj_formatado?: string | null;
  razao_social?: string | null;
  nome_fantasia?: string | null;
  inscricao_estadual?: string | null;

  comunicacao_email?: boolean;
  comunicacao_sms?: boolean;
  termos_aceite?: boolean;

  /**
   * Undefined if the customer can't use the cashback. May be null for a customer who can, so compare with undefined.
   */
  informacoes_cashback?: Record<string, unknown> | null;
  /** The customer's code for inviting friends. `url_codigo` is a link with this code. */
  codigo?: string;
  url_codigo?: string;
}

/** What a person types to sign up or to change the profile. Documents and telephone numbers have punctuation. */
export interface DadosPessoais {
  nome: string;
  sobrenome: string;
  sexo: string;
  cpf: string;
  /** Day/month/year. */
  data_nascimento: string;
  email: string;
  telefone_celular: string;
  telefone_fixo: string;
  comunicacao_email: boolean;
  comunicacao_sms: boolean;
  termos_aceite: boolean;
}

/** What a company types to sign up or to change the profile. `cnpj` contains dots, a slash and a hyphen. */
export interface DadosComerciais {
  razao_social: string;
  nome_fantasia: string;
  cnpj: string;
  inscricao_estadual: string;
}

/** The server checks these data before the customer chooses a password. */
export interface PreCadastro extends DadosPessoais, Partial<DadosComerciais> {
  tipo_dispositivo: TipoDispositivo;
  /** True while an app store reviews the app: some fields may then be empty. */
  aplicativo_em_revisao: boolean;
  endereco: EnderecoCadastro;
  tipo_cliente: TipoCliente;
  /** The code of the friend who invited the customer, or an empty text. */
  codigo_indicacao: string;
}

export interface EnderecoCadastro extends CamposEndereco {
  /** The Brazilian state's full name, such as "São Paulo". */
  uf?: string | undefined;
}

export interface ClienteCadastro extends PreCadastro {
  password: string;
  password_new: string;
  password_confirm: string;
  captchaToken: string;
  recaptcha: string;
  /**
   * Whether the customer takes part in each loyalty programme, by the programme's name. False if the customer has
   * refused, or if the store doesn't use the programme.
   */
  userExport: Record<string, boolean>;
}

export interface EditClienteRequest extends Partial<DadosPessoais>, Partial<DadosComerciais> {
  /** The current password. */
  password: string;
}

export interface AlterarSenhaRequest {
  /** The current password. */
  password: string;
  password_new: string;
  password_confirm: string;
}

export interface RecuperarSenhaRequest {
  /** An e-mail as typed, or a telephone number's digits. */
  contato: string;
  /** The digits of a CPF or CNPJ. */
  documento: string;
  captchaToken: string;
}

/** The customer who asked for the link to reset the password. */
export interface ClienteChaveAcesso {
  id: number;
  email: string;
  chave_acesso: string;
}

export interface RedefinirSenhaRequest {
  captchaToken: string;
  id: number;
  /** This field and the next two all hold the new password. */
  password: string;
  password_new: string;
  password_confirm: string;
}
