/*
 * Creates the demo store's customers and keeps their computed fields in step with the stored ones.
 * `pessoa` and `endereco` fill in defaults, `formatar` and `enderecar` derive the display texts,
 * and `criarCadastros` combines them into records. Stored numbers are bare digits and dates are
 * year-month-day; the masked versions exist only in the `_formatado` and `_formatada` fields. Code
 * that changes a customer or an address has to run `formatar` or `enderecar` again, or the display
 * texts go stale.
 */
import type { Cliente } from '@app/core/models/cliente';
import type { Endereco } from '@app/core/models/endereco';
import type { NoFio } from '../fio.ts';

export const SENHA = 'segredo1';

/**
 * What the store knows about a customer, including what must not be part of the `cliente` sent to
 * the app, such as the password.
 */
export interface Cadastro {
  cliente: NoFio<Cliente>;
  senha: string;
  enderecos: Endereco[];
  /**
   * Login by SMS code is refused while this is false. Changing the number resets it, and entering
   * a valid code sets it.
   */
  celularValidado: boolean;
  /** The new mobile number to which the last SMS code was sent. It is saved once the customer has entered the code. */
  celularPedido?: string;
  termosPendentes: boolean;
  /** The partner company through which the customer signed up. Such a customer has no password in this store yet. */
  marketplace?: string;
}

/**
 * With '11' and '33334444' this gives '(11) 3333-4444'. Without a number the result is empty
 * rather than a pair of brackets.
 */
const fixo = (ddd: string, numero: string) => (numero ? `(${ddd}) ${numero.slice(0, 4)}-${numero.slice(4)}` : '');
/**
 * Expects 11 digits including the area code: '11987651001' becomes '(11) 98765-1001'.
 */
const celular = (numero: string) => (numero ? `(${numero.slice(0, 2)}) ${numero.slice(2, 7)}-${numero.slice(7)}` : '');
/**
 * '52998224725' becomes '529.982.247-25'. A text without 11 digits in a row doesn't match and is
 * returned unchanged, so an empty one stays empty.
 */
const cpf = (digitos: string) => digitos.replace(/(\d{3})(\d{3})(\d{3})(\d{2})/, '$1.$2.$3-$4');
/**
 * '11222333000181' becomes '11.222.333/0001-81'.
 */
const cnpj = (digitos: string) => digitos.replace(/(\d{2})(\d{3})(\d{3})(\d{4})(\d{2})/, '$1.$2.$3/$4-$5');

/** Adds the fields that the store computes from other fields. */
export const formatar = (cliente: NoFio<Cliente>): NoFio<Cliente> => ({
  ...cliente,
  nome_completo: cliente.razao_social || `${cliente.nome} ${cliente.sobrenome}`.trim(),
  cpf_formatado: cpf(cliente.cpf ?? ''),
  cnpj_formatado: cnpj(cliente.cnpj ?? ''),
  data_nascimento_formatada: (cliente.data_nascimento ?? '').split('-').reverse().join('/'),
  telefone_celular_formatado: celular(cliente.telefone_celular ?? ''),
  telefone_fixo_formatado: fixo((cliente.telefone_fixo ?? '').slice(0, 2), (cliente.telefone_fixo ?? '').slice(2)),
});

/**
 * The id must have four digits, since it completes the mobile number to 11. `resto` is spread last
 * and so overrides any default before `formatar` runs. The e-mail address keeps the accents of
 * `nome`, which is why customer 1007 passes one explicitly.
 */
const pessoa = (id: number, nome: string, sobrenome: string, documento: string, resto: Partial<NoFio<Cliente>> = {}) =>
  formatar({
    id,
    nome,
    sobrenome,
    nome_completo: '',
    email: `${nome.toLowerCase()}@mercado-demo.example`,
    tipo_cliente: 'PF',
    cpf: documento,
    sexo: 'N',
    data_nascimento: '1990-05-12',
    telefone_celular: `1198765${id}`,
    telefone_fixo: '',
    comunicacao_email: true,
    comunicacao_sms: false,
    termos_aceite: true,
    codigo: `AMIGO${id}`,
    url_codigo: `https://mercado-demo.example/convite/AMIGO${id}`,
    ...resto,
  });

/**
 * Leaves `endereco_formatado` empty: the result has to go through `enderecar`.
 */
const endereco = (id: number, titulo: string, cep: string, resto: Partial<Endereco> = {}): Endereco => ({
  id,
  titulo,
  cep,
  logradouro: 'Rua das Laranjeiras',
  numero: '120',
  complemento: '',
  bairro: 'Centro',
  cidade: 'São Paulo',
  sigla: 'SP',
  referencia: '',
  principal: false,
  desativado: false,
  endereco_formatado: '',
  ...resto,
});

/**
 * Returns a copy with a text such as 'Rua das Laranjeiras, 120 - Centro, São Paulo - SP'. The
 * `complemento` isn't part of it.
 */
export const enderecar = (dado: Endereco): Endereco => ({
  ...dado,
  endereco_formatado: `${dado.logradouro}, ${dado.numero} - ${dado.bairro}, ${dado.cidade} - ${dado.sigla}`,
});

/** Ana (1001) has addresses, purchases, lists and cashback, while each other customer lacks some of these. */
export const criarCadastros = (): Cadastro[] => {
  // The defaults describe a customer who can log in at once but has no address. The array is
  // created per call, so no two customers share one.
  const cadastro = (cliente: NoFio<Cliente>, resto: Partial<Cadastro> = {}): Cadastro => ({
    cliente,
    senha: SENHA,
    enderecos: [],
    celularValidado: true,
    termosPendentes: false,
    ...resto,
  });
  const casa = (id: number) => enderecar(endereco(id, 'Casa', '01001000', { principal: true }));

  // Everything is built anew at each call, so changes to one set of records don't reach another.
  // Customer 1002 goes through `formatar` a second time because its company fields are added after
  // `pessoa` has computed the derived ones; only then does `nome_completo` become the
  // `razao_social`.
  return [
    cadastro(pessoa(1001, 'Ana', 'Souza', '52998224725', { informacoes_cashback: {} }), {
      enderecos: [
        endereco(501, 'Casa', '01001000', { principal: true }),
        endereco(506, 'Mãe', '01002000', { logradouro: 'Rua do Carmo' }),
        endereco(502, 'Trabalho', '02002000', {
          logradouro: 'Avenida Norte',
          bairro: 'Santana',
          complemento: 'Sala 42',
        }),
        endereco(503, 'Praia', '03003000', { logradouro: 'Rua da Praia', bairro: 'Mooca' }),
        endereco(504, 'Sítio', '05005000', { logradouro: 'Estrada do Sítio', bairro: 'Serra' }),
        endereco(505, 'Chácara', '04004000', { logradouro: 'Estrada Velha', bairro: 'Parelheiros' }),
        endereco(507, 'Ilha', '08008000', { logradouro: 'Travessa do Porto', bairro: 'Porto' }),
      ].map(enderecar),
    }),
    cadastro(
      formatar({
        ...pessoa(1002, 'Comercial', 'Estrela', ''),
        tipo_cliente: 'PJ',
        cpf: '',
        cnpj: '11222333000181',
        razao_social: 'Comercial Estrela Ltda',
        nome_fantasia: 'Empório Estrela',
        inscricao_estadual: '110042490114',
        email: 'compras@estrela.example',
      }),
      { enderecos: [casa(511)] },
    ),
    cadastro(pessoa(1003, 'Bruno', 'Lima', '11144477735'), { celularValidado: false, enderecos: [casa(512)] }),
    cadastro(pessoa(1004, 'Clara', 'Dias', '12345678909', { telefone_celular: '' }), { celularValidado: false }),
    cadastro(pessoa(1005, 'Davi', 'Rocha', '98765432100'), { termosPendentes: true, enderecos: [casa(513)] }),
    cadastro(pessoa(1006, 'Elisa', 'Prado', '39053344705'), { marketplace: 'Feira na Porta' }),
    cadastro(pessoa(1007, 'Fábio', 'Nunes', '24681357992', { email: 'fabio@mercado-demo.example' })),
    cadastro(pessoa(1008, 'Gilda', 'Alves', '15350946056', { informacoes_cashback: {} }), { enderecos: [casa(514)] }),
  ];
};
