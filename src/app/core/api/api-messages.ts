/*
 * Holds the texts shown for error codes, which `ApiMessages` looks up in one of two groups: `api`
 * for failed requests and `app` for errors of the app itself. Both lookups go through `entry`, so
 * a code without a text still gives a message.
 */
import { type ApiError, type ApiMessage } from '@app/core/models/api';

/**
 * The intersection makes `ERROR_UNKNOWN` compulsory in each group, because `entry` falls back on
 * it.
 */
type Messages = Record<string, ApiMessage> & { ERROR_UNKNOWN: ApiMessage };

export const API_MESSAGES: { api: Messages; app: Messages } = {
  api: {
    AUTH_FAIL: { title: 'Login Inválido', message: 'Verifique o usuário, a senha e tente novamente' },
    NO_INITIAL_JWT: {
      title: 'Erro',
      message: 'Não foi possível obter acesso à loja. Por favor, entre em contato com o suporte',
    },
    ERROR_UNKNOWN: {
      title: 'Erro Desconhecido',
      message: 'Ocorreu um erro desconhecido ao acessar a api. Por favor, entre em contato com o suporte',
    },
  },
  app: {
    INVALID_DATA: { title: 'Dados inválidos', message: 'Por favor, verifique os dados informados' },
    ERROR_UNKNOWN: {
      title: 'Erro Desconhecido',
      message: 'Ocorreu um erro desconhecido. Por favor, entre em contato com o suporte',
    },
  },
};

/**
 * `Object.hasOwn` keeps inherited names out: the code "toString" gives `ERROR_UNKNOWN`, not a
 * function.
 */
const entry = (group: Messages, code: string | undefined): ApiMessage =>
  (code && Object.hasOwn(group, code) && group[code]) || group.ERROR_UNKNOWN;

export class ApiMessages {
  static getApiError(error: string | ApiError): ApiMessage {
    // A string is itself the code; otherwise the code is the one that `ApiService` wrote into the
    // error body.
    return entry(API_MESSAGES.api, typeof error === 'string' ? error : error.error?.errorCode);
  }

  static getAppError(code?: string): ApiMessage {
    return entry(API_MESSAGES.app, code);
  }
}
