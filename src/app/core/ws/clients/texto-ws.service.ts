import { inject, Injectable } from '@angular/core';
import { map, type Observable } from 'rxjs';
import { pathValue } from '@app/core/api/path-value';
import { WsService } from '@app/core/ws/ws.service';

export interface Texto {
  /** The text as HTML. */
  texto: string;
}

/** Reads texts that all stores of the platform share, such as the terms of exchanges. */
@Injectable({ providedIn: 'root' })
export class TextoWsService {
  private readonly ws = inject(WsService);

  getTextoPorSlug(slug: string): Observable<Texto> {
    return this.ws.get<{ texto: Texto }>(`/loja/textos/slug/${pathValue(slug)}`).pipe(map(({ texto }) => texto));
  }
}
