import { type Signal } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { combineLatest, map, type Observable } from 'rxjs';
import { type BaseProdutosStore } from '@app/state/catalogue-customer/produtos/base-produtos.store';

/** Returns the list as a signal: null until the list has loaded, so that the page can show a placeholder. */
export const seLido = <Item>(loaded$: Observable<boolean>, lista$: Observable<Item[]>): Signal<Item[] | null> =>
  toSignal(combineLatest([loaded$, lista$]).pipe(map(([loaded, lista]) => (loaded || lista.length ? lista : null))), {
    initialValue: null,
  });

export const produtosSeLidos = ({ loaded$, produtos$ }: BaseProdutosStore) => seLido(loaded$, produtos$);
