import { type MonoTypeOperatorFunction, of, retry, throwError } from 'rxjs';
import { isIncerta } from '@app/core/api/resposta-incerta';
import { type ApiError } from '@app/core/models/api';

/** Without a sure answer the same is asked for once more, and no more than that. Only for what may be asked twice. */
export const maisUmaVez = <Value>(): MonoTypeOperatorFunction<Value> =>
  retry({ count: 1, delay: (error: ApiError) => (isIncerta(error) ? of(null) : throwError(() => error)) });
