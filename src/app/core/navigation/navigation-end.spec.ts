/*
 * Sends a real router through overlapping, repeated and refused navigations, and records its URL
 * at each emission of the stream.
 */
import { TestBed } from '@angular/core/testing';
import { provideRouter, Router } from '@angular/router';
import { injectNavigationEnd } from '@app/core/navigation/navigation-end';

it('emits once when navigating has ended, also after replaced, skipped and refused navigations', async () => {
  TestBed.configureTestingModule({
    providers: [
      provideRouter([
        { path: 'fechada', canActivate: [() => false], children: [] },
        { path: '**', children: [] },
      ]),
    ],
  });
  const router = TestBed.inject(Router);
  const onde: string[] = [];
  TestBed.runInInjectionContext(injectNavigationEnd).subscribe(() => onde.push(router.url));
  const ir = async (...urls: string[]) => {
    await Promise.all(urls.map((url) => router.navigateByUrl(url)));
    // The stream emits in a microtask of `asapScheduler`, which may still be pending when the
    // navigation promises have resolved.
    await Promise.resolve();
  };
  await ir('/loja', '/carrinho', '/menu');
  expect(onde).toEqual(['/menu']);
  await ir('/menu');
  // The guard refuses, so the URL stays "/menu".
  await ir('/fechada');
  expect(onde).toEqual(['/menu', '/menu', '/menu']);
});
