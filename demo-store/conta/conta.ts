/*
 * Plays the customer account side of the store: login, registration, profile, addresses, SMS
 * codes, terms, referrals and cashback. `Conta` holds the state in memory, and the route functions
 * below check the request, fetch the customer's record and let `Conta` change it. Records are
 * shared objects, so a change made in one route is seen by the next. The switches in
 * `mundo.interruptores` are read at each request, which lets a running store change its behaviour.
 */
import type { Cliente } from '@app/core/models/cliente';
import type { Endereco } from '@app/core/models/endereco';
import { addDays, addMinutes, isPast, subDays } from 'date-fns';
import type { FastifyInstance, FastifyRequest } from 'fastify';
import { chaveDaLoja, dominio, novaSessao, tokenDaLoja, tokenDoCliente, usuarioDaLoja } from '../chaves.ts';
import { contador, type NoFio } from '../fio.ts';
import { clienteLogado, filialDoCabecalho } from '../http/cabecalhos.ts';
import { FILIAL, LOJA } from '../http/enderecos.ts';
import { digitos, inteiro, registro, texto, textoPreenchido, umDe } from '../http/formas.ts';
import { Recusa } from '../http/recusa.ts';
import type { Mundo, Parte } from '../mundo.ts';
import { type Cadastro, criarCadastros, enderecar, formatar } from './clientes.ts';
import {
  formaCadastro,
  formaEdicao,
  formaEndereco,
  formaPreCadastro,
  formaSenha,
  senhaNova,
} from './formas-cliente.ts';
import { filial, localizacaoArquivos, parametros, tema } from './loja.ts';

/**
 * The one code that `conferirCodigo` accepts, since no SMS is really sent.
 */
const CODIGO_SMS = '123456';
/**
 * The one key with which the two `redefinir-senha` routes work.
 */
const CHAVE_DE_SENHA = 'chave-valida';
/**
 * '(11) 98765-1001' becomes '11987651001'; a text without digits becomes an empty one.
 */
const soDigitos = (valor: string) => valor.replace(/\D/g, '');

/**
 * The account state of one `Mundo`. Its methods either return a usable result or throw a `Recusa`
 * that becomes the answer, apart from `porUsuario`, which returns undefined so that each caller
 * can choose its own error.
 */
export class Conta {
  readonly mundo: Mundo;
  readonly cadastros = criarCadastros();
  /**
   * Tokens are listed here when they end, not when they are issued: a token that isn't in the set
   * counts as valid.
   */
  private readonly tokensEncerrados = new Set<string>();
  private readonly captchasUsados = new Set<string>();
  /**
   * Starts well above the ids 1001 to 1008 of the initial customers, so that new ones don't
   * collide with them.
   */
  private readonly novoCliente = contador(1100);
  /**
   * Starts above the initial address ids, which end at 514.
   */
  private readonly novoEndereco = contador(600);
  private sessoes = 0;
  /**
   * The end of the current code's validity, one value for the whole store. It starts in 1970, so
   * no code is accepted before the first `enviarCodigo`.
   */
  private codigoValeAte = new Date(0);

  constructor(mundo: Mundo) {
    this.mundo = mundo;
  }

  /** Returns false after the customer's logout, and for every token while the switch `tokens_expirados` is on. */
  tokenVale(token: string): boolean {
    // The switch adds nothing to the set, so turning it off makes the tokens valid again, except
    // those ended by a logout.
    return !this.tokensEncerrados.has(token) && this.mundo.interruptores['tokens_expirados'] !== true;
  }

  encerrar(token: string): void {
    this.tokensEncerrados.add(token);
  }

  /** Uses up a captcha token. Returns false if it is missing, or was used before. */
  usarCaptcha(token: string): boolean {
    // Has to be evaluated before the token is added, or each token would look used. An empty token
    // is never new.
    const isNovo = Boolean(token) && !this.captchasUsados.has(token);
    this.captchasUsados.add(token);
    return isNovo;
  }

  /**
   * The bare `novaSessao` inside is the imported function, not this method. The counter keeps two
   * sessions started within the same millisecond apart.
   */
  novaSessao(): string {
    return novaSessao(`${Date.now()}${++this.sessoes}`);
  }

  /**
   * Returns the stored record itself, not a copy: callers save changes by assigning to its fields.
   * An unknown id throws, so they need no check for undefined.
   */
  cadastro(clienteId: number): Cadastro {
    const cadastro = this.cadastros.find(({ cliente }) => cliente.id === clienteId);
    if (!cadastro) throw new Recusa(401, 'Cliente desconhecido.');
    return cadastro;
  }

  /**
   * Lifts an earlier logout. The token is made from the customer's id alone, and without the
   * deletion one that was ended before would be handed out and then rejected by `tokenVale`.
   */
  entrar(clienteId: number): string {
    const token = tokenDoCliente(clienteId);
    this.tokensEncerrados.delete(token);
    return token;
  }

  /** `usuario` is an e-mail address exactly as it was saved, or the digits of a CPF or CNPJ without punctuation. */
  porUsuario(usuario: string): Cadastro | undefined {
    // Needed because some records have an empty document: customer 1002 has an empty `cpf` and
    // would otherwise match an empty `usuario`.
    if (!usuario) return undefined;
    return this.cadastros.find(({ cliente }) => [cliente.email, cliente.cpf, cliente.cnpj].includes(usuario));
  }

  /**
   * Doesn't look for duplicates; the route `/clientes/add` does so before calling it.
   */
  cadastrar(dados: Record<string, unknown>): Cadastro {
    // The address and password are taken out because they belong to the `Cadastro`, and must not
    // become fields of the `cliente`.
    const { endereco, password, ...pessoa } = dados as Record<string, string> & { endereco: Endereco };
    // The order of the spreads matters: the converted values replace the masked ones from the
    // form, and the new id comes last so that no field of the form can override it. The first
    // address is always the main one, and the mobile number still has to be confirmed by code.
    const cadastro: Cadastro = {
      cliente: formatar({
        ...(pessoa as unknown as NoFio<Cliente>),
        ...this.doFormulario(pessoa),
        id: this.novoCliente(),
      }),
      senha: password ?? '',
      enderecos: [enderecar({ ...endereco, id: this.novoEndereco(), principal: true })],
      celularValidado: false,
      termosPendentes: false,
    };
    this.cadastros.push(cadastro);
    return cadastro;
  }

  editar(cadastro: Cadastro, dados: Record<string, string>): void {
    // The password only confirms the change and was compared by the route; it is dropped here so
    // that it isn't stored in the `cliente`.
    const { password: _password, ...campos } = dados;
    const celular = soDigitos(campos['telefone_celular'] ?? '');
    // Must run before the next line replaces the `cliente`, as it needs the old number. The digits
    // are compared, so the same number in another notation stays validated, as does a form without
    // a number.
    if (celular && celular !== cadastro.cliente.telefone_celular) cadastro.celularValidado = false;
    cadastro.cliente = formatar({ ...cadastro.cliente, ...campos, ...this.doFormulario(campos) } as NoFio<Cliente>);
  }

  /**
   * Without an id this creates an address, with one it replaces it. The default is evaluated only
   * when the id is omitted, so an update doesn't use up a number.
   */
  salvarEndereco(cadastro: Cadastro, dados: Endereco, enderecoId = this.novoEndereco()): Endereco {
    const endereco = enderecar({ ...dados, id: enderecoId });
    // Keeps at most one main address: saving a new main one clears the mark on all others first.
    if (endereco.principal) cadastro.enderecos = cadastro.enderecos.map((outro) => ({ ...outro, principal: false }));
    const lugar = cadastro.enderecos.findIndex(({ id }) => id === enderecoId);
    // An id that isn't in the list is appended, not refused, so callers that update have to check
    // it first, as `meuEndereco` does.
    if (lugar < 0) cadastro.enderecos.push(endereco);
    else cadastro.enderecos[lugar] = endereco;
    return endereco;
  }

  /**
   * Sends nothing: it only opens a window of five minutes in which the code is accepted. A second
   * call moves the end of that window.
   */
  enviarCodigo(): Date {
    this.codigoValeAte = addMinutes(new Date(), 5);
    return this.codigoValeAte;
  }

  /**
   * Returns nothing on success and throws otherwise, so it has to be called before the change that
   * it protects. A wrong code and an expired one give the same message.
   */
  conferirCodigo(codigo: string): void {
    if (codigo !== CODIGO_SMS || isPast(this.codigoValeAte)) {
      throw new Recusa(422, 'Código inválido! Confira o código e tente novamente.');
    }
  }

  /**
   * Reads the expiry time as it is now, so a route that starts a new code has to call
   * `enviarCodigo` first.
   */
  sms(cadastro: Cadastro) {
    return { telefone_celular_validado: cadastro.celularValidado, expire_at: this.codigoValeAte.toISOString() };
  }

  /** Converts the values of a form (masked numbers, day/month/year) to the format of the customer's record. */
  private doFormulario(campos: Record<string, unknown>): Partial<NoFio<Cliente>> {
    // Only fields present in the form are converted. Otherwise a form without `cpf` would
    // overwrite the saved one with an empty text.
    const numeros = ['cpf', 'cnpj', 'telefone_celular', 'telefone_fixo'].filter((campo) => campo in campos);
    // '12/05/1990' becomes '1990-05-12'. A date already in that format has no slash and stays as
    // it is.
    const nascimento = campos['data_nascimento'] as string | undefined;
    return {
      ...Object.fromEntries(numeros.map((campo) => [campo, soDigitos(String(campos[campo]))])),
      ...(nascimento && { data_nascimento: nascimento.split('/').reverse().join('-') }),
    };
  }
}

/** Runs before the switch `falhar`: a captcha token is used up even if the request then fails. */
const conferirCaptcha = (mundo: Mundo) => async (request: FastifyRequest) => {
  // The body can be missing, for example in a GET request, hence the empty object.
  const { captchaToken } = (request.body ?? {}) as { captchaToken?: string };
  // Requests without the field pass even while the switch is on. An empty token isn't undefined,
  // so it goes on to `usarCaptcha` and is refused.
  if (captchaToken === undefined || mundo.interruptores['exige_captcha'] !== true) return;
  if (!mundo.conta.usarCaptcha(captchaToken)) throw new Recusa(400, 'Captcha inválido');
};

function aLoja(api: FastifyInstance, mundo: Mundo) {
  // The schema is the whole check: the handler compares nothing and returns the token for any body
  // that gets through.
  const login = registro({ domain: umDe(dominio), username: umDe(usuarioDaLoja), key: umDe(chaveDaLoja) });
  api.post('/auth/loja/login', { schema: { body: login } }, () => ({ data: tokenDaLoja }));

  api.get<{ Params: { id: string } }>(`${LOJA}/omnichannel/:id`, ({ params }) => {
    if (params.id !== '11') throw new Recusa(404, 'Filial não encontrada.');
    const { interruptores } = mundo;
    // The switches are spread last, so their fields win over the defaults. The merge is shallow: a
    // `fidelidade` of {"vortice": {"ativo": true}} replaces that whole entry, and its `cashback`
    // is gone.
    return {
      success: true,
      data: {
        filial: {
          ...filial(interruptores['exibe_home_omni'] === true, interruptores['em_manutencao'] === true),
          ...(interruptores['filial'] as object),
        },
        parametros: { ...parametros, ...(interruptores['parametros'] as object) },
        localizacaoArquivos,
        fidelidade: {
          configuracoes: {
            ...{ propz: { ativo: true }, vortice: { ativo: false, cashback: '0' } },
            ...(interruptores['fidelidade'] as object),
          },
        },
        possui_loja_autonoma: true,
      },
    };
  });
  api.get('/build/app/configuracao/:filial', () => ({ data: { versao: 1 } }));
  api.get(`${LOJA}/sessao_cliente`, () => ({ data: { sessao_id: mundo.conta.novaSessao() } }));
}

function acesso(api: FastifyInstance, mundo: Mundo) {
  const credenciais = registro({ usuario: textoPreenchido, password: textoPreenchido, captchaToken: texto });
  api.post<{ Body: { usuario: string; password: string } }>(
    `${FILIAL}/logar`,
    { schema: { body: credenciais } },
    (request) => {
      const { usuario, password } = request.body;
      const cadastro = mundo.conta.porUsuario(usuario);
      // Must come before the password comparison: the records of these customers do hold the
      // default password, and it would let them in.
      if (cadastro?.marketplace) throw new Recusa(401, { error: { marketplace: cadastro.marketplace } });
      // For an unknown user the left side is undefined, which never equals the password text, so
      // the request falls through to the same error as a wrong password.
      if (cadastro?.senha === password) return { success: true, data: mundo.conta.entrar(cadastro.cliente.id) };
      const error = 'Autorização negada. Credenciais inválidas.';
      // A logged-in customer only confirms the password here: a 401 would log the customer out.
      throw new Recusa(request.dono.clienteId === null ? 401 : 400, { error, message: error });
    },
  );

  api.post<{ Body: Record<string, string> }>(
    `${LOJA}/clientes/alterar-senha`,
    { schema: { body: formaSenha } },
    (request) => {
      const cadastro = mundo.conta.cadastro(clienteLogado(request));
      const { password, password_new: nova, password_confirm: repetida } = request.body;
      if (password !== cadastro.senha) throw new Recusa(422, 'Senha atual incorreta.');
      // The schema doesn't compare the two fields with each other, so that happens here, after the
      // current password has been confirmed.
      if (!nova || nova !== repetida) throw new Recusa(422, 'As senhas não conferem.');
      cadastro.senha = nova;
      return { success: true };
    },
  );

  const recuperacao = registro({ contato: textoPreenchido, documento: textoPreenchido, captchaToken: texto });
  api.post<{ Body: { documento: string } }>(
    `${FILIAL}/clientes/recuperar-senha`,
    { schema: { body: recuperacao } },
    ({ body }) => {
      // Only `documento` is looked up, in the form in which `porUsuario` expects it; `contato`
      // just has to be filled in. No password changes here.
      if (!mundo.conta.porUsuario(body.documento))
        throw new Recusa(422, 'Não encontramos um cadastro com esses dados.');
      return { success: true };
    },
  );
}

function dadosDoCliente(api: FastifyInstance, mundo: Mundo) {
  api.get(`${LOJA}/cliente/index`, (request) => ({ data: mundo.conta.cadastro(clienteLogado(request)).cliente }));
  // Incomplete means without a mobile number, as with customer 1004.
  api.get(`${LOJA}/clientes/cadastro_incompleto`, (request) => ({
    data: !mundo.conta.cadastro(clienteLogado(request)).cliente.telefone_celular,
  }));

  api.post<{ Body: Record<string, string> }>(
    `${FILIAL}/clientes/validar/pre-cadastro`,
    { schema: { body: formaPreCadastro } },
    ({ body }) => {
      // The operator `||` also skips an empty `cnpj`, so a person's form that sends one falls back
      // to the `cpf`.
      const documento = soDigitos(body['cnpj'] || body['cpf'] || '');
      const errors = mundo.conta.porUsuario(documento) ? [{ message: 'Este documento já está cadastrado.' }] : [];
      // Added to the list rather than returned at once, so that the app can show both problems
      // together. A missing value finds nobody and causes no message.
      if (mundo.conta.porUsuario(body['email'] ?? '')) errors.push({ message: 'Este e-mail já está cadastrado.' });
      return { success: errors.length === 0, errors };
    },
  );
  api.post<{ Body: Record<string, unknown> }>(
    `${FILIAL}/clientes/add`,
    { schema: { body: formaCadastro } },
    ({ body }) => {
      const { cpf = '', cnpj = '', email = '' } = body as Record<string, string>;
      // Repeats the checks of the pre-registration, as nothing forces the app to call that first.
      // Here a duplicate is an error, and it must be found before `cadastrar` adds the record.
      if ([soDigitos(cnpj || cpf), email].some((usuario) => mundo.conta.porUsuario(usuario)))
        throw new Recusa(422, 'Este cliente já está cadastrado.');
      const { cliente } = mundo.conta.cadastrar(body);
      // The new customer is logged in right away with the returned token.
      return { success: true, cliente, token: mundo.conta.entrar(cliente.id) };
    },
  );
  api.put<{ Body: Record<string, string> }>(`${LOJA}/clientes/edit/`, { schema: { body: formaEdicao } }, (request) => {
    const cadastro = mundo.conta.cadastro(clienteLogado(request));
    if (request.body['password'] !== cadastro.senha) throw new Recusa(422, 'Senha incorreta.');
    mundo.conta.editar(cadastro, request.body);
    // Read from the record after `editar`, which replaces the `cliente` object: a reference taken
    // earlier would show the old data.
    return { success: true, cliente: cadastro.cliente };
  });
  // Requires a logged-in customer but stores nothing.
  api.post(
    `${LOJA}/clientes/solicitacoes/filial/:filial`,
    { schema: { body: registro({ observacao: texto }) } },
    (request) => (clienteLogado(request), { success: true }),
  );

  const enderecos = `${LOJA}/clientes/enderecos`;
  api.get(enderecos, (request) => ({ data: mundo.conta.cadastro(clienteLogado(request)).enderecos }));
  api.get(`${FILIAL}/clientes/enderecos/getEnderecosEntrega`, (request) => ({
    data: mundo.conta.cadastro(clienteLogado(request)).enderecos,
  }));
  api.post<{ Body: Endereco }>(
    `${FILIAL}/clientes/enderecos/adicionar`,
    { schema: { body: formaEndereco } },
    (request) => ({
      data: mundo.conta.salvarEndereco(mundo.conta.cadastro(clienteLogado(request)), request.body),
    }),
  );
  // Turns the id from the path into a number after making sure that the address belongs to this
  // customer.
  const meuEndereco = (cadastro: Cadastro, id: string) => {
    if (!cadastro.enderecos.some((endereco) => endereco.id === Number(id)))
      throw new Recusa(404, 'Endereço não encontrado.');
    return Number(id);
  };
  api.post<{ Params: { id: string }; Body: Endereco }>(
    `${enderecos}/:id`,
    { schema: { body: formaEndereco } },
    (request) => {
      const cadastro = mundo.conta.cadastro(clienteLogado(request));
      // The arguments are evaluated first, so an unknown id throws the 404 before `salvarEndereco`
      // could append it as a new address.
      return { data: mundo.conta.salvarEndereco(cadastro, request.body, meuEndereco(cadastro, request.params.id)) };
    },
  );
  api.delete<{ Params: { id: string } }>(`${enderecos}/:id`, (request) => {
    const cadastro = mundo.conta.cadastro(clienteLogado(request));
    const id = meuEndereco(cadastro, request.params.id);
    // Replaces the array instead of changing it, so lists that were read before keep their
    // content.
    cadastro.enderecos = cadastro.enderecos.filter((endereco) => endereco.id !== id);
    return { success: true };
  });
}

function celular(api: FastifyInstance, mundo: Mundo) {
  // Merges the switch `parametros` over the defaults in the same way as the store's main record,
  // so both report the same `pin_ativo`.
  api.get(`${FILIAL}/clientes/pin_ativo`, () => ({
    data: { pin_ativo: { ...parametros, ...(mundo.interruptores['parametros'] as object) }.pin_ativo },
  }));
  // Shared by the code request and the login by SMS, which both send exactly 11 digits without a
  // mask.
  const numero = { telefone_celular: digitos(11) };
  api.post<{ Body: { telefone_celular: string } }>(
    `${FILIAL}/clientes/solicitar_sms_pin`,
    { schema: { body: registro(numero) } },
    (request) => {
      // The new number waits here and doesn't touch the `cliente` until the code is confirmed, so
      // an abandoned change leaves the old number in place.
      mundo.conta.cadastro(clienteLogado(request)).celularPedido = request.body.telefone_celular;
      return { data: { expire_at: mundo.conta.enviarCodigo() } };
    },
  );
  api.get(`${FILIAL}/clientes/otp`, (request) => ({
    data: mundo.conta.sms(mundo.conta.cadastro(clienteLogado(request))),
  }));
  api.post<{ Body: { token: string } }>(
    `${FILIAL}/clientes/otp/validar`,
    { schema: { body: registro({ token: textoPreenchido }) } },
    (request) => {
      const cadastro = mundo.conta.cadastro(clienteLogado(request));
      // Throws on a bad code, so it has to stay above the assignments that save the number and
      // mark it as validated.
      mundo.conta.conferirCodigo(request.body.token);
      // Without a requested number the existing one is confirmed again; if there is none either,
      // the field becomes null.
      const telefone_celular = cadastro.celularPedido ?? cadastro.cliente.telefone_celular ?? null;
      cadastro.cliente = formatar({ ...cadastro.cliente, telefone_celular });
      cadastro.celularValidado = true;
      return { data: { telefone_celular } };
    },
  );
  // Only this request has the number as the customer has typed it.
  const digitado = registro({ telefone_celular: textoPreenchido });
  // Only the validation is withdrawn: the typed number isn't saved, and login by SMS is refused
  // until a code has been confirmed again.
  api.post(`${FILIAL}/clientes/otp/invalidar`, { schema: { body: digitado } }, (request) => {
    mundo.conta.cadastro(clienteLogado(request)).celularValidado = false;
    return { success: true };
  });

  // `codigo` is sent only by the second of the two login requests; the schema of the first doesn't
  // have it.
  interface Pedido {
    Body: { cpf: string; telefone_celular: string; codigo: string };
  }
  // Used by both steps of the login by SMS, because each request arrives on its own and has to be
  // checked again. An unknown document and a wrong number give the same message. The number is
  // compared with the stored one as bare digits.
  const porCelular = ({ cpf, telefone_celular: telefone }: Pedido['Body']) => {
    const cadastro = mundo.conta.porUsuario(cpf);
    if (!cadastro || cadastro.cliente.telefone_celular !== telefone) {
      throw new Recusa(422, 'Telefone celular não cadastrado para este CPF');
    }
    if (!cadastro.celularValidado) throw new Recusa(422, 'Login por celular não permitido');
    return cadastro;
  };
  const pedido = { cpf: textoPreenchido, ...numero };
  api.post<Pedido>(`${FILIAL}/solicitar_pin_para_login`, { schema: { body: registro(pedido) } }, ({ body }) => {
    const cadastro = porCelular(body);
    // Has to precede `sms`, which reports the expiry time that this call sets.
    mundo.conta.enviarCodigo();
    return { data: mundo.conta.sms(cadastro) };
  });
  api.post<Pedido>(
    `${FILIAL}/validar_pin_para_login`,
    { schema: { body: registro({ ...pedido, codigo: textoPreenchido }) } },
    ({ body }) => {
      const cadastro = porCelular(body);
      // Comes after the check of the number and before `entrar`, so a token exists only once both
      // have passed.
      mundo.conta.conferirCodigo(body.codigo);
      return { data: { token: mundo.conta.entrar(cadastro.cliente.id) } };
    },
  );
}

function termosEConvites(api: FastifyInstance, mundo: Mundo) {
  const paragrafos =
    '<h2>Termos de uso</h2><ol><li>Compras são entregues na área atendida.</li><li>Preços valem até o pagamento.</li></ol>';
  api.get(`${FILIAL}/termos_uso/vigente`, () => ({
    data: { id: 5, texto: `${paragrafos}<ul><li>Dúvidas: sac@mercado-demo.example</li></ul>` },
  }));
  api.get(`${FILIAL}/termos_uso/aprovacao_pendente`, (request) => ({
    data: mundo.conta.cadastro(clienteLogado(request)).termosPendentes,
  }));
  // Clears the customer's pending mark whatever `:id` is, since only one version of the terms
  // exists.
  api.post(`${LOJA}/termos_uso/:id/aprovar`, (request) => {
    mundo.conta.cadastro(clienteLogado(request)).termosPendentes = false;
    return { success: true, data: {} };
  });
  api.get(`${FILIAL}/campanha-indicacoes`, (request) => {
    clienteLogado(request);
    // Without a campaign the answer has no `data` at all, not an empty one.
    if (mundo.interruptores['sem_campanha'] === true) return {};
    return {
      data: {
        titulo: 'Indique e ganhe',
        mensagem: 'Seu amigo ganha <b>R$ 20,00</b> na primeira compra, e você também.',
        data_limite: addDays(new Date(), 60),
        data_final: addDays(new Date(), 30),
        valor_desconto_indicado: 20,
      },
    };
  });
  api.get(`${FILIAL}/campanha-indicacao-descontos`, (request) => {
    clienteLogado(request);
    // One reward is valid for another 27 days and the other expired 10 days ago. The dates are
    // relative to now, so the app can show both states at any time.
    const recompensas = [
      {
        valor_desconto: 20,
        motivo: 'Indicação de Bruno',
        created: subDays(new Date(), 3),
        validade: addDays(new Date(), 27),
      },
      {
        valor_desconto: 20,
        motivo: 'Indicação de Clara',
        created: subDays(new Date(), 40),
        validade: subDays(new Date(), 10),
      },
    ];
    return { data: mundo.interruptores['sem_recompensas'] === true ? [] : recompensas };
  });
}

export const conta: Parte = {
  interruptores: {
    /** Changes some of the store's parameters, for example {"exige_autenticacao": true}. */
    parametros: {},
    /** Fields that replace those of the supermarket's record, such as {"bloquear_novos_cadastros_clientes": true}. */
    filial: {},
    fidelidade: {},
    exibe_home_omni: false,
    em_manutencao: false,
    tokens_expirados: false,
    /** Whether each request with a field `captchaToken` needs a token that wasn't sent before. */
    exige_captcha: false,
    filiais_do_aplicativo: [{ id: 11 }],
    sem_campanha: false,
    sem_recompensas: false,
  },

  api(api, mundo) {
    // `preValidation` runs after the body has been parsed but before the schema is checked, so a
    // form that fails its schema has used up its token too.
    api.addHook('preValidation', conferirCaptcha(mundo));
    aLoja(api, mundo);
    acesso(api, mundo);
    dadosDoCliente(api, mundo);
    celular(api, mundo);
    termosEConvites(api, mundo);
  },

  aberto(aberto, mundo) {
    // Both apps get the same answer except for the theme, which receives `isSite` as true only for
    // app 8.
    const aplicativo = (isSite = false) => {
      const { interruptores } = mundo;
      const filiais = interruptores['filiais_do_aplicativo'];
      return {
        success: true,
        data: {
          aplicativo: {
            filiais,
            tema: tema(interruptores['exibe_home_omni'] === true, isSite),
            versao_min_android: 1,
            versao_min_ios: 1,
            revisao: false,
          },
        },
      };
    };
    aberto.get('/aplicativos/7', () => aplicativo());
    aberto.get('/aplicativos/8', () => aplicativo(true));
    aberto.get('/aplicativos/filiais/11/aplicativos', () => aplicativo());
  },

  ws(ws, mundo) {
    ws.addHook('preValidation', conferirCaptcha(mundo));
    ws.post('/loja/clientes/logout', { schema: { body: registro({}) } }, (request) => {
      // Takes the part after the space: 'Bearer abc' ends the token 'abc'. A request without the
      // header still succeeds.
      mundo.conta.encerrar(request.headers.authorization?.split(' ')[1] ?? '');
      return { success: true };
    });
    const plataforma = umDe('ios', 'android');
    ws.post(
      '/loja/clientes/registrar-dispositivo',
      { schema: { body: registro({ registrationId: textoPreenchido, plataforma }) } },
      (request) => (filialDoCabecalho(request), clienteLogado(request), { success: true }),
    );
    // Unlike the registration, this doesn't ask for a logged-in customer.
    ws.post(
      '/loja/clientes/remover-dispositivo',
      { schema: { body: registro({ registrationId: textoPreenchido }) } },
      (request) => (filialDoCabecalho(request), { success: true }),
    );

    interface Chave {
      Params: { chave: string };
      Body: Record<string, string>;
    }
    ws.get<Chave>('/loja/clientes/redefinir-senha/:chave', ({ params: { chave } }) => {
      // A wrong key gives an empty object here, while the POST below answers with a 422. The valid
      // key always belongs to customer 1001.
      if (chave !== CHAVE_DE_SENHA) return {};
      const { id, email } = mundo.conta.cadastro(1001).cliente;
      return { success: true, cliente: { id, email, chave_acesso: chave } };
    });
    const nova = registro({
      captchaToken: texto,
      id: inteiro,
      password: textoPreenchido,
      password_new: senhaNova,
      password_confirm: senhaNova,
    });
    ws.post<Chave>('/loja/clientes/redefinir-senha/:chave', { schema: { body: nova } }, ({ params, body }) => {
      if (params.chave !== CHAVE_DE_SENHA) throw new Recusa(422, 'Este link expirou. Peça outro.');
      // An unknown id makes `cadastro` throw, so nothing is written. The current `password` is
      // required by the schema but isn't compared.
      mundo.conta.cadastro(Number(body['id'])).senha = body['password_new'] ?? '';
      return { success: true, cliente: { captchaToken: 'token-da-troca' }, message: 'Senha alterada com sucesso!' };
    });

    ws.get('/loja/cashback/saldo', (request) => {
      filialDoCabecalho(request);
      const { cliente } = mundo.conta.cadastro(clienteLogado(request));
      // The presence of the field decides, not its content: customers 1001 and 1008 have an empty
      // object, which is enough to get a balance.
      if (!cliente.informacoes_cashback) return { success: false };
      return { success: true, saldo: { saldo: mundo.compras.caixa.saldoCashback(cliente.id) } };
    });
    interface Periodo {
      Params: { inicio: string; fim: string };
    }
    ws.get<Periodo>('/loja/cashback/extrato/:inicio/:fim', (request) => {
      filialDoCabecalho(request);
      clienteLogado(request);
      const { inicio, fim } = request.params;
      // Both limits are included. An invalid date makes each comparison false, so the statement is
      // then empty instead of failing.
      return {
        success: true,
        extrato: extrato()
          .filter(({ dia }) => dia >= new Date(inicio) && dia <= new Date(fim))
          .map(({ linha }) => linha),
      };
    });
    ws.post(
      '/loja/cashback/alterar-senha',
      { schema: { body: registro({ nova_senha: digitos(6) }) } },
      (request) => (
        filialDoCabecalho(request),
        clienteLogado(request),
        { success: true, message: 'Senha alterada com sucesso!' }
      ),
    );
  },
};

/** Returns a cashback statement over half a year, with each kind of row that the two cashback providers send. */
const extrato = () =>
  [1, 2, 3, 4, 'C', 'R', 'A', 'A'].map((tipo, n) => {
    // The rows lie 21 days apart: the first is 2 days old and the eighth 2 + 7 × 21 = 149 days
    // old.
    const dia = subDays(new Date(), 2 + n * 21);
    // The amounts grow by 2.5 from 5 on. Only the last row is negative, at -(5 + 7 × 2.5) = -22.5,
    // so that type 'A' occurs once with each sign.
    const valor = (n === 7 ? -1 : 1) * (5 + n * 2.5);
    // Matched to the types above by position, so both lists have to keep the same order and
    // length.
    const descricao = [
      'Compra 8700',
      'Resgate na compra 8701',
      'Compra cancelada',
      'Saldo vencido',
      'Cancelamento',
      'Resgate',
      'Ajuste a favor',
      'Ajuste',
    ][n];
    // A numeric type gets the field names of one provider and a letter those of the other.
    const linha =
      typeof tipo === 'number'
        ? { des_nsu: 700 + n, des_obs: descricao, tipo_transacao: tipo, dat_transacao: dia, vlr_extrato: valor }
        : { transactionId: 700 + n, description: descricao, operation: tipo, eventDate: dia, value: valor };
    // The date is returned beside the row because its field name differs between the two kinds;
    // the route filters by `dia` and sends only `linha`.
    return { dia, linha };
  });
