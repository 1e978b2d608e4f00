import { inject, Injectable } from '@angular/core';
import { map, type Observable } from 'rxjs';
import { pathValue } from '@app/core/api/path-value';
import { type WsResponse } from '@app/core/models/api';
import { type ClienteChaveAcesso, type RedefinirSenhaRequest } from '@app/core/models/cliente';
import { failOnError } from '@app/core/ws/refusal';
import { WsService } from '@app/core/ws/ws.service';

/** Sets a new password with the key of a recovery link. If the key is refused, the reply has no `cliente`. */
@Injectable({ providedIn: 'root' })
export class RedefinirSenhaWsService {
  private readonly ws = inject(WsService);

  verificaChaveAcesso(chave: string): Observable<WsResponse & { cliente?: ClienteChaveAcesso }> {
    return this.ws.get(this.path(chave));
  }

  /** The reply has a `captchaToken` for the login that follows. */
  redefinirSenha(
    body: RedefinirSenhaRequest,
    chave: string,
  ): Observable<WsResponse & { cliente?: { captchaToken: string } }> {
    return this.ws
      .post<WsResponse & { cliente?: { captchaToken: string } }>(this.path(chave), body)
      .pipe(map(failOnError));
  }

  private path(chave: string): string {
    return `/loja/clientes/redefinir-senha/${pathValue(chave)}`;
  }
}
