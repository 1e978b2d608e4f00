/*
 * Keeps the state of one CEP at a time. Each new request, whether a check or a request for news,
 * starts from the empty data plus its CEP, so nothing learnt about an earlier CEP survives. A
 * success adds its answer to that data, and a failure keeps little more than the CEP.
 */
import { createReducer, on } from '@ngrx/store';
import { mensagemDoServidor } from '@app/core/api/mensagem-do-servidor';
import { isIncerta } from '@app/core/api/resposta-incerta';
import { type ConsultaCep, type EnderecoDoCep } from '@app/core/models/consulta-cep';
import { type BaseState } from '@app/state/base/base-state';
import { RequestStatus } from '@app/state/base/request-status';
import { CepActions } from '@app/state/cart-checkout/cep/cep.actions';

export const cepFeatureKey = 'cep';

/**
 * The two omitted fields come back below with null added, which means "not known". The other
 * fields of the answer are optional, because they are missing until a check succeeds.
 */
export interface CepData extends Omit<Partial<ConsultaCep>, 'cepAtendido' | 'apenasRetirada'> {
  cep: string;
  /** Whether the supermarket delivers to `cep`. Null until the store has answered, and after a failure. */
  cepAtendido: boolean | null;
  apenasRetirada: boolean | null;
  /**
   * Null until a request for news is answered, and false after it fails. A new check sets it back
   * to null.
   */
  solicitacaoDeCepEnviada: boolean | null;
  /**
   * A copy of the answer's `endereco`.
   */
  enderecoDoCep?: EnderecoDoCep | null | undefined;
}

export type CepState = BaseState<CepData, string | null>;

const initialData: CepData = { cep: '', cepAtendido: null, apenasRetirada: null, solicitacaoDeCepEnviada: null };

export const initialCepState: CepState = { data: initialData, status: RequestStatus.PENDING, error: null };

export const cepReducer = createReducer(
  initialCepState,
  on(CepActions.cepReset, () => initialCepState),
  on(CepActions.validarCep, CepActions.addSolicitacaoCep, (_, { cep }): CepState => ({
    data: { ...initialData, cep },
    status: RequestStatus.LOADING,
    error: null,
  })),
  on(CepActions.validarCepSuccess, (state, { cepAtendido }): CepState => ({
    data: { ...state.data, ...cepAtendido, enderecoDoCep: cepAtendido.endereco },
    status: RequestStatus.SUCCESS,
    error: null,
  })),
  on(CepActions.validarCepFailure, ({ data: { cep } }, { error }): CepState => ({
    data: { ...initialData, cep },
    status: RequestStatus.ERROR,
    // The page shows any `error` as "CEP inválido". Use null if the store couldn't check the CEP: it may be valid.
    error: isIncerta(error) ? null : (error.message ?? null),
  })),
  on(CepActions.addSolicitacaoCepSuccess, (state, { solicitacaoDeCepEnviada }): CepState => ({
    data: { ...state.data, solicitacaoDeCepEnviada },
    status: RequestStatus.SUCCESS,
    error: null,
  })),
  on(CepActions.addSolicitacaoCepFailure, ({ data: { cep } }, { error }): CepState => ({
    data: { ...initialData, cep, solicitacaoDeCepEnviada: false },
    status: RequestStatus.ERROR,
    error: mensagemDoServidor(error),
  })),
);
