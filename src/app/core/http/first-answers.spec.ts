/*
 * Checks when `firstAnswersInterceptor` replies from `globalThis.firstAnswers` and when it lets a
 * request go on to the mocked back end. Each case stores one entry, asks for its URL twice as Ana,
 * and compares the sources of the two replies: `early` comes from the map, `late` from the testing
 * controller.
 */
import { HttpClient, provideHttpClient, withInterceptors } from '@angular/common/http';
import { HttpTestingController, provideHttpClientTesting } from '@angular/common/http/testing';
import { TestBed } from '@angular/core/testing';
import { firstValueFrom } from 'rxjs';
import { type FirstAnswer, firstAnswersInterceptor } from '@app/core/http/first-answers.interceptor';

describe('an answer that was asked for before the app was there', () => {
  afterEach(() => (globalThis.firstAnswers = undefined));

  const early = (changes: Partial<FirstAnswer> = {}): FirstAnswer => ({
    answer: Promise.resolve({ data: 'early' }),
    askedAt: Date.now(),
    ...changes,
  });

  it.each([
    { name: 'serves once', first: () => early(), expected: ['early', 'late'] },
    {
      name: 'is asked for anew when it failed',
      // `first` is a function so that this promise is rejected only while its own test runs.
      // Rejected while the table is built, it would count as an unhandled rejection.
      first: () => early({ answer: Promise.reject(new Error()) }),
      expected: ['late', 'late'],
    },
    { name: 'serves its owner', first: () => early({ authorization: 'Bearer Ana' }), expected: ['early', 'late'] },
    { name: 'serves nobody else', first: () => early({ authorization: 'Bearer Rui' }), expected: ['late', 'late'] },
    {
      name: 'shows no old prices',
      first: () => early({ askedAt: Date.now() - 10 * 60_000 }),
      expected: ['late', 'late'],
    },
  ])('$name', async ({ first, expected }) => {
    const address = 'https://api.example/vitrines?de=hoje';
    globalThis.firstAnswers = new Map([[address, first()]]);
    TestBed.configureTestingModule({
      providers: [provideHttpClient(withInterceptors([firstAnswersInterceptor])), provideHttpClientTesting()],
    });
    const requests = TestBed.inject(HttpTestingController);
    const headers = { Authorization: 'Bearer Ana' };
    const got: unknown[] = [];
    for (const _ of expected) {
      const reply = firstValueFrom(TestBed.inject(HttpClient).get<{ data: string }>(address, { headers }));
      // Lets the stored promise settle. After a rejection, `catchError` sends the real request
      // only now, and `match` would miss it without this pause.
      await new Promise((done) => setTimeout(done));
      // `match` accepts an empty result, which is normal when the map has served the reply;
      // `expectOne` would throw.
      for (const request of requests.match(address)) request.flush({ data: 'late' });
      got.push((await reply).data);
    }
    expect(got).toEqual(expected);
  });
});
