import { HttpClient } from '@angular/common/http';
import { inject, Injectable } from '@angular/core';
import { catchError, map, type Observable, throwError } from 'rxjs';
import { comOpcoes, MAY_REFUSE_WITH_200, type OpcoesDoPedido } from '@app/core/api/contexto-do-pedido';
import { apiAddress, storeHeaders } from '@app/core/api/store-api';
import { ENVIRONMENT } from '@app/core/environment/environment';
import { EnvironmentService } from '@app/core/environment/environment.service';
import { type ApiError, type ApiResponse } from '@app/core/models/api';

/** Finds the error code of a failed request. `api-messages.ts` has the message for each error code. */
export interface ErrorCodeMapper {
  getErrorCode(error: ApiError, operacao: string): string | undefined;
}

export type Headers = Record<string, string>;

/** For this operation only, a reply with `success: false` isn't treated as a failure: the caller handles that reply. */
const ANSWERED_BY_SUCCESS = 'getFilialPorLumetraFilialId';

/** Sends requests to the store API. Each `path` begins with "/" and includes the query. */
@Injectable({ providedIn: 'root' })
export class ApiService {
  private readonly http = inject(HttpClient);
  private readonly environment = inject(ENVIRONMENT);
  private readonly environmentService = inject(EnvironmentService);
  private messages?: ErrorCodeMapper;

  get defaultHeaders(): Headers {
    return storeHeaders(this.environmentService.getDomain(), this.environmentService.getOrgId());
  }

  get<Reply>(operacao: string, path: string, options?: OpcoesDoPedido): Observable<Reply> {
    return this.request<Reply>('GET', operacao, path, undefined, options);
  }

  /** Sends a GET request for a list. If `data` of the reply is null, replaces null by an empty list. */
  getLista<Item>(operacao: string, path: string, options?: OpcoesDoPedido): Observable<ApiResponse<Item[]>> {
    return this.get<ApiResponse<Item[] | null>>(operacao, path, options).pipe(
      map(({ data, ...reply }) => ({ ...reply, data: data === null ? [] : data })),
    );
  }

  post<Reply>(operacao: string, path: string, body?: unknown, options?: OpcoesDoPedido): Observable<Reply> {
    return this.request<Reply>('POST', operacao, path, body, options);
  }

  /** Writes the "/" before the id even if the id is empty, because the server expects the "/". */
  put<Reply>(operacao: string, path: string, id: string, body: unknown, options?: OpcoesDoPedido): Observable<Reply> {
    return this.request<Reply>('PUT', operacao, `${path}/${id}`, body, options);
  }

  delete<Reply>(operacao: string, path: string, options?: OpcoesDoPedido): Observable<Reply> {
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
    options: OpcoesDoPedido = {},
  ): Observable<Reply> {
    return this.http
      .request<Reply>(method, this.getBaseUrl() + path, {
        body,
        headers: this.defaultHeaders,
        context: comOpcoes(options).set(MAY_REFUSE_WITH_200, operacao !== ANSWERED_BY_SUCCESS),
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
