import { HttpClient } from '@angular/common/http';
import { inject, Injectable } from '@angular/core';
import { App } from '@capacitor/app';
import { type Observable } from 'rxjs';
import { ApiService, type Headers } from '@app/core/api/api.service';
import { comOpcoes, type OpcoesDoPedido } from '@app/core/api/contexto-do-pedido';
import { ENVIRONMENT } from '@app/core/environment/environment';
import { IsApp } from '@app/core/environment/tokens';

interface Options extends OpcoesDoPedido {
  /** Sent as a header, to web services whose URL doesn't name the `filial`. */
  filialId?: number;
}

/** Sends requests to the platform's web services. Each `path` begins with "/" and includes the query. */
@Injectable({ providedIn: 'root' })
export class WsService {
  private readonly http = inject(HttpClient);
  private readonly environment = inject(ENVIRONMENT);
  private readonly api = inject(ApiService);
  private appVersion?: string;

  constructor() {
    if (inject(IsApp)) void this.getAppVersion().then((version) => (this.appVersion = version));
  }

  get defaultHeaders(): Headers {
    return { ...this.api.defaultHeaders, ...(this.appVersion && { 'App-Version': this.appVersion }) };
  }

  get<Reply>(path: string, options?: Options): Observable<Reply> {
    return this.request<Reply>('GET', path, undefined, options);
  }

  post<Reply>(path: string, body: unknown, options?: Options): Observable<Reply> {
    return this.request<Reply>('POST', path, body, options);
  }

  delete<Reply>(path: string): Observable<Reply> {
    return this.request<Reply>('DELETE', path);
  }

  getWsUrl(): string {
    return this.environment.wsUrl || `${this.environment.apiServicesUrl}/ws`;
  }

  /**
   * Returns the version of the phone app. It is sent with each request, because the web services refuse old versions.
   * If the version can't be read, returns a high number, which the web services accept.
   */
  async getAppVersion(): Promise<string> {
    try {
      return (await App.getInfo()).version;
    } catch {
      return '9.9.9';
    }
  }

  private request<Reply>(
    method: string,
    path: string,
    body?: unknown,
    { filialId, ...options }: Options = {},
  ): Observable<Reply> {
    return this.http.request<Reply>(method, this.getWsUrl() + path, {
      body,
      headers: { ...this.defaultHeaders, ...(filialId !== undefined && { FilialID: String(filialId) }) },
      context: comOpcoes(options),
    });
  }
}
