/*
 * Builds the schemas for customer data out of small groups of fields: personal, company, address
 * and password. Each form hands registro its required fields first and its optional ones second,
 * so the same group can be mandatory in one form and optional in another.
 */
import {
  booleano,
  digitos,
  inteiro,
  mascarado,
  ouNulo,
  registro,
  texto,
  textoPreenchido,
  umDe,
} from '../http/formas.ts';

const pessoais = {
  nome: texto,
  sobrenome: texto,
  sexo: umDe('N', 'F', 'M', ''),
  cpf: mascarado('000.000.000-00'),
  data_nascimento: mascarado('00/00/0000'),
  email: texto,
  telefone_celular: mascarado('(00) 00000-0000'),
  // Some customers have a mobile number here.
  telefone_fixo: { anyOf: [mascarado('(00) 0000-0000'), mascarado('(00) 00000-0000')] },
  comunicacao_email: booleano,
  comunicacao_sms: booleano,
  termos_aceite: booleano,
};
const comerciais = {
  razao_social: texto,
  nome_fantasia: texto,
  cnpj: mascarado('00.000.000/0000-00'),
  inscricao_estadual: texto,
};

const enderecoNovo = {
  cep: digitos(8),
  logradouro: textoPreenchido,
  numero: textoPreenchido,
  bairro: textoPreenchido,
  cidade: textoPreenchido,
  sigla: { type: 'string', pattern: '^[A-Z]{2}$' },
};

export const formaEndereco = registro(enderecoNovo, {
  id: inteiro,
  titulo: texto,
  complemento: ouNulo(texto),
  referencia: ouNulo(texto),
  principal: booleano,
  desativado: booleano,
  endereco_formatado: texto,
  uf: texto,
});

const preCadastro = {
  ...pessoais,
  tipo_dispositivo: umDe('S', 'A'),
  aplicativo_em_revisao: booleano,
  endereco: formaEndereco,
  tipo_cliente: umDe('PF', 'PJ', 'AM'),
  codigo_indicacao: texto,
};
/**
 * The length limit holds for new passwords only: the current one just has to be filled in.
 */
export const senhaNova = { type: 'string', minLength: 6, maxLength: 20 };
const senhas = { password: textoPreenchido, password_new: senhaNova, password_confirm: senhaNova };
const doCadastro = { captchaToken: texto, recaptcha: texto, userExport: { type: 'object' } };

/**
 * Passwords are optional at this stage, while formaCadastro requires all three. The other fields
 * are the same in both.
 */
export const formaPreCadastro = registro(preCadastro, { ...comerciais, ...senhas, ...doCadastro });
export const formaCadastro = registro({ ...preCadastro, ...senhas }, { ...comerciais, ...doCadastro });
/**
 * An edit needs just the current password, so a customer can change a single field.
 */
export const formaEdicao = registro({ password: textoPreenchido }, { ...pessoais, ...comerciais });
export const formaSenha = registro(senhas);
