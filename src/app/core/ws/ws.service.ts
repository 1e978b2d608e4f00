import { HttpClient, HttpContext } from '@angular/common/http';
import { inject, Injectable } from '@angular/core';
import { App } from '@capacitor/app';
import { type Observable } from 'rxjs';
import { ApiService, type Headers } from '@app/core/api/api.service';
import { ENVIRONMENT } from '@app/core/environment/environment';
import { IsApp } from '@app/core/environment/tokens';

/** Returns the header that names the `filial`, for web services whose URL doesn't name it. */
export const filialHeader = (filialId: number): Headers => ({ FilialID: String(filialId) });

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

  get<Reply>(path: string, headers?: Headers, context?: HttpContext): Observable<Reply> {
    return this.request<Reply>('GET', path, undefined, headers, context);
  }

  post<Reply>(path: string, body: unknown, headers?: Headers, context?: HttpContext): Observable<Reply> {
    return this.request<Reply>('POST', path, body, headers, context);
  }

  delete<Reply>(path: string, headers?: Headers): Observable<Reply> {
    return this.request<Reply>('DELETE', path, undefined, headers);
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
    body: unknown,
    headers: Headers | undefined,
    context = new HttpContext(),
  ): Observable<Reply> {
    return this.http.request<Reply>(method, this.getWsUrl() + path, {
      body,
      headers: { ...this.defaultHeaders, ...headers },
      context,
    });
  }
}
