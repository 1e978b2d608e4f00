/*
 * Sends the requests about a customer: addresses, sign-up, personal data, login, passwords and
 * codes sent by SMS. Each method calls `ApiService` and then reduces the reply to what its caller
 * needs. Results that the caller can't do without pass through `requireData` or `refuseWithout`,
 * others through the plain `toData`. Replies that hold a customer also go through `toCliente`,
 * which converts the date of birth. Creating this service also registers the error codes for
 * failed logins.
 */
import { inject, Injectable } from '@angular/core';
import { map, type Observable } from 'rxjs';
import { ApiService } from '@app/core/api/api.service';
import { ClienteApiMessages } from '@app/core/api/cliente-api-messages';
import { toDate } from '@app/core/api/dates';
import { refuseWithout, requireData } from '@app/core/api/refuse-without';
import { type ApiErrorBody, type ApiResponse } from '@app/core/models/api';
import {
  type AlterarSenhaRequest,
  type Cliente,
  type ClienteCadastro,
  type EditClienteRequest,
  type PreCadastro,
  type RecuperarSenhaRequest,
} from '@app/core/models/cliente';
import { type ConsultaSms } from '@app/core/models/consulta-sms';
import { type CredenciaisLogin } from '@app/core/models/credenciais-login';
import { type Endereco } from '@app/core/models/endereco';

/**
 * A customer as it arrives, with the date of birth still as text, null or missing.
 */
type ClienteRecebido = Omit<Cliente, 'data_nascimento'> & { data_nascimento?: string | null };

/**
 * Sign-up replies carry these fields at the top level, not inside `data`.
 */
interface CadastroRecebido {
  cliente: ClienteRecebido;
  token: string;
}

@Injectable({ providedIn: 'root' })
export class ClienteApiService {
  private readonly api = inject(ApiService);

  constructor() {
    // `ApiService` is shared and holds one mapper, so this replaces any earlier one. Until this
    // service is created, failed requests get no error code.
    this.api.setMessages(new ClienteApiMessages());
  }

  /**
   * `getLista` runs first, so a null `data` counts as "no addresses" and only a missing one is
   * left for `requireData` to deal with.
   */
  getEnderecosCliente(calada = false): Observable<Endereco[]> {
    return this.api
      .getLista<Endereco>('getEnderecosCliente', '/loja/clientes/enderecos', { calada })
      .pipe(requireData());
  }

  /** Returns only the addresses to which the store delivers. */
  getEnderecosEntrega(filialId: number): Observable<Endereco[]> {
    const path = `/filial/${filialId}/loja/clientes/enderecos/getEnderecosEntrega`;
    return this.api.getLista<Endereco>('getEnderecosEntrega', path).pipe(requireData());
  }

  addEnderecoCliente(filialId: number, endereco: Endereco): Observable<Endereco> {
    return toData(
      this.api.post('addEnderecoCliente', `/filial/${filialId}/loja/clientes/enderecos/adicionar`, endereco),
    );
  }

  editEnderecoCliente(endereco: Endereco): Observable<Endereco> {
    // The id selects the address to change, so `endereco` must be one that the store has already
    // saved.
    return toData(this.api.post('editEnderecoCliente', `/loja/clientes/enderecos/${endereco.id}`, endereco));
  }

  /**
   * Emits the `success` flag of the reply, or undefined if the reply has none.
   */
  deleteEnderecoCliente(enderecoId: number): Observable<boolean | undefined> {
    return this.api
      .delete<ApiResponse>('deleteEnderecoCliente', `/loja/clientes/enderecos/${enderecoId}`)
      .pipe(map(({ success }) => success));
  }

  /** Lets the store check what was typed into the sign-up form. Emits the errors that the store has found. */
  validarCliente(cadastro: PreCadastro, filialId: number): Observable<{ message: string }[] | undefined> {
    const path = `/filial/${filialId}/loja/clientes/validar/pre-cadastro`;
    // The errors are read from a successful reply, at its top level. A reply without `errors`
    // emits undefined.
    return this.api.post<ApiErrorBody>('validarCliente', path, cadastro).pipe(map(({ errors }) => errors));
  }

  addCliente(cadastro: ClienteCadastro, filialId: number): Observable<{ cliente: Cliente; token: string }> {
    // The token is checked before the customer is converted, so both steps see the reply as the
    // store sent it.
    return this.api.post<CadastroRecebido>('addCliente', `/filial/${filialId}/loja/clientes/add`, cadastro).pipe(
      refuseWithout(({ token }) => token),
      map(({ cliente, token }) => ({ cliente: toCliente(cliente), token })),
    );
  }

  editDadosCliente(cadastro: EditClienteRequest): Observable<Cliente> {
    // The id is empty, so `put` sends to `/loja/clientes/edit/` with the "/" at the end. The
    // address names no customer.
    return this.api.put<Omit<CadastroRecebido, 'token'>>('editDadosCliente', '/loja/clientes/edit', '', cadastro).pipe(
      refuseWithout(({ cliente }) => cliente),
      map(({ cliente }) => toCliente(cliente)),
    );
  }

  getInformacoesCliente(calada = false): Observable<ApiResponse<Cliente>> {
    // The check on `data` comes before `map`, because `toCliente` reads a field of it and would
    // throw on null.
    return this.api.get<ApiResponse<ClienteRecebido>>('getInformacoesCliente', '/loja/cliente/index', { calada }).pipe(
      refuseWithout(({ data }) => data),
      map((reply) => ({ ...reply, data: toCliente(reply.data) })),
    );
  }

  /** `data` of the reply is the customer's token. */
  login(filialId: number, credenciais: CredenciaisLogin, calada = false): Observable<ApiResponse<string>> {
    // Don't retry a login with a captcha token: the store would refuse the token, because it is valid only once.
    const options = { calada, soLeitura: !credenciais.captchaToken, semDemora: true };
    // The name 'login' is what `ClienteApiMessages` compares with. Under another name, a failed
    // login would lose its codes `AUTH_FAIL` and `NO_INITIAL_JWT`.
    return this.api
      .post<ApiResponse<string>>('login', `/filial/${filialId}/loja/logar`, credenciais, options)
      .pipe(refuseWithout(({ data }) => data));
  }

  /** Logs in with a new password to find out whether the store has saved it. Emits the customer's token. */
  conferirSenha(filialId: number, credenciais: CredenciaisLogin): Observable<string> {
    const path = `/filial/${filialId}/loja/logar`;
    // Same address as `login`, but a different operation name, so a failure here gets no error
    // code. `calada` is set as well, since the caller is only testing the password.
    return this.api.post<ApiResponse<string>>('conferirSenha', path, credenciais, { calada: true }).pipe(requireData());
  }

  alterarSenha(body: AlterarSenhaRequest): Observable<ApiResponse> {
    return this.api.post('alterarSenha', '/loja/clientes/alterar-senha', body);
  }

  recuperarSenha(filialId: number, body: RecuperarSenhaRequest): Observable<ApiResponse> {
    return this.api.post('recuperarSenha', `/filial/${filialId}/loja/clientes/recuperar-senha`, body);
  }

  solicitarExclusao(filialId: number, observacao: string | null): Observable<ApiResponse> {
    return this.api.post('solicitarExclusao', `/loja/clientes/solicitacoes/filial/${filialId}`, { observacao });
  }

  /**
   * The answer is the boolean in `data`; the whole reply is passed on.
   */
  cadastroIncompleto(): Observable<ApiResponse<boolean>> {
    return this.api.get('cadastroIncompleto', '/loja/clientes/cadastro_incompleto');
  }

  /** Emits whether the store validates mobile numbers with a code sent by SMS. */
  buscarValidacaoPin(filialId: number): Observable<{ pin_ativo: boolean }> {
    return toData(this.api.get('buscarValidacaoPin', `/filial/${filialId}/loja/clientes/pin_ativo`));
  }

  solicitarSMS(filialId: number, telefoneCelular: string): Observable<ApiResponse> {
    return this.api.post('solicitarSMS', `/filial/${filialId}/loja/clientes/solicitar_sms_pin`, {
      telefone_celular: telefoneCelular,
    });
  }

  /** Shows no message if the request fails: the caller opens a dialog. */
  solicitarSMSLogin(filialId: number, telefoneCelular: string, cpf: string): Observable<ConsultaSms> {
    const body = { cpf, telefone_celular: telefoneCelular };
    // Shares the operation name of `solicitarSMS` but not its address: this one serves customers
    // who aren't logged in yet, so the body also carries the CPF.
    return this.api
      .post<ApiResponse<ConsultaSms>>('solicitarSMS', `/filial/${filialId}/loja/solicitar_pin_para_login`, body, {
        calada: true,
      })
      .pipe(requireData());
  }

  consultaSolicitacaoSMS(filialId: number, calada = false): Observable<ConsultaSms> {
    return this.api
      .get<ApiResponse<ConsultaSms>>('consultaSolicitacaoSMS', `/filial/${filialId}/loja/clientes/otp`, { calada })
      .pipe(requireData());
  }

  /** `token` is the code that the customer has received by SMS. */
  validarOTP(filialId: number, token: string): Observable<{ telefone_celular: string }> {
    const path = `/filial/${filialId}/loja/clientes/otp/validar`;
    return this.api
      .post<ApiResponse<{ telefone_celular: string }>>('validarOTP', path, { token }, { calada: true })
      .pipe(requireData());
  }

  /**
   * Counterpart of `solicitarSMSLogin`: exchanges the code for a token. The mobile number and CPF
   * are sent again along with the code.
   */
  validarPinLogin(
    filialId: number,
    codigo: string,
    telefoneCelular: string,
    cpf: string,
  ): Observable<{ token: string }> {
    const body = { codigo, cpf, telefone_celular: telefoneCelular };
    // The check looks at `data?.token` rather than `data`, so a reply whose `data` lacks a token
    // doesn't pass for a login. `toData` unwraps the reply only afterwards.
    return toData(
      this.api
        .post<ApiResponse<{ token: string }>>('validarOTP', `/filial/${filialId}/loja/validar_pin_para_login`, body, {
          calada: true,
        })
        .pipe(refuseWithout(({ data }) => data?.token)),
    );
  }

  invalidarUsuarioOTP(filialId: number, telefoneCelular: string): Observable<ApiResponse> {
    return this.api.post('invalidarUsuarioOTP', `/filial/${filialId}/loja/clientes/otp/invalidar`, {
      telefone_celular: telefoneCelular,
    });
  }
}

/**
 * Unwraps `data` without checking it: a reply without `data` emits undefined in spite of the type.
 */
const toData = <Data>(reply: Observable<ApiResponse<Data>>): Observable<Data> => reply.pipe(map(({ data }) => data));

/**
 * The converted date must stand after the spread; before it, the received text would overwrite the
 * date.
 */
const toCliente = (cliente: ClienteRecebido): Cliente => ({
  ...cliente,
  data_nascimento: toDate(cliente.data_nascimento),
});
