/*
 * Defines the actions for the cashback balance, the statement, the password change and the
 * cashback settings. The effects answer each request with a success or failure action. The
 * statement has two requests, one for the first period and one for each older period, and their
 * successes differ so that the state can tell a new statement from an addition to it.
 */
import { createAction, props } from '@ngrx/store';
import { type ApiError } from '@app/core/models/api';
import { type ExtratoCashback, type SaldoCashback } from '@app/core/models/cashback';

/** The period of a cashback statement, as ISO dates with times. */
interface Periodo {
  dataInicial: string;
  dataFinal: string;
}

/**
 * `exibeCashback` travels with the balance because the effects derive it from the same response.
 * `setConfiguracoesCashback` has no outcome actions, since its value is taken from a `filial` that
 * has already loaded.
 */
export const CashbackActions = {
  getSaldoCashback: createAction('[Cashback/API] Get Saldo Cashback'),
  getSaldoCashbackSuccess: createAction(
    '[Cashback/API] Get Saldo Cashback Success',
    props<{ saldo: SaldoCashback | undefined; exibeCashback: boolean }>(),
  ),
  getSaldoCashbackFailure: createAction('[Cashback/API] Get Saldo Cashback Failure', props<{ error: ApiError }>()),

  getExtratoCashback: createAction('[Cashback/API] Get Extrato Cashback', props<Periodo>()),
  getExtratoCashbackSuccess: createAction(
    '[Cashback/API] Get Extrato Cashback Success',
    props<{ extrato: ExtratoCashback[] }>(),
  ),
  /** Reports the failure of `getExtratoCashback` or of `carregarMaisExtratoCashback`. */
  getExtratoCashbackFailure: createAction('[Cashback/API] Get Extrato Cashback Failure', props<{ error: ApiError }>()),

  carregarMaisExtratoCashback: createAction('[Cashback/API] Carregar Mais Extrato Cashback', props<Periodo>()),
  carregarMaisExtratoCashbackSuccess: createAction(
    '[Cashback/API] Carregar Mais Extrato Cashback Success',
    props<{ extrato: ExtratoCashback[] }>(),
  ),

  alterarSenhaCashback: createAction('[Cashback/API] Alterar Senha Cashback', props<{ novaSenha: string }>()),
  alterarSenhaCashbackSuccess: createAction(
    '[Cashback/API] Alterar Senha Cashback Success',
    props<{ message: string }>(),
  ),
  alterarSenhaCashbackFailure: createAction(
    '[Cashback/API] Alterar Senha Cashback Failure',
    props<{ error: ApiError }>(),
  ),

  setConfiguracoesCashback: createAction(
    '[Cashback/API] Seta configuracoes do cashback',
    props<{ isIdever: boolean }>(),
  ),
};
