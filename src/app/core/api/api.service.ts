import { HttpClient, HttpContext } from '@angular/common/http';
import { inject, Injectable } from '@angular/core';
import { catchError, map, type Observable, throwError } from 'rxjs';
import {
  COMO_VISITANTE,
  MAY_REFUSE_WITH_200,
  SEM_AVISO,
  SEM_DEMORA,
  SO_LEITURA,
} from '@app/core/api/contexto-do-pedido';
import { apiAddress, storeHeaders } from '@app/core/api/store-api';
import { ENVIRONMENT } from '@app/core/environment/environment';
import { EnvironmentService } from '@app/core/environment/environment.service';
import { type ApiError, type ApiResponse } from '@app/core/models/api';

/** Finds the code of a failed operation in the catalogue of messages (`api-messages.ts`). */
export interface ErrorCodeMapper {
  getErrorCode(error: ApiError, operacao: string): string | undefined;
}

export type Headers = Record<string, string>;

interface Options {
  headers?: Headers;
  /** No message about a failure, unless the caller shows one. */
  calada?: boolean;
  /** For a change that others wait behind, and that does no harm twice: given up after 20 s instead of 60. */
  semDemora?: boolean;
  /** A POST that changes nothing: it is repeated and given up like a GET. */
  soLeitura?: boolean;
  /** Sends no customer token: the answer is the anonymous session's, even after a login. */
  comoVisitante?: boolean;
}

/** The operation whose caller handles `success: false` itself. */
const ANSWERED_BY_SUCCESS = 'getFilialPorLumetraFilialId';

/** The store API: its addresses, headers and error codes. Paths begin with "/" and carry their query. */
@Injectable({ providedIn: 'root' })
export class ApiService {
  private readonly http = inject(HttpClient);
  private readonly environment = inject(ENVIRONMENT);
  private readonly environmentService = inject(EnvironmentService);
  private messages?: ErrorCodeMapper;

  get defaultHeaders(): Headers {
    return storeHeaders(this.environmentService.getDomain(), this.environmentService.getOrgId());
  }

  get<Reply>(operacao: string, path: string, options?: Options): Observable<Reply> {
    return this.request<Reply>('GET', operacao, path, undefined, options);
  }

  /** For answers that are a list: turns null into an empty one. */
  getLista<Item>(operacao: string, path: string, options?: Options): Observable<ApiResponse<Item[]>> {
    return this.get<ApiResponse<Item[] | null>>(operacao, path, options).pipe(
      map(({ data, ...reply }) => ({ ...reply, data: data === null ? [] : data })),
    );
  }

  post<Reply>(operacao: string, path: string, body?: unknown, options?: Options): Observable<Reply> {
    return this.request<Reply>('POST', operacao, path, body, options);
  }

  /** The server expects the "/" before the id also when the id is empty. */
  put<Reply>(operacao: string, path: string, id: string, body: unknown, options?: Options): Observable<Reply> {
    return this.request<Reply>('PUT', operacao, `${path}/${id}`, body, options);
  }

  delete<Reply>(operacao: string, path: string, options?: Options): Observable<Reply> {
    return this.request<Reply>('DELETE', operacao, path, undefined, options);
  }

  filialAndCdUrl(filialId: number, cdId: number): string {
    return `/filial/${filialId}/centro_distribuicao/${cdId}/loja`;
  }

  getApiUrl(): string {
    return apiAddress(this.environment);
  }

  getOrgUrl(): string {
    return `/org/${this.environmentService.getOrgId()}`;
  }

  getBaseUrl(): string {
    return this.getApiUrl() + this.getOrgUrl();
  }

  setMessages(messages: ErrorCodeMapper): void {
    this.messages = messages;
  }

  getMessages(): ErrorCodeMapper | undefined {
    return this.messages;
  }

  private request<Reply>(
    method: string,
    operacao: string,
    path: string,
    body: unknown,
    { headers, calada = false, soLeitura = false, semDemora = false, comoVisitante = false }: Options = {},
  ): Observable<Reply> {
    return this.http
      .request<Reply>(method, this.getBaseUrl() + path, {
        body,
        headers: { ...this.defaultHeaders, ...headers },
        context: new HttpContext()
          .set(MAY_REFUSE_WITH_200, operacao !== ANSWERED_BY_SUCCESS)
          .set(COMO_VISITANTE, comoVisitante)
          .set(SEM_AVISO, calada)
          .set(SEM_DEMORA, semDemora)
          .set(SO_LEITURA, soLeitura),
      })
      .pipe(
        catchError((error: ApiError) => {
          if (error.error && typeof error.error === 'object') {
            error.error.errorCode = this.messages?.getErrorCode(error, operacao);
          }
          return throwError(() => error);
        }),
      );
  }
}
