import { Injectable } from '@angular/core';
import { filter, fromEvent, map } from 'rxjs';
import { StoredText } from '@app/core/http/stored-text';

const KEY = 'sessao-id';

/** The id that binds an anonymous customer's cart. */
@Injectable({ providedIn: 'root' })
export class SessaoService {
  private readonly sessaoId = new StoredText(KEY);

  /** Two tabs may have begun one at the same moment: the last one holds for both. */
  readonly begunElsewhere$ = fromEvent<StorageEvent>(window, 'storage').pipe(
    filter(({ key, newValue }) => key === KEY && Boolean(newValue) && this.sessaoId.refresh()),
    map(() => this.getSessaoId()),
  );

  /** The empty text when there is none. */
  getSessaoId(): string {
    return this.sessaoId.get();
  }

  setSessaoId(id: string): void {
    this.sessaoId.set(id);
  }

  /** With another tab's answer to what becomes of the visitor's cart. */
  endedElsewhere(): boolean {
    return this.sessaoId.refresh() && !this.sessaoId.get();
  }

  clearSessaoId(): void {
    this.sessaoId.clear();
  }
}
