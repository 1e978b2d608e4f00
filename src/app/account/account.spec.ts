/*
 * Checks the customer's account from the screen down to the demo store: changed data and
 * passwords, sign-up, captcha tokens and SMS codes. A test opens a store with `abrirLoja`, stages
 * failures and slow or lost answers with `loja.ligar`, and works through labels and button names
 * on the page that `abrirPagina` returns. Results are read from the visible text, from the
 * requests that reached the store (`enviados`, `feitos`) and from the store's own records. What
 * the app reads at its start or at the login has to be set before `iniciar` or `entrar`.
 */
import { TestBed } from '@angular/core/testing';
import { Router } from '@angular/router';
import { type Observable, Subject } from 'rxjs';
import { ClienteApiService } from '@app/core/api/clients/cliente-api.service';
import { avisarDeVolta } from '@app/core/device/de-volta';
import { ENVIRONMENT } from '@app/core/environment/environment';
import { ClienteTokenService } from '@app/core/http/cliente-token.service';
import { OverlaysService } from '@app/core/overlays/overlays.service';
import { RedefinirSenhaWsService } from '@app/core/ws/clients/redefinir-senha-ws.service';
import { colar, endereco, pessoa, quaseCadastrado } from '@app/testing/conta';
import { tokenDoCliente, todasAsTentativas } from '@app/testing/demo-store';
import { enviarVazio } from '@app/testing/enviar-vazio';
import { espero } from '@app/testing/espero';
import {
  abrirLoja,
  abrirPagina,
  ANA,
  apertar,
  BRUNO,
  CLARA,
  digitar,
  entrar,
  get,
  iniciar,
  naPagina,
  pausa,
  responder,
  vejo,
} from '@app/testing/visit';

/**
 * The root for dialogs, which lie outside the element of the page that opened them.
 */
const corpo = document.body;
const EMPRESA = 1002;

/**
 * Saves a form, and lets the request fail. Until the failure the form's fields must be locked, and afterwards they
 * must still contain the typed text.
 */
const recusarAoSalvar = async (
  chamada: { mockReturnValueOnce: (resposta$: Observable<never>) => unknown },
  campo: HTMLInputElement,
  salvar: () => Promise<unknown>,
) => {
  // A `Subject` leaves the request open until the test ends it. An answer that failed at once
  // would leave no time to see the locked form.
  const resposta$ = new Subject<never>();
  const digitado = campo.value;
  // Replaces one call only. Later calls go through the spy to the real service, so the caller can
  // save again with success.
  chamada.mockReturnValueOnce(resposta$);
  await salvar();
  // The lock is an `inert` attribute on some element around the field, so the search goes upward.
  // It must be seen before the failure is sent, which takes it away.
  await espero(() => expect(campo.closest('[inert]')).not.toBeNull());
  resposta$.error({ status: 400, error: { error: 'Tente amanhã' } });
  await vejo('Tente amanhã');
  await espero(() => expect(campo.closest('[inert]')).toBeNull());
  // The value alone wouldn't do: `isConnected` shows that this very field is still in the page,
  // and that the form wasn't built anew around the same text.
  expect([campo.isConnected, campo.value]).toEqual([true, digitado]);
};

/**
 * Answers the dialog that asks for the password after "Salvar". It doesn't wait for the result, so
 * each caller checks that itself.
 */
const salvar = async (pagina: HTMLElement) => {
  await apertar(pagina, 'Salvar');
  await digitar(corpo, 'Senha', 'segredo1');
  await apertar(corpo, 'Confirmar');
};

describe('the account', () => {
  // Logs Ana in before the page opens. `ana` is her record in the store itself, so checks at the
  // end of a test see what the app has saved there.
  const daAna = async (url: string) => {
    const aberta = await abrirLoja();
    await entrar(aberta.loja, ANA);
    return { ...aberta, ana: aberta.loja.mundo.conta.cadastro(ANA), pagina: await abrirPagina(url) };
  };

  it('takes a new password after the right one, and keeps the login after a wrong one', async () => {
    const { ana, pagina } = await daAna('/minha-conta/alterar-senha');
    await digitar(pagina, 'SENHA', 'errada');
    await apertar(pagina, 'Validar Senha');
    await vejo('Senha atual incorreta');
    await digitar(pagina, 'SENHA', 'segredo1');
    await apertar(pagina, 'Validar Senha');

    await enviarVazio(pagina, 'Confirmar');
    // A password manager may suggest a longer password than the store accepts. The field must not cut it off unnoticed.
    const nova = await digitar(pagina, 'NOVA SENHA', 'vinte-e-um-caracteres');
    await digitar(pagina, 'Confirmar nova senha', 'vinte-e-um-caracteres');
    await apertar(pagina, 'Confirmar');
    await vejo('Informe no máximo 20 caracteres.');
    // An input without a `maxlength` attribute reports -1. With a limit of 20, the browser itself
    // could shorten this text of 21 characters, and the message above would not appear.
    expect(nova.maxLength).toBe(-1);
    await digitar(pagina, 'NOVA SENHA', 'segredo2');
    await digitar(pagina, 'Confirmar nova senha', 'segredo3');
    await apertar(pagina, 'Confirmar');
    await vejo('As senhas devem ser iguais.');
    await digitar(pagina, 'Confirmar nova senha', 'segredo2');
    await apertar(pagina, 'Confirmar');
    await vejo('Senha alterada com sucesso!');
    // The token must still be that of the login: neither the wrong password nor the change may log
    // the customer out.
    expect([ana.senha, get(ClienteTokenService).getToken()]).toEqual(['segredo2', tokenDoCliente(ANA)]);
  });

  it('sends back only what the customer could change, once the password is right', async () => {
    const { enviados, pagina, ana } = await daAna('/minha-conta/dados-cadastrais');
    const nome = await digitar(pagina, 'NOME', 'Ana');
    // The spy fails this first save before it reaches the store. So `enviados` below has the
    // second save as its first entry.
    await recusarAoSalvar(vi.spyOn(get(ClienteApiService), 'editDadosCliente'), nome, () => salvar(pagina));
    await digitar(pagina, 'NOME', 'Ana Maria');
    await salvar(pagina);
    await naPagina('/minha-conta');
    expect(ana.cliente.nome).toBe('Ana Maria');
    const [enviado] = enviados('/clientes/edit') as Record<string, unknown>[];
    expect(enviado).toMatchObject({ telefone_celular: '(11) 98765-1001', password: 'segredo1' });
    // The customer can't change the CPF here, so the request must leave it out, not repeat it
    // unchanged.
    expect(enviado).not.toHaveProperty('cpf');
  });

  // Each case names a field, a faulty value that the store already holds, another value with the
  // same fault, and the message that refuses the latter. The stored value must pass, or the
  // customer could no longer change anything else.
  it.each([
    ['an e-mail address without a top-level domain', 'E-MAIL', { email: 'ana@gmail' }, 'ana@hotmail', 'Email inválido'],
    [
      'a mobile number as landline',
      'TELEFONE',
      { telefone_fixo: '11987654321', telefone_fixo_formatado: '(11) 9876-54321' },
      '11912345678',
      'Telefone inválido',
    ],
  ])('accepts %s only if the store has it already', async (_, campo, cadastrado, outro, recusa) => {
    const { loja } = await abrirLoja();
    const ana = loja.mundo.conta.cadastro(ANA);
    // Comes before the login, so that the app receives the faulty value as part of the customer's
    // data.
    Object.assign(ana.cliente, cadastrado);
    await entrar(loja, ANA);
    const pagina = await abrirPagina('/minha-conta/dados-cadastrais');
    await digitar(pagina, campo, outro);
    await apertar(pagina, 'Salvar');
    await vejo(recusa);
    // Types the first property, which is the plain value: 11987654321, not the formatted (11)
    // 9876-54321.
    await digitar(pagina, campo, Object.values(cadastrado)[0] ?? '');
    await digitar(pagina, 'NOME', 'Ana Maria');
    await salvar(pagina);
    await naPagina('/minha-conta');
    expect(ana.cliente).toMatchObject({ nome: 'Ana Maria', ...cadastrado });
  });

  it.each([
    { quem: 'a person', clienteId: ANA },
    { quem: 'a company', clienteId: EMPRESA },
  ])('gets the CPF that $quem still has to give before a purchase, and keeps all other data', async ({ clienteId }) => {
    const { loja } = await abrirLoja();
    const { conta } = loja.mundo;
    const fixo = { telefone_fixo: '1132654000', telefone_fixo_formatado: '(11) 3265-4000' };
    // Takes the CPF away before the login, so that the app meets a customer who still has to give
    // it.
    const antes = Object.assign(conta.cadastro(clienteId).cliente, { cpf: '', cpf_formatado: '', ...fixo });
    await entrar(loja, clienteId);
    const pagina = await abrirPagina('/minha-conta/completar-cadastro');
    await digitar(pagina, 'CPF', '52998224725');
    await salvar(pagina);
    await vejo('Dados salvos com sucesso');
    const cpf = { cpf: '52998224725', cpf_formatado: '529.982.247-25' };
    expect(conta.cadastro(clienteId).cliente).toEqual({ ...antes, ...cpf });
  });

  it('takes a new address, also after another one was opened', async () => {
    await daAna('/minha-conta');
    // The order matters: the existing address is opened first, and the form for a new one must not
    // take over its title.
    for (const [botao, titulo] of [
      ['Alterar', 'Editar Endereço'],
      ['Adicionar novo endereço', 'Novo Endereço'],
    ] as const) {
      await apertar(await abrirPagina('/minha-conta'), botao);
      await naPagina('/minha-conta/endereco');
      await vejo(titulo, await abrirPagina('/minha-conta/endereco'));
    }
  });

  it('keeps the text of a deletion request that the store refuses', async () => {
    const { loja, pagina } = await daAna('/minha-conta/excluir-conta');
    const campo = await digitar(pagina, 'OBSERVAÇÃO', 'Vou me mudar');
    // The store can refuse in two ways, and the text must outlive both: here an answer that
    // reports no success, below an HTTP status of 400.
    loja.ligar({ responder: { '/clientes/solicitacoes': { success: false, error: 'Tente amanhã' } } });
    await apertar(pagina, 'Enviar Solicitação');
    await vejo('Tente amanhã');
    expect(campo.value).toBe('Vou me mudar');
    loja.ligar({ responder: {}, falhar: { '/clientes/solicitacoes': 400 } });
    await apertar(pagina, 'Enviar Solicitação');
    await vejo('Falha encenada');
    // What `ligar` has staged stays in force until it is set again, hence the empty object before
    // the request that shall succeed.
    loja.ligar({ falhar: {} });
    await apertar(pagina, 'Enviar Solicitação');
    await vejo('Aguarde o prazo de 10 dias úteis');
    // The field is emptied only now, once the store has accepted the request.
    expect(campo.value).toBe('');
  });
});

describe('a new customer', () => {
  it('signs up in five steps, and every refusal keeps what was typed', async () => {
    const { loja, enviados } = await abrirLoja();
    const partner = { ativo: true, confirmacao_cadastro: '1', texto_confirmacao_cadastro: 'Aceita o clube?' };
    // One partner asks for consent, the other is switched off. The request must name both all the
    // same, with `false` for each after "Recusar".
    loja.ligar({ parametros: { pin_ativo: true }, fidelidade: { propz: partner, vortice: null } });
    // Starts the app anew, so that it works with the settings made just before.
    await iniciar(loja);
    const pagina = await abrirPagina('/cadastrar');
    await enviarVazio(pagina, 'Avançar');
    await endereco(pagina);
    await apertar(pagina, 'Avançar');
    await vejo('tipo de perfil');
    await apertar(pagina, 'Voltar');
    await digitar(pagina, 'NÚMERO', '12');
    await apertar(pagina, 'Avançar');
    await apertar(pagina, 'Pessoa Física');
    await pessoa(pagina, 'ana@mercado-demo.example');
    const api = get(ClienteApiService);
    const nome = await digitar(pagina, 'NOME*', 'Davi');
    // The personal data are checked by the store before the next step. The spy fails the first
    // check; the next press reaches the store, which refuses the e-mail address because it is
    // Ana's.
    await recusarAoSalvar(vi.spyOn(api, 'validarCliente'), nome, () => apertar(pagina, 'Avançar'));
    await apertar(pagina, 'Avançar');
    await vejo('Este e-mail já está cadastrado.');
    await digitar(pagina, 'E-MAIL', 'novo@mercado-demo.example');
    await apertar(pagina, 'Avançar');

    await vejo('senha de acesso');
    // Steps that are done stay in the page and are only hidden. That is how they keep what was
    // typed.
    expect(pagina.querySelector('qor-form-endereco')?.closest('[hidden]')).toBeTruthy();
    await enviarVazio(pagina, 'Avançar');
    await responder('Ok, entendi');
    const senha = await digitar(pagina, 'SENHA*', 'segredo9');
    await digitar(pagina, 'CONFIRMAR SENHA', 'segredo9');
    await apertar(pagina, 'Avançar');
    await responder('Ok, entendi');
    pagina.querySelector<HTMLElement>('[formcontrolname=termos_aceite] [role=checkbox]')?.click();
    await apertar(pagina, 'Avançar');
    // To close the partner's question is not to answer it: the sign-up must stop here, and no
    // account may have been requested.
    await responder('Fechar', 'Aceita o clube?');
    await espero(() => expect(document.querySelector('qor-dialog')).toBeNull());
    expect(enviados('/clientes/add')).toEqual([]);
    // "Recusar" is an answer, so the sign-up goes on. This runs twice: first against the failing
    // spy, then against the store, which creates the account.
    const cadastrar = async () => {
      await apertar(pagina, 'Avançar');
      await responder('Recusar', 'Aceita o clube?');
    };
    await recusarAoSalvar(vi.spyOn(api, 'addCliente'), senha, cadastrar);
    // `todasAsTentativas` lists one status for each attempt that the app makes. A single 500 could
    // be made good by a repeated request, and the error would never show.
    loja.ligar({ falhar: { '/cliente/index': todasAsTentativas(500) } });
    await cadastrar();
    // The account has been created, but the customer's record can't be read. Another press must not create a second
    // account, nor ask the partner's question again.
    await vejo('Erro interno do servidor.');
    await apertar(pagina, 'Avançar');

    await colar(pagina, '123456');
    await apertar(pagina, 'Validar');
    await vejo('Cadastro realizado com sucesso!');
    expect(corpo.textContent).not.toContain('Aceita o clube?');
    // Exactly one request may have arrived. The spy kept the first one from the store, the second
    // created the account, and the press after the error must not send another.
    expect(enviados('/clientes/add')).toEqual([
      expect.objectContaining({
        tipo_cliente: 'PF',
        userExport: { propz: false, vortice: false },
        endereco: expect.objectContaining({
          logradouro: 'Avenida Paulista',
          numero: '12',
          uf: 'São Paulo',
          principal: true,
        }),
      }),
    ]);
    await apertar(pagina, 'Começar a comprar');
    await naPagina('/entrega-retirada?redirectTo=home');
    // The same list as staged above: apart from these failures the store has refused nothing.
    expect(loja.recusas.map(({ status }) => status)).toEqual(todasAsTentativas(500));
  });

  it('can correct only the mobile number once the account exists, and gets a code for the new number', async () => {
    const { loja, enviados } = await abrirLoja();
    loja.ligar({ parametros: { pin_ativo: true } });
    await iniciar(loja);
    const pagina = await abrirPagina('/cadastrar');
    await quaseCadastrado(pagina);
    await apertar(pagina, 'Avançar');
    await vejo('XXXXX - 9999');
    // Joins the values of the boxes, one digit each. Empty boxes add nothing, so four filled ones
    // read "1234".
    const codigo = () =>
      [...pagina.querySelectorAll<HTMLInputElement>('[aria-label^="Dígito"]')].map(({ value }) => value).join('');
    await colar(pagina, '1234');
    await apertar(pagina, 'Voltar');
    await vejo('senha de acesso');
    await apertar(pagina, 'Avançar');
    await vejo('4 de 4');
    // A code begun stays in its boxes while the number is the same. After the new number below
    // they must be empty, because those digits belonged to the code for the old one.
    expect(codigo()).toBe('1234');
    await apertar(pagina, 'Voltar');
    await vejo('senha de acesso');
    await vejo('Sua conta já foi criada.');
    // Covers the fields of the hidden steps too, since these stay in the page. So the list shows
    // what can still be changed in the whole sign-up, not just in the visible step.
    const abertos = [...pagina.querySelectorAll<HTMLInputElement>('input[formcontrolname]:enabled')];
    expect(abertos.map((campo) => campo.getAttribute('formcontrolname'))).toEqual(['telefone_celular']);
    await apertar(pagina, 'Voltar');
    await vejo('tipo de perfil');
    await apertar(pagina, 'Voltar');
    await vejo('Qual o seu endereço');
    await apertar(pagina, 'Avançar');
    await vejo('tipo de perfil');
    await digitar(pagina, 'CELULAR', '11987658888');
    await apertar(pagina, 'Avançar');
    await vejo('senha de acesso');
    await apertar(pagina, 'Avançar');
    await vejo('XXXXX - 8888');
    expect(codigo()).toBe('');
    // Earlier requests went out for the old number, so only the last one counts. It may leave
    // shortly after the step is shown, hence the wait.
    await espero(() => expect(enviados('/solicitar_sms_pin').at(-1)).toEqual({ telefone_celular: '11987658888' }));
    // "Avançar" was pressed at the password step three times, but only the first press may create
    // an account.
    expect(enviados('/clientes/add')).toHaveLength(1);

    // After a reload the sign-up opens at its fourth step, the SMS code. The earlier steps are filled in from the
    // customer's record.
    await iniciar(loja);
    const recarregada = await abrirPagina('/cadastrar');
    await vejo('4 de 4', recarregada);
    for (const passo of ['senha de acesso', 'tipo de perfil']) {
      await apertar(recarregada, 'Voltar');
      await vejo(passo, recarregada);
    }
    // `digitar` returns the field, and its `form` gives the text around it. "CPF" there shows that
    // the reloaded sign-up still treats the customer as a person.
    expect((await digitar(recarregada, 'CELULAR', '11987657777')).form?.textContent).toContain('CPF');
    expect(recarregada.querySelector<HTMLInputElement>('[formcontrolname=sobrenome]')?.value).toBe('Melo');
    await apertar(recarregada, 'Avançar');
    await vejo('senha de acesso', recarregada);
    await apertar(recarregada, 'Avançar');
    await vejo('XXXXX - 7777', recarregada);
  });

  it('keeps a company’s data while the other type is chosen, and sends them only for a company', async () => {
    const { enviados } = await abrirLoja();
    const pagina = await abrirPagina('/cadastrar');
    await endereco(pagina);
    await apertar(pagina, 'Avançar');
    await apertar(pagina, 'Pessoa Jurídica');
    await enviarVazio(pagina, 'Avançar');
    await digitar(pagina, 'RAZÃO SOCIAL', 'Padaria Melo Ltda');
    await digitar(pagina, 'NOME FANTASIA', 'Padaria Melo');
    // The field itself is kept, to show at the end that the change of type and back has not
    // replaced it.
    const cnpj = await digitar(pagina, 'CNPJ', '11444777000161');
    await pessoa(pagina, 'novo@mercado-demo.example');
    await apertar(pagina, 'Avançar');
    await vejo('senha de acesso');
    await apertar(pagina, 'Voltar');
    await apertar(pagina, 'Pessoa Física');
    await apertar(pagina, 'Avançar');
    await vejo('senha de acesso');
    await apertar(pagina, 'Voltar');
    await apertar(pagina, 'Pessoa Jurídica');
    // The field formats what was typed: 11444777000161 reads 11.444.777/0001-61.
    expect([cnpj.isConnected, cnpj.value]).toEqual([true, '11.444.777/0001-61']);
    // One request for each time that the profile step was left: first as a company, then as a
    // person. The empty form before them must have sent nothing, or this order would not hold.
    const [empresa, so] = enviados('/pre-cadastro');
    expect(empresa).toMatchObject({ tipo_cliente: 'PJ', razao_social: 'Padaria Melo Ltda' });
    expect(so).toMatchObject({ tipo_cliente: 'PF' });
    expect(so).not.toHaveProperty('razao_social');
  });

  // Both ways to close the dialog must lead away from the sign-up, also the one that presses none
  // of its buttons.
  it.each([
    ['answered', () => responder('Ok', 'Cadastro Indisponível')],
    ["closed by the browser's back button", () => get(OverlaysService).clearIfAllowed()],
  ])("can't sign up while the store accepts no new customers: dialog %s", async (_, fechar) => {
    const { loja } = await abrirLoja();
    loja.ligar({ filial: { bloquear_novos_cadastros_clientes: true } });
    await iniciar(loja);
    await digitar(await abrirPagina('/cadastrar'), 'CEP', '01310100');
    await vejo('Cadastro Indisponível');
    await fechar();
    await espero(() => expect(get(Router).url).not.toBe('/cadastrar'));
  });
});

describe('a captcha token is sent once', () => {
  const FALTA = 'Recaptcha é obrigatório';
  /** Solves the captcha that was shown last, as the customer does. */
  let resolver: ((token: string) => void) | undefined;
  // Takes the place of Google's `grecaptcha`. `ready` calls back at once, and `render` draws
  // nothing but keeps the callback that hands the page its token. Calling `resolver('um')`
  // therefore solves the captcha with the token "um".
  const captcha = {
    ready: (then: () => void) => then(),
    render: (_frame: HTMLElement, { callback }: { callback: typeof resolver }) => void (resolver = callback),
    reset: () => undefined,
  };
  // Waits until the page has rendered a captcha. The test itself reports the script as loaded, and
  // does so on each attempt, because the script element may appear late. `resolver` must be
  // undefined beforehand, or the callback of an earlier captcha would end the wait at once.
  const captchaNovo = () =>
    espero(() => {
      [...document.head.querySelectorAll('script[src*=captcha]')].at(-1)?.dispatchEvent(new Event('load'));
      expect(resolver).toBeDefined();
    });

  const comCaptcha = async (url: string, clienteId?: number) => {
    vi.stubGlobal('grecaptcha', captcha);
    const aberta = await abrirLoja();
    // Comes before the store demands captchas, because this login sends no token.
    if (clienteId) await entrar(aberta.loja, clienteId);
    aberta.loja.ligar({ exige_captcha: true });
    Object.assign(TestBed.inject(ENVIRONMENT), { showCaptcha: true });
    // Marks where the requests of the page under test begin, so that `tokens` leaves out those of
    // the start and the login.
    const antes = aberta.enviados('').length;
    // Lists the tokens in the order of sending. Requests without one add nothing: bodies with no
    // token, "zero" and "um" give ["zero", "um"].
    const tokens = () =>
      (aberta.enviados('') as ({ captchaToken?: string } | undefined)[])
        .slice(antes)
        .flatMap((corpo) => corpo?.captchaToken ?? []);
    resolver = undefined;
    const pagina = await abrirPagina(url);
    await captchaNovo();
    return { ...aberta, pagina, tokens };
  };

  /** The second step of "Alterar Senha", which has a captcha of its own. */
  const novaSenha = async (pagina: HTMLElement) => {
    await digitar(pagina, 'SENHA', 'segredo1');
    // Uses up the token "zero" for the check of the current password. `resolver` is cleared before
    // the press, so that `captchaNovo` waits for the captcha of the second step and doesn't take
    // the first for it.
    resolver?.('zero');
    resolver = undefined;
    await apertar(pagina, 'Validar Senha');
    await captchaNovo();
    await digitar(pagina, 'NOVA SENHA', 'segredo2');
    await digitar(pagina, 'Confirmar nova senha', 'segredo2');
  };

  // Each row gives the action, its address, what fills in the form, the button, the request that
  // shall fail, the text that shows success, and the customer if one must be logged in. The new
  // password by the link names its method, because a GET on the same path checks the link.
  it.each<[string, string, (pagina: HTMLElement) => Promise<unknown>, string, string, string, number?]>([
    ['a sign-up', '/cadastrar', quaseCadastrado, 'Avançar', '/clientes/add', 'Dados salvos com sucesso'],
    [
      'a login',
      '/login',
      async (pagina) => {
        await digitar(pagina, 'Email', 'ana@mercado-demo.example');
        await digitar(pagina, 'Senha', 'segredo1');
      },
      'Entrar',
      '/logar',
      'Rua das Laranjeiras',
    ],
    [
      'a current password',
      '/minha-conta/alterar-senha',
      (pagina) => digitar(pagina, 'SENHA', 'segredo1'),
      'Validar Senha',
      '/logar',
      'Crie uma nova senha!',
      ANA,
    ],
    [
      'a changed password',
      '/minha-conta/alterar-senha',
      novaSenha,
      'Confirmar',
      '/clientes/alterar-senha',
      'Senha alterada com sucesso!',
      ANA,
    ],
    [
      'a request for a link',
      '/clientes/redefinirSenha',
      async (pagina) => {
        await digitar(pagina, 'E-mail ou telefone', 'ana@mercado-demo.example');
        await digitar(pagina, 'CPF ou CNPJ', '52998224725');
      },
      'Avançar',
      '/recuperar-senha',
      'Clique no link enviado',
    ],
    [
      'a new password by the link',
      '/clientes/redefinirSenha/chave-valida',
      async (pagina) => {
        await digitar(pagina, 'Nova senha', 'segredo2');
        await digitar(pagina, 'Confirmar nova senha', 'segredo2');
      },
      'Avançar',
      'POST /clientes/redefinir-senha',
      'Rua das Laranjeiras', // after the login that follows, with a token from the store
    ],
  ])('with %s that fails and is sent again', async (_, url, preencher, botao, chamada, sucesso, clienteId) => {
    const { loja, pagina } = await comCaptcha(url, clienteId);
    await preencher(pagina);
    // A list fails one request for each status in it, so `[500]` fails once and the second sending
    // gets through. A number without brackets would fail until it is taken back.
    loja.ligar({ falhar: { [chamada]: [500] } });
    resolver?.('um');
    await apertar(pagina, botao);
    expect(pagina.textContent).not.toContain(FALTA);
    if (url === '/login') await responder('Ok'); // only the login explains a refusal in a dialog
    // Repeats the press until the first request has ended. The form must then ask for a new
    // captcha, because the failed request has used up "um".
    await espero(async () => {
      await apertar(pagina, botao); // has no effect while the first request is running
      expect(pagina.textContent).toContain(FALTA);
    });
    resolver?.('dois');
    await apertar(pagina, botao);
    await vejo(sucesso);
    // The store refuses each token that is missing, or that any earlier request has sent.
    expect(loja.recusas.map(({ motivo }) => motivo)).not.toContain('Captcha inválido');
  });

  it('with a changed password whose answer is lost: the second captcha serves to look for it', async () => {
    const { loja, pagina, tokens } = await comCaptcha('/minha-conta/alterar-senha', ANA);
    await novaSenha(pagina);
    // The store changes the password, but its answer gets lost once. The app has to find out by
    // itself that the change has worked.
    loja.ligar({ perder: { '/clientes/alterar-senha': 1 } });
    resolver?.('um');
    await apertar(pagina, 'Confirmar');
    await vejo('Senha alterada com sucesso!');
    // Each token was sent once, in the order in which the captchas were solved.
    expect(tokens()).toEqual(['zero', 'um']);
  });

  it('with a sign-up that the store may still be working on', async () => {
    const { loja, pagina, tokens } = await comCaptcha('/cadastrar');
    // A gateway's 504 leaves open whether the account was made. Without brackets the status is
    // permanent, so no repeated request gets through.
    loja.ligar({ falhar: { '/clientes/add': 504 } });
    await quaseCadastrado(pagina);
    resolver?.('um');
    await apertar(pagina, 'Avançar');
    // Presses until the form asks for a captcha, which shows that the first request is over and
    // that its token no longer counts.
    await espero(async () => {
      await apertar(pagina, 'Avançar');
      expect(pagina.textContent).toContain(FALTA);
    });
    // Without a new token, the app can't ask whether the store has made the account.
    expect(tokens()).toEqual(['um']);
  });

  it('with the link for a new password, whose resending begins anew', async () => {
    const { pagina, feitos } = await comCaptcha('/clientes/redefinirSenha');
    await digitar(pagina, 'E-mail ou telefone', 'ana@mercado-demo.example');
    await digitar(pagina, 'CPF ou CNPJ', '52998224725');
    resolver?.('um');
    await apertar(pagina, 'Avançar');
    await vejo('Clique no link enviado');
    await apertar(pagina, 'Reenviar e-mail');
    await vejo('Digite seu CPF/CNPJ');
    // "Reenviar e-mail" must not repeat the request with the used token. It only leads back to the
    // form, so the store has still received a single request.
    expect(feitos('/recuperar-senha')).toHaveLength(1);
  });
});

describe('a forgotten password', () => {
  it('is replaced through the link, which logs in once, however slowly the store answers', async () => {
    const { loja, feitos } = await abrirLoja();
    const pagina = await abrirPagina('/clientes/redefinirSenha/chave-valida');
    // Set only after the page has opened, because the check of the link uses the same path and
    // would be slowed down too. The delay keeps the request open while the button is pressed a
    // second time.
    loja.ligar({ demorar: { '/clientes/redefinir-senha': 2200 } });
    const senha = await digitar(pagina, 'Nova senha', 'segredo2');
    await digitar(pagina, 'Confirmar nova senha', 'segredo2');
    const redefinir = vi.spyOn(get(RedefinirSenhaWsService), 'redefinirSenha');
    await recusarAoSalvar(redefinir, senha, () => apertar(pagina, 'Avançar'));
    await apertar(pagina, 'Avançar');
    await apertar(pagina, 'Avançar');
    await espero(() => expect(get(ClienteTokenService).getToken()).toBe(tokenDoCliente(ANA)));
    // A second login would follow the first with a small delay. Without this pause the count could
    // be taken too early to notice it.
    await pausa(100);
    expect([feitos('/loja/logar').length, loja.mundo.conta.cadastro(ANA).senha]).toEqual([1, 'segredo2']);
  });

  it('is replaced through a link that the store could not check at first', async () => {
    const { loja } = await abrirLoja();
    loja.ligar({ falhar: { 'GET /clientes/redefinir-senha': 500 } });
    const pagina = await abrirPagina('/clientes/redefinirSenha/chave-valida');
    await vejo('Erro interno do servidor.');
    loja.ligar({ falhar: {} });
    // Tells the app that the customer has returned to it. The app then repeats the failed check of
    // the link without a press, so the store must have recovered before.
    avisarDeVolta();
    await vejo('Confirmar nova senha', pagina);
  });

  it('begins anew with a link that has expired', async () => {
    const { feitos } = await abrirLoja();
    const pagina = await abrirPagina('/clientes/redefinirSenha/outra');
    await vejo('expirou!');
    await apertar(pagina, 'Reenviar e-mail');
    const contato = await digitar(pagina, 'E-mail ou telefone', 'ana@mercado-demo.example');
    await digitar(pagina, 'CPF ou CNPJ', '52998224725');
    const recuperar = vi.spyOn(get(ClienteApiService), 'recuperarSenha');
    await recusarAoSalvar(recuperar, contato, () => apertar(pagina, 'Avançar'));
    await apertar(pagina, 'Avançar');
    await vejo('Clique no link enviado para ana@mercado-demo.example');
    // The request that failed was caught by the spy, so only the second one has reached the store.
    expect(feitos('/recuperar-senha')).toHaveLength(1);
  });
});

/** Types an SMS code as Android's keyboards do: their keys have no names. "<" is the delete key. */
const digitarNoAndroid = (pagina: HTMLElement, teclas: string) => {
  pagina.querySelector<HTMLInputElement>('[aria-label="Dígito 1"]')?.focus();
  for (const tecla of teclas) {
    // Looks for the focused box at every key, because the app moves the focus from box to box
    // while the code is typed.
    const caixa = document.activeElement as HTMLInputElement;
    const antes = caixa.value;
    caixa.dispatchEvent(new KeyboardEvent('keydown', { key: 'Unidentified', bubbles: true }));
    caixa.value = tecla === '<' ? antes.slice(0, -1) : antes + tecla;
    // A browser sends `input` only when the text changes, so the delete key in an empty box causes
    // key events alone. For a deletion `data` is null.
    if (caixa.value !== antes) caixa.dispatchEvent(new InputEvent('input', { data: tecla === '<' ? null : tecla }));
    // Goes to the box that has the focus now, not to `caixa`: the `input` event may have moved the
    // focus on, and browsers send `keyup` to the focused element.
    document.activeElement?.dispatchEvent(new KeyboardEvent('keyup', { key: 'Unidentified', bubbles: true }));
  }
};

describe('a mobile number', () => {
  it('isn’t needed where the store sends no codes', async () => {
    const { loja } = await abrirLoja();
    // Without codes nobody could confirm a number, so the account must open straight away.
    loja.ligar({ parametros: { pin_ativo: false } });
    await iniciar(loja);
    await entrar(loja, CLARA);
    await vejo('Clara Dias', await abrirPagina('/minha-conta'));
  });

  it('is confirmed with a pasted code, after a wrong one', async () => {
    const { loja } = await abrirLoja();
    await entrar(loja, BRUNO);
    const pagina = await abrirPagina('/validar-telefone');
    await apertar(pagina, 'Confirmar');
    await colar(pagina, '000000');
    await apertar(pagina, 'Validar');
    await responder('Tentar novamente');
    // The store's message has several sentences. What follows the first one must reach the dialog
    // uncut.
    loja.ligar({ responder: { '/otp/validar': { success: false, error: 'Errado! Olhe o SMS! Ele vale 5 minutos.' } } });
    // No code is pasted again: the boxes must have kept their digits after the refusal.
    await apertar(pagina, 'Validar');
    await responder('Tentar novamente', 'Olhe o SMS! Ele vale 5 minutos.');
    loja.ligar({ responder: {}, falhar: { '/otp/validar': [500] } });
    await apertar(pagina, 'Validar');
    await vejo('Erro interno do servidor.');
    // The store's own text is shown to the customer for a 400, as with the deletion request, but
    // not for a 500, where the app's general message takes its place.
    expect(corpo.textContent).not.toContain('Falha encenada');
    // Text around the digits and spaces between them are dropped: "código: 123 456" fills the
    // boxes with 123456.
    await colar(pagina, 'código: 123 456');
    loja.ligar({ perder: { '/otp/validar': 1 } }); // the store accepts the SMS code, but its answer is lost
    await apertar(pagina, 'Validar');
    await responder('Acessar a Loja');
    expect(loja.mundo.conta.cadastro(BRUNO).celularValidado).toBe(true);
  });

  it('logs in with a code corrected on Android, and leads to the page that was asked for', async () => {
    const { loja, feitos } = await abrirLoja();
    // `%2Fofertas` is "/ofertas", encoded to fit into the query. The login must lead there at the
    // end.
    const pagina = await abrirPagina('/validar-telefone/login?redirectTo=%2Fofertas');
    await digitar(pagina, 'CPF', '52998224725');
    await digitar(pagina, 'Número de Celular', '11987651001');
    await apertar(pagina, 'Confirmar', 2);
    // The last digit is left out, so any remaining time from 4:50 to 4:59 passes.
    await vejo('Seu código é válido por 4:5');
    // After "Voltar" the CPF and the mobile number are still filled in.
    await apertar(pagina, 'Voltar');
    await apertar(pagina, 'Confirmar');
    await vejo('Seu código é válido por 4:5');
    // The app was in the background for a minute: its timers have stood still.
    const agora = Date.now;
    // Puts the clock one minute ahead and leaves the timers alone. The display falls from 4:5x to
    // 3:5x only if it is reckoned from the clock and not from counted ticks. The mock calls the
    // saved `agora`, because `Date.now` would now call the mock itself.
    const relogio = vi.spyOn(Date, 'now').mockImplementation(() => agora() + 60_000);
    await vejo('Seu código é válido por 3:5');
    relogio.mockRestore();
    // The two deletions remove both nines: 1299 becomes 12, and 3456 completes it to 123456.
    digitarNoAndroid(pagina, '1299<<3456');
    await apertar(pagina, 'Validar', 2);
    await naPagina('/ofertas');
    expect([get(ClienteTokenService).getToken(), loja.recusas]).toEqual([tokenDoCliente(ANA), []]);
    // Three presses need the store: "Confirmar" before and after "Voltar", and "Validar". A count
    // of three shows that none of them sent its request twice.
    expect([get(Router).url, feitos('_pin_para_login').length]).toEqual(['/ofertas', 3]);
  });
});
