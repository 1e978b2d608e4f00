import {
  HttpBackend,
  HttpErrorResponse,
  type HttpEvent,
  HttpHeaders,
  type HttpRequest,
  HttpResponse,
} from '@angular/common/http';
import { type EnvironmentProviders, inject, Injectable, NgZone, type Provider } from '@angular/core';
import { provideRouter, Router } from '@angular/router';
import { Platform } from '@ionic/angular';
import { from, type Observable } from 'rxjs';
import { ENVIRONMENT, type Environment } from '@app/core/environment/environment';
import { BiometricsService } from '@app/core/native/biometrics.service';
import { AppRouter } from '@app/shell/app/app-router';
import { provideAppState } from '@app/state/provide-app-state';
import { tokenDoCliente } from '../../../demo-store/chaves.ts';
import { agenda } from '../../../demo-store/compras/locais.ts';
import { criarLoja, type LojaDemo } from '../../../demo-store/loja.ts';
import environment from '../../../environments/demo.json';

export { agenda, criarLoja, type LojaDemo, tokenDoCliente };

class LojaDemoBackend implements HttpBackend {
  constructor(private readonly loja: LojaDemo) {}

  handle(request: HttpRequest<unknown>): Observable<HttpEvent<unknown>> {
    return from(this.answer(request));
  }

  private async answer(request: HttpRequest<unknown>): Promise<HttpResponse<unknown>> {
    const { host, pathname, search } = new URL(request.urlWithParams);
    const headers = Object.fromEntries(request.headers.keys().map((name) => [name, request.headers.get(name) ?? '']));
    const body = request.serializeBody();
    const contentType = request.detectContentTypeHeader();
    const reply = await this.loja.http
      .inject({
        method: request.method as 'GET',
        url: pathname + search,
        headers: { ...(contentType && { 'content-type': contentType }), ...headers, host },
        ...(body !== null && { payload: body as string }),
      })
      .catch((error: unknown) => {
        throw new HttpErrorResponse({ error, status: 0, url: request.urlWithParams });
      });
    const answer = {
      status: reply.statusCode,
      url: request.urlWithParams,
      headers: new HttpHeaders({ 'content-type': String(reply.headers['content-type'] ?? '') }),
    };
    const text = reply.body;
    const content: unknown = text && /json/.test(answer.headers.get('content-type') ?? '') ? JSON.parse(text) : text;
    if (reply.statusCode >= 400) throw new HttpErrorResponse({ ...answer, error: content });
    return new HttpResponse({ ...answer, body: content || null });
  }
}

/** A phone that recognises no fingers or faces. On others, a question about them lies over the page after a login. */
@Injectable()
class SemBiometria extends BiometricsService {
  override isAvailable = () => Promise.resolve(false);
  override isAvailableButNotSet = () => Promise.resolve(false);
}

/**
 * A value for the demo store's switch `falhar`: a request that only reads data fails, and so do its three repetitions.
 */
export const todasAsTentativas = (status: number): number[] => [status, status, status, status];

/** Provides the app's state, and a demo store in memory that answers the app's requests. */
export const provideDemoStore = (
  loja: LojaDemo = criarLoja(),
  changes: Partial<Environment> = {},
): (Provider | EnvironmentProviders)[] => [
  provideAppState(),
  { provide: HttpBackend, useValue: new LojaDemoBackend(loja) },
  { provide: ENVIRONMENT, useValue: { ...environment, ...changes } },
  { provide: BiometricsService, useClass: SemBiometria },
  provideRouter([{ path: '**', children: [] }]),
  { provide: Router, useClass: AppRouter },
  // Ionic's `Platform` never removes its listeners: on the real document they would keep each finished app in memory.
  { provide: Platform, useFactory: () => new Platform(new EventTarget() as Document, inject(NgZone)) },
];
