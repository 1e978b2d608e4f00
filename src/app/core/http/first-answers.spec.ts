import { HttpClient, provideHttpClient, withInterceptors } from '@angular/common/http';
import { HttpTestingController, provideHttpClientTesting } from '@angular/common/http/testing';
import { TestBed } from '@angular/core/testing';
import { firstValueFrom } from 'rxjs';
import { firstAnswersInterceptor } from '@app/core/http/first-answers.interceptor';

describe('an answer that was asked for before the app was there', () => {
  afterEach(() => (globalThis.firstAnswers = undefined));

  it.each([
    { name: 'serves once', answer: () => Promise.resolve({ data: 'early' }), expected: ['early', 'late'] },
    { name: 'is asked for anew when it failed', answer: () => Promise.reject(new Error()), expected: ['late', 'late'] },
  ])('$name', async ({ answer, expected }) => {
    const address = 'https://api.example/aplicativos/7';
    globalThis.firstAnswers = new Map([[address, answer()]]);
    TestBed.configureTestingModule({
      providers: [provideHttpClient(withInterceptors([firstAnswersInterceptor])), provideHttpClientTesting()],
    });
    const requests = TestBed.inject(HttpTestingController);
    const got: unknown[] = [];
    for (const _ of expected) {
      const reply = firstValueFrom(TestBed.inject(HttpClient).get<{ data: string }>(address));
      await new Promise((done) => setTimeout(done));
      for (const request of requests.match(address)) request.flush({ data: 'late' });
      got.push((await reply).data);
    }
    expect(got).toEqual(expected);
  });
});
