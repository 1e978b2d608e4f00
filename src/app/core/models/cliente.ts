import { type CamposEndereco } from '@app/core/models/endereco';
import { type TipoCliente } from '@app/core/models/tabelas/tipo-cliente';
import { type TipoDispositivo } from '@app/core/models/tabelas/tipo-dispositivo';

/** The logged-in customer. Documents and telephone numbers are digits; `…_formatado` holds the text for display. */
export interface Cliente {
  id: number;
  nome: string;
  sobrenome: string;
  nome_completo: string;
  email?: string | null;
  tipo_cliente: TipoCliente;
  cpf?: string | null;
  cpf_formatado?: string | null;
  /** "N" (not told), "F" or "M". */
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

  /** Undefined if the customer has no access to the cashback. Null doesn't mean that: check for undefined. */
  informacoes_cashback?: Record<string, unknown> | null;
  /** For inviting friends: the customer's code, and the link that carries it. */
  codigo?: string;
  url_codigo?: string;
}

/** The person form's fields, masks included. */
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

/** The company form's fields, masks included. */
export interface DadosComerciais {
  razao_social: string;
  nome_fantasia: string;
  cnpj: string;
  inscricao_estadual: string;
}

/** A new customer's address and profile, which the server examines before a password is chosen. */
export interface PreCadastro extends DadosPessoais, Partial<DadosComerciais> {
  tipo_dispositivo: TipoDispositivo;
  /** An app store is examining the app, so some fields may be empty. */
  aplicativo_em_revisao: boolean;
  endereco: EnderecoCadastro;
  tipo_cliente: TipoCliente;
  /** The code of the friend who invited the customer; empty without one. */
  codigo_indicacao: string;
}

export interface EnderecoCadastro extends CamposEndereco {
  /** The state's name. */
  uf?: string | undefined;
}

export interface ClienteCadastro extends PreCadastro {
  password: string;
  password_new: string;
  password_confirm: string;
  captchaToken: string;
  recaptcha: string;
  /** The customer's consent to each loyalty partner. */
  userExport: Record<string, boolean>;
}

/** Only what the customer could change on the page, and the password as a confirmation. */
export interface EditClienteRequest extends Partial<DadosPessoais>, Partial<DadosComerciais> {
  password: string;
}

export interface AlterarSenhaRequest {
  /** The current password. */
  password: string;
  password_new: string;
  password_confirm: string;
}

/** Asks for the link with which a new password can be chosen. */
export interface RecuperarSenhaRequest {
  /** An e-mail as typed, or a telephone number's digits. */
  contato: string;
  /** The digits of a CPF or CNPJ. */
  documento: string;
  captchaToken: string;
}

/** The customer whom the link of a password recovery belongs to. */
export interface ClienteChaveAcesso {
  id: number;
  email: string;
  chave_acesso: string;
}

export interface RedefinirSenhaRequest {
  captchaToken: string;
  id: number;
  /** The new password, like the next two. */
  password: string;
  password_new: string;
  password_confirm: string;
}
