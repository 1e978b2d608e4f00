/*
 * Reads a list by its slug, and the participants of a list by its id, and unwraps both replies so
 * that callers get the bare data. Both requests send the `filial` as a header.
 */
import { inject, Injectable } from '@angular/core';
import { map, type Observable } from 'rxjs';
import { pathValue } from '@app/core/api/path-value';
import { refuseWithout } from '@app/core/api/refuse-without';
import { type Lista, type ParticipanteLista } from '@app/core/models/lista';
import { WsService } from '@app/core/ws/ws.service';

@Injectable({ providedIn: 'root' })
export class ListaWsService {
  private readonly ws = inject(WsService);

  /** Emits undefined if no list has this slug. */
  getListaPerSlug(filialId: number, slug: string): Observable<Lista | undefined> {
    return this.ws
      .get<{ minhaLista?: Lista }>(`/loja/minha-listas/view/${pathValue(slug)}`, { filialId })
      .pipe(map(({ minhaLista }) => minhaLista));
  }

  getParticipantesMinhaLista(filialId: number, listaId: number): Observable<ParticipanteLista[]> {
    // `refuseWithout` looks for `users` in the whole reply, so it must stand before the `map` that
    // reduces the reply to that field.
    return this.ws
      .get<{ users: ParticipanteLista[] }>(`/loja/minha-lista-clientes/users/${listaId}`, { filialId })
      .pipe(
        refuseWithout(({ users }) => users),
        map(({ users }) => users),
      );
  }
}
