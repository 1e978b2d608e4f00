/*
 * Runs two flows with SMS codes. To validate a number, `solicitarEnvioSMS` sends a code, a query
 * then reads the validation status, `pedirValidacao$` may open the page for the code, and
 * `validarOTP` checks it. To log in, `solicitaEnvioSMSLogin` sends the code and `validarPin`
 * exchanges it for a token. Failed requests become actions inside the inner streams, so the
 * effects go on listening, and separate effects that dispatch nothing show the outcome.
 */
import { inject, Injectable } from '@angular/core';
import { Router } from '@angular/router';
import { Actions, createEffect, ofType } from '@ngrx/effects';
import { mapResponse } from '@ngrx/operators';
import { catchError, EMPTY, filter, map, type Observable, switchMap, take, tap, withLatestFrom } from 'rxjs';
import { ClienteApiService } from '@app/core/api/clients/cliente-api.service';
import { mensagemDoServidor } from '@app/core/api/mensagem-do-servidor';
import { isIncerta } from '@app/core/api/resposta-incerta';
import { ClienteTokenService } from '@app/core/http/cliente-token.service';
import { RecusaService } from '@app/core/http/recusa.service';
import { type ApiError } from '@app/core/models/api';
import { GoBackService } from '@app/core/navigation/go-back.service';
import { DialogService } from '@app/core/overlays/dialog.service';
import { attachLatestOnce } from '@app/state/base/attach-latest-once';
import { conferirEscrita } from '@app/state/base/conferir-escrita';
import { mostrarRecusa } from '@app/state/base/mostrar-recusa';
import { injectCarrinhoAntesDoLogin } from '@app/state/cart-checkout/carrinho/carrinho-antes-do-login';
import { injectCanAsk } from '@app/state/catalogue-customer/cliente/can-ask';
import { ClienteActions } from '@app/state/catalogue-customer/cliente/cliente.actions';
import { ClienteFacade } from '@app/state/catalogue-customer/cliente/cliente.facade';
import { comMotivo } from '@app/state/catalogue-customer/cliente/com-motivo';
import { FilialActions } from '@app/state/catalogue-customer/filial/filial.actions';
import { FilialFacade } from '@app/state/catalogue-customer/filial/filial.facade';
import { ParametrosActions } from '@app/state/catalogue-customer/parametros/parametros.actions';
import { ParametrosFacade } from '@app/state/catalogue-customer/parametros/parametros.facade';

/** Requests and checks SMS codes. They validate a mobile number, or replace the password in a login. */
@Injectable()
export class ClienteSmsEffects {
  private readonly actions$ = inject(Actions);
  private readonly router = inject(Router);
  private readonly canAsk$ = injectCanAsk();
  private readonly goBackService = inject(GoBackService);
  private readonly clienteApiService = inject(ClienteApiService);
  private readonly clienteTokenService = inject(ClienteTokenService);
  private readonly clienteFacade = inject(ClienteFacade);
  private readonly filialFacade = inject(FilialFacade);
  private readonly parametrosFacade = inject(ParametrosFacade);
  private readonly dialogService = inject(DialogService);
  private readonly recusaService = inject(RecusaService);
  private readonly carrinhoLido$ = injectCarrinhoAntesDoLogin();

  /**
   * Reads whether the store validates mobile numbers (`pin_ativo`). The value that came with the `filial` may be out of
   * date.
   */
  buscarValidacaoPin$ = createEffect(() =>
    this.actions$.pipe(
      ofType(FilialActions.getFilialPorLumetraFilialIdSuccess),
      attachLatestOnce(this.parametrosFacade.parametros$),
      switchMap(([{ filial }, parametros]) =>
        this.clienteApiService.buscarValidacaoPin(filial.id).pipe(
          map(({ pin_ativo }) => ParametrosActions.loadParametrosSuccess({ parametros: { ...parametros, pin_ativo } })),
          catchError(() => EMPTY),
        ),
      ),
    ),
  );

  /**
   * `edicaoNumero` isn't sent to the server. It travels with the success action to the query after
   * it, and from there to `pedirValidacao$`, which opens its page only if the flag is true.
   */
  solicitarSMS$ = createEffect(() =>
    this.actions$.pipe(
      ofType(ClienteActions.solicitarEnvioSMS),
      attachLatestOnce(this.filialFacade.filial$),
      switchMap(([{ numeroCelular, edicaoNumero }, filial]) =>
        this.clienteApiService.solicitarSMS(filial.id, numeroCelular).pipe(
          mapResponse({
            next: () => ClienteActions.solicitarEnvioSMSSuccess({ edicaoNumero }),
            error: (error: ApiError) => ClienteActions.solicitarEnvioSMSFailure({ error }),
          }),
        ),
      ),
    ),
  );

  consultaAposSolicitacao$ = createEffect(() =>
    this.actions$.pipe(
      ofType(ClienteActions.solicitarEnvioSMSSuccess),
      switchMap(({ edicaoNumero }) => this.consultar(edicaoNumero)),
    ),
  );

  /**
   * Runs only if the action carries both flags, the customer is logged in and the store validates
   * numbers. Passing `true` to `consultar` allows `pedirValidacao$` to open the validation page.
   */
  consultaAposLogin$ = createEffect(() =>
    this.actions$.pipe(
      ofType(ClienteActions.getClienteSuccess),
      filter(({ requestConsultaSms, validarPin }) => requestConsultaSms && validarPin),
      // If the parameters haven't loaded yet, as at the app's start, don't ask the customer to validate the mobile
      // number: `withLatestFrom` drops the action. `attachLatestOnce` would wait for the parameters, and ask later.
      withLatestFrom(this.clienteFacade.isLogged$, this.parametrosFacade.parametros$),
      filter(([, isLogged, { pin_ativo }]) => isLogged && Boolean(pin_ativo)),
      switchMap(() => this.consultar(true)),
    ),
  );

  /**
   * Refreshes the validation status once a code has been accepted. `consultar` gets no argument
   * here, so its result has no `edicaoNumero` and can't send the customer to the validation page
   * again. Without a login there is no query.
   */
  consultaAposValidacao$ = createEffect(() =>
    this.actions$.pipe(
      ofType(ClienteActions.validarOTPSuccess),
      attachLatestOnce(this.clienteFacade.isLogged$, this.parametrosFacade.parametros$),
      filter(([, isLogged, { pin_ativo }]) => isLogged && Boolean(pin_ativo)),
      switchMap(() => this.consultar()),
    ),
  );

  /**
   * Holds the result of a query until `canAsk$` emits, and only then decides whether to open the
   * validation page. If a newer result arrives during the wait, `switchMap` drops the older one.
   */
  pedirValidacao$ = createEffect(
    () =>
      this.actions$.pipe(
        ofType(ClienteActions.consultaSolicitacaoSMSSuccess),
        switchMap((consulta) => this.canAsk$.pipe(map(() => consulta))),
        attachLatestOnce(this.parametrosFacade.parametros$),
        tap(([{ consultaSMS, edicaoNumero }, { pin_ativo }]) => {
          // The customer is already entering a number or a code on these pages. `\b` ends the
          // word, so '/validar-telefone/completar-cadastro' and '/cadastrar?a=1' match, but
          // '/cadastrarOutro' doesn't.
          const isValidando = /^\/(validar-telefone|cadastrar)\b/.test(this.router.url);
          if (isValidando || consultaSMS.telefone_celular_validado || !edicaoNumero || !pin_ativo) return;
          // The URL is read after the wait, so `redirectTo` names the page that the customer is on
          // now.
          void this.router.navigate(['/validar-telefone'], { queryParams: { redirectTo: this.router.url } });
        }),
      ),
    { dispatch: false },
  );

  /**
   * Checks the code for a mobile number. `lerNumeroValidado` gives `conferirEscrita` a way to find
   * out from the server whether the number has been validated, with a result that the success
   * branch can read like the normal reply.
   */
  validarOTP$ = createEffect(() =>
    this.actions$.pipe(
      ofType(ClienteActions.validarOTP),
      attachLatestOnce(this.filialFacade.filial$),
      switchMap(([{ code, msg, redirectTo }, filial]) =>
        this.clienteApiService.validarOTP(filial.id, code).pipe(
          conferirEscrita(this.lerNumeroValidado(filial.id)),
          mapResponse({
            next: ({ telefone_celular }) =>
              ClienteActions.validarOTPSuccess({ telefoneCelular: telefone_celular, msg, redirectTo }),
            error: (error: ApiError) => ClienteActions.validarOTPFailure({ error }),
          }),
        ),
      ),
    ),
  );

  solicitarEnvioSMSFailure$ = mostrarRecusa(ClienteActions.solicitarEnvioSMSFailure);
  consultaSolicitacaoSMSFailure$ = mostrarRecusa(ClienteActions.consultaSolicitacaoSMSFailure);

  /**
   * Shows the outcome of a code for both flows, except for a successful login, which isn't handled
   * here.
   */
  resultado$ = createEffect(
    () =>
      this.actions$.pipe(
        ofType(ClienteActions.validarPinFailure, ClienteActions.validarOTPFailure, ClienteActions.validarOTPSuccess),
        tap((action) => {
          // Of the three actions only the success has no `error`, so this check also narrows the
          // type.
          if (!('error' in action)) {
            // `||` replaces an empty `redirectTo` as well as a missing one. If `msg` is empty, no
            // dialog opens and the customer isn't taken anywhere.
            this.mostrarResultado(action.msg, 'Acessar a Loja', action.redirectTo || '/');
            return;
          }
          const { error } = action;
          // The SMS code is wrong only if the store has refused it. Other failures, such as a lost connection, get
          // their usual message.
          const motivo = isIncerta(error) ? null : mensagemDoServidor(error);
          // Without a destination the customer stays on the page after the dialog and can enter
          // another code.
          if (motivo) this.mostrarResultado(motivo, 'Tentar novamente');
          else this.recusaService.mostrar(error);
        }),
      ),
    { dispatch: false },
  );

  solicitarSMSLogin$ = createEffect(() =>
    this.actions$.pipe(
      ofType(ClienteActions.solicitaEnvioSMSLogin),
      attachLatestOnce(this.filialFacade.filial$),
      switchMap(([{ numeroCelular, cpf }, filial]) =>
        this.clienteApiService.solicitarSMSLogin(filial.id, numeroCelular, cpf).pipe(
          mapResponse({
            next: (consultaSMS) => ClienteActions.solicitaEnvioSMSLoginSuccess({ consultaSMS }),
            error: (error: ApiError) => ClienteActions.solicitaEnvioSMSLoginFailure({ error }),
          }),
        ),
      ),
    ),
  );

  /**
   * Splits failures in two. An uncertain one, such as a lost connection, gets the usual message
   * and the customer stays on the page. A refusal opens a dialog, and its answer leads to the
   * login page. `tap` has to come before `filter`, which drops the uncertain errors.
   */
  solicitarSMSLoginFailure$ = createEffect(
    () =>
      this.actions$.pipe(
        ofType(ClienteActions.solicitaEnvioSMSLoginFailure),
        map(({ error }) => error),
        tap((error) => isIncerta(error) && this.recusaService.mostrar(error)),
        filter((error) => !isIncerta(error)),
        switchMap((error) =>
          this.dialogService.perguntar({
            ...(recusaConhecida(mensagemDoServidor(error) ?? '') ?? {
              title: 'Número de celular não validado!',
              subTitle: comMotivo(error, VALIDAR),
            }),
            buttonConfirmText: 'Voltar para o login',
          }),
        ),
        tap(() => void this.router.navigateByUrl('/login')),
      ),
    { dispatch: false },
  );

  /**
   * The order matters: the login request waits for `carrinhoLido$`, and the token is stored before
   * the success action is dispatched, so that whatever reacts to the action already finds it.
   */
  validarPin$ = createEffect(() =>
    this.actions$.pipe(
      ofType(ClienteActions.validarPin),
      attachLatestOnce(this.filialFacade.filial$),
      switchMap(([{ numeroCelular, cpf, codigo }, filial]) =>
        this.carrinhoLido$.pipe(
          switchMap(() => this.clienteApiService.validarPinLogin(filial.id, codigo, numeroCelular, cpf)),
          tap(({ token }) => this.clienteTokenService.setToken(token)),
          mapResponse({
            next: ({ token }) => {
              // Reads the destination from the page's address at the time of the reply:
              // '/login?redirectTo=%2Fhome' gives '/home'. Without the parameter it is an empty
              // string.
              const { queryParamMap } = this.router.parseUrl(this.router.url);
              return ClienteActions.validarPinSuccess({ token, redirectTo: queryParamMap.get('redirectTo') ?? '' });
            },
            error: (error: ApiError) => ClienteActions.validarPinFailure({ error }),
          }),
        ),
      ),
    ),
  );

  /**
   * Emits only if the server says that the number is validated, and then reads the number from the
   * customer's record. Otherwise `filter` lets nothing through, so the lack of a value must not be
   * taken as success. A record without a number gives an empty string.
   */
  private lerNumeroValidado(filialId: number): Observable<{ telefone_celular: string }> {
    return this.clienteApiService.consultaSolicitacaoSMS(filialId, true).pipe(
      filter(({ telefone_celular_validado }) => telefone_celular_validado),
      switchMap(() => this.clienteApiService.getInformacoesCliente(true)),
      map(({ data }) => ({ telefone_celular: data.telefone_celular ?? '' })),
    );
  }

  /**
   * Asks for the validation status once. Without `take(1)`, a later change of the `filial` would
   * repeat the query. `edicaoNumero` is added only if the caller passed it, so `false` is kept but
   * `undefined` leaves no key behind.
   */
  private consultar(edicaoNumero?: boolean) {
    return this.filialFacade.filial$.pipe(
      take(1),
      switchMap((filial) => this.clienteApiService.consultaSolicitacaoSMS(filial.id)),
      mapResponse({
        next: (consultaSMS) =>
          ClienteActions.consultaSolicitacaoSMSSuccess({
            consultaSMS,
            ...(edicaoNumero !== undefined && { edicaoNumero }),
          }),
        error: (error: ApiError) => ClienteActions.consultaSolicitacaoSMSFailure({ error }),
      }),
    );
  }

  /** Opens a dialog. Its title is the text before the first "!". */
  private mostrarResultado(texto: string | null | undefined, buttonConfirmText: string, destino?: string): void {
    if (!texto) return;
    // Joining the rest with "!" restores the later ones: 'Erro! Tente já! Ok' gives the title
    // 'Erro' and the subtitle ' Tente já! Ok'. A text without "!" becomes the title, with an empty
    // subtitle.
    const [title = '', ...resto] = texto.split('!');
    this.dialogService
      .perguntar({ title, subTitle: resto.join('!'), buttonConfirmText, answerOnClose: true })
      .subscribe(() => destino && this.goBackService.goOn(destino));
  }
}

/**
 * Gives the dialog's texts for refusals that are recognised by a part of the server's message. The
 * comparison is exact, including case and accents, so if the server changes its wording, the
 * result is null and `solicitarSMSLoginFailure$` uses its general text.
 */
const recusaConhecida = (mensagem: string) => {
  if (mensagem.includes('Telefone celular não cadastrado para este CPF')) {
    return {
      title: 'Telefone celular não cadastrado!',
      subTitle:
        'Para fazer o login com o número de celular é necessário cadastrá-lo. Por favor, entre no aplicativo utilizando seu CPF e Senha para cadastrar seu número de telefone.',
    };
  }
  if (mensagem.includes('Login por celular não permitido')) {
    return {
      title: 'Login por celular não permitido!',
      subTitle:
        'Para fazer o login com o número de celular é necessário que a loja ative. Por favor, aguarde até que está opção esteja ativa.',
    };
  }
  return null;
};

/**
 * The general advice for refusals that `recusaConhecida` doesn't recognise. This constant and that
 * function stand below the class that uses them, which works because the effect reads them only
 * when a failure arrives, after the module has been evaluated. Reading them in a field's initial
 * value would be safe only after that point too.
 */
const VALIDAR =
  'Para fazer o login com o número de celular é necessário validá-lo. Por favor, entre no aplicativo utilizando seu CPF e Senha para validar seu número de telefone.';
