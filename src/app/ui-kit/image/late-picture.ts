import { combineLatest, concatMap, filter, first, from, type Observable, switchMap, take, timer } from 'rxjs';
import { deVolta$ } from '@app/core/device/de-volta';

/**
 * Before each try, in ms. The browser doesn't tell whether the network or the picture was missing: one that the store
 * lacks isn't asked for more often, nor while the page starts.
 */
const PAUSES = [5_000, 20_000, 60_000, 180_000];

const loads = (address: string): Promise<boolean> =>
  new Promise((resolve) => {
    const picture = new Image();
    picture.onload = () => resolve(true);
    picture.onerror = () => resolve(false);
    picture.src = address;
  });

/** Looks out of sight for a picture that has failed, and tells once it is there. */
export const latePicture = (address: string): Observable<boolean> =>
  from(PAUSES).pipe(
    concatMap((pause) =>
      combineLatest([timer(pause), deVolta$]).pipe(
        first(() => navigator.onLine),
        switchMap(() => loads(address)),
      ),
    ),
    filter(Boolean),
    take(1),
  );
