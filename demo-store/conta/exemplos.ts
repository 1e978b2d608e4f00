/*
 * Lists sample calls to the account routes of the demo store, from store login to customer data,
 * addresses, PIN codes, terms of use and cashback. Each entry is plain data: a method and path,
 * with ABERTO or WS before some of them, plus the customer and the body where the call has them.
 * Nothing is sent from here. The entries share the constants above the list, so changing one
 * constant changes several samples.
 */
import { subDays } from 'date-fns';
import { chaveDaLoja, dominio, usuarioDaLoja } from '../chaves.ts';
import type { Exemplo } from '../exemplo.ts';
import { SENHA } from './clientes.ts';

/**
 * Entries take this id through the shorthand property "cliente", so renaming the constant breaks
 * them. Entries without it name no customer.
 */
const cliente = 1001;
/**
 * Sent alone by the two address samples and nested in "pessoa". The postal code is eight bare
 * digits and the state two capitals, as formaEndereco demands.
 */
const endereco = {
  cep: '01001000',
  logradouro: 'Praça da Sé',
  numero: '1',
  bairro: 'Sé',
  cidade: 'São Paulo',
  sigla: 'SP',
};
/**
 * The CPF, the date and the mobile number carry their punctuation here, unlike the bare digits in
 * "celular" and in the login sample.
 */
const pessoa = {
  nome: 'Nina',
  sobrenome: 'Melo',
  sexo: 'F',
  cpf: '863.288.970-36',
  data_nascimento: '01/02/1995',
  email: 'nina@mercado-demo.example',
  telefone_celular: '(11) 91234-5678',
  telefone_fixo: '',
  comunicacao_email: true,
  comunicacao_sms: true,
  termos_aceite: true,
  tipo_dispositivo: 'A',
  aplicativo_em_revisao: false,
  endereco,
  tipo_cliente: 'PF',
  codigo_indicacao: '',
};
/**
 * The new password and its confirmation are equal, and their 8 characters lie within the 6 to 20
 * that senhaNova allows.
 */
const senhas = { password: SENHA, password_new: 'segredo2', password_confirm: 'segredo2' };
const celular = { cpf: '52998224725', telefone_celular: '11987651001' };
/**
 * Used by both samples that submit the code 123456. The "void" drops the result of enviarCodigo,
 * so the callback itself returns nothing.
 */
const comCodigo: Exemplo['antes'] = ({ mundo }) => void mundo.conta.enviarCodigo();
/**
 * Computed once, when the module loads: the statement runs from 90 days before that moment up to
 * it, both as ISO texts in UTC.
 */
const extrato = `/loja/cashback/extrato/${subDays(new Date(), 90).toISOString()}/${new Date().toISOString()}`;

/**
 * The samples edit address 501 but delete 502, so neither touches the other's address. Spreading
 * "pessoa" copies only its top level: the bodies still share one "endereco" object, and a change
 * to it in one would show in the others.
 */
export const exemplosDaConta: Exemplo[] = [
  { chamada: 'POST /auth/loja/login', corpo: { domain: dominio, username: usuarioDaLoja, key: chaveDaLoja } },
  { chamada: 'GET /loja/omnichannel/11' },
  { chamada: 'GET /build/app/configuracao/1' },
  { chamada: 'GET /loja/sessao_cliente' },
  { chamada: 'ABERTO GET /aplicativos/7' },
  { chamada: 'ABERTO GET /aplicativos/8' },
  { chamada: 'ABERTO GET /aplicativos/filiais/11/aplicativos' },
  { chamada: 'POST /filial/1/loja/logar', corpo: { usuario: '52998224725', password: SENHA, captchaToken: '' } },
  { chamada: 'POST /loja/clientes/alterar-senha', cliente, corpo: senhas },
  {
    chamada: 'POST /filial/1/loja/clientes/recuperar-senha',
    corpo: { contato: 'ana@mercado-demo.example', documento: '52998224725', captchaToken: '' },
  },
  { chamada: 'GET /loja/cliente/index', cliente },
  { chamada: 'GET /loja/clientes/cadastro_incompleto', cliente },
  { chamada: 'POST /filial/1/loja/clientes/validar/pre-cadastro', corpo: pessoa },
  { chamada: 'POST /filial/1/loja/clientes/add', corpo: { ...pessoa, ...senhas } },
  { chamada: 'PUT /loja/clientes/edit/', cliente, corpo: { password: SENHA, nome: 'Ana Maria' }, opcionais: ['nome'] },
  { chamada: 'POST /loja/clientes/solicitacoes/filial/1', cliente, corpo: { observacao: 'Mudei de cidade' } },
  { chamada: 'GET /loja/clientes/enderecos', cliente },
  { chamada: 'GET /filial/1/loja/clientes/enderecos/getEnderecosEntrega', cliente },
  { chamada: 'POST /filial/1/loja/clientes/enderecos/adicionar', cliente, corpo: endereco },
  { chamada: 'POST /loja/clientes/enderecos/501', cliente, corpo: endereco },
  { chamada: 'DELETE /loja/clientes/enderecos/502', cliente },
  { chamada: 'GET /filial/1/loja/clientes/pin_ativo' },
  { chamada: 'POST /filial/1/loja/clientes/solicitar_sms_pin', cliente, corpo: { telefone_celular: '11987651001' } },
  { chamada: 'GET /filial/1/loja/clientes/otp', cliente },
  { chamada: 'POST /filial/1/loja/clientes/otp/validar', cliente, corpo: { token: '123456' }, antes: comCodigo },
  { chamada: 'POST /filial/1/loja/clientes/otp/invalidar', cliente, corpo: { telefone_celular: '11987651001' } },
  { chamada: 'POST /filial/1/loja/solicitar_pin_para_login', corpo: celular },
  { chamada: 'POST /filial/1/loja/validar_pin_para_login', corpo: { ...celular, codigo: '123456' }, antes: comCodigo },
  { chamada: 'GET /filial/1/loja/termos_uso/vigente' },
  { chamada: 'GET /filial/1/loja/termos_uso/aprovacao_pendente', cliente },
  { chamada: 'POST /loja/termos_uso/5/aprovar', cliente },
  { chamada: 'GET /filial/1/loja/campanha-indicacoes', cliente },
  { chamada: 'GET /filial/1/loja/campanha-indicacao-descontos', cliente },
  { chamada: 'WS POST /loja/clientes/logout', cliente, corpo: {} },
  {
    chamada: 'WS POST /loja/clientes/registrar-dispositivo',
    cliente,
    filialID: true,
    corpo: { registrationId: 'abc', plataforma: 'android' },
  },
  { chamada: 'WS POST /loja/clientes/remover-dispositivo', filialID: true, corpo: { registrationId: 'abc' } },
  { chamada: 'WS GET /loja/clientes/redefinir-senha/chave-valida' },
  {
    chamada: 'WS POST /loja/clientes/redefinir-senha/chave-valida',
    corpo: { captchaToken: '', id: 1001, ...senhas },
  },
  { chamada: 'WS GET /loja/cashback/saldo', cliente, filialID: true },
  { chamada: `WS GET ${extrato}`, cliente, filialID: true },
  { chamada: 'WS POST /loja/cashback/alterar-senha', cliente, filialID: true, corpo: { nova_senha: '123456' } },
];
