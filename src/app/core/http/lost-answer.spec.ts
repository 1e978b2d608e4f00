/*
 * Checks when a request without a usable answer counts as lost, and with which status it then
 * fails. Most cases send a request with `pedir`, move the fake clock, and either stay silent or
 * answer through the testing controller. The chain holds `writesGoOn` and `lostAnswerInterceptor`,
 * because readings and changes follow different time limits.
 */
import {
  HttpClient,
  HttpContext,
  HttpErrorResponse,
  HttpEventType,
  HttpRequest,
  provideHttpClient,
  withInterceptors,
} from '@angular/common/http';
import { HttpTestingController, provideHttpClientTesting } from '@angular/common/http/testing';
import { TestBed } from '@angular/core/testing';
import { firstValueFrom, throwError } from 'rxjs';
import { CarrinhoService } from '@app/core/api/clients/carrinho.service';
import { DE_NOVO } from '@app/core/api/contexto-do-pedido';
import { lostAnswerInterceptor } from '@app/core/http/lost-answer.interceptor';
import { writesGoOn } from '@app/core/http/writes-go-on.interceptor';
import { provideBackEnds } from '@app/testing/back-ends';

/**
 * In ms: between `SILENCE` (15,000) and `LONGER_SILENCE` (25,000), so the same wait ends a first
 * reading but not a repeated one.
 */
const MUITO = 18_000;

describe('a lost answer', () => {
  beforeEach(() => {
    // Must run before a request is sent, because both the time limit and `sentAt` have to use the
    // fake clock.
    vi.useFakeTimers();
    TestBed.configureTestingModule({
      providers: [
        provideBackEnds(),
        provideHttpClient(withInterceptors([writesGoOn, lostAnswerInterceptor])),
        provideHttpClientTesting(),
      ],
    });
  });
  afterEach(() => vi.useRealTimers());

  const pedir = (metodo: string, url = '/loja', context = new HttpContext()) => {
    const ouvinte = { next: vi.fn(), error: vi.fn() };
    TestBed.inject(HttpClient).request(metodo, url, { context }).subscribe(ouvinte);
    return { ...ouvinte, pedido: TestBed.inject(HttpTestingController).expectOne(url) };
  };

  it('makes a reading fail and cancels it; when sent again, the reading may take longer', () => {
    const primeira = pedir('GET');
    vi.advanceTimersByTime(MUITO);
    expect(primeira.error).toHaveBeenCalledExactlyOnceWith(expect.objectContaining({ status: 0 }));
    expect(primeira.pedido.cancelled).toBe(true);
    // `httpErrorInterceptor` isn't in this chain, so the test sets the mark of a repeated request
    // itself.
    const segunda = pedir('GET', '/loja', new HttpContext().set(DE_NOVO, true));
    vi.advanceTimersByTime(MUITO);
    segunda.pedido.flush('enfim');
    expect(segunda.next).toHaveBeenCalledExactlyOnceWith('enfim');
  });

  it('makes a change fail only much later, without cancelling its request', () => {
    const { error, pedido } = pedir('POST');
    vi.advanceTimersByTime(MUITO);
    expect(error).not.toHaveBeenCalled();
    // Now 72 s have passed in all, more than the 60 s of `SILENCE_OF_A_WRITE`.
    vi.advanceTimersByTime(3 * MUITO);
    expect(error).toHaveBeenCalledExactlyOnceWith(expect.objectContaining({ status: 0 }));
    expect(pedido.cancelled).toBe(false);
  });

  it('makes the removal of a product fail after 20 s, because the next changes of the cart wait for it', () => {
    const error = vi.fn();
    TestBed.inject(CarrinhoService).removeItemCarrinho(1, 1, 6001).subscribe({ error });
    // The usual 60 s for a change would leave the removal still open at this point.
    vi.advanceTimersByTime(20_000);
    expect(error).toHaveBeenCalledOnce();
  });

  it.each(['GET', 'POST'])("is also a proxy's page instead of the store's answer to a %s", async (metodo) => {
    const paginaDeOutro = new HttpErrorResponse({ status: 200, error: { text: '<html>' } });
    // Calls the interceptor directly, with a `next` that fails the way `HttpClient` does when it
    // can't parse a body.
    const resposta$ = lostAnswerInterceptor(new HttpRequest(metodo, '/loja', null), () =>
      throwError(() => paginaDeOutro),
    );
    await expect(firstValueFrom(resposta$)).rejects.toMatchObject({ status: 0 });
  });

  // The limit is 5000 ms, and the status must be above 500. So 503 stays 503 after 1000 ms but
  // becomes 504 after 8000 ms, while 500 never changes. The requests are POSTs, because a reading
  // would have been given up before 25,000 ms.
  it.each([
    [503, 1000, 503],
    [503, 8000, 504],
    [502, 25_000, 504],
    [500, 8000, 500],
  ])("is what a gateway's status %s means after %s ms: %s", (status, depois, esperado) => {
    const { error, pedido } = pedir('POST');
    vi.advanceTimersByTime(depois);
    pedido.flush('<html>', { status, statusText: 'No answer' });
    expect(error).toHaveBeenCalledExactlyOnceWith(expect.objectContaining({ status: esperado }));
  });

  it('is not assumed as long as parts of the answer arrive', () => {
    const { next, pedido } = pedir('GET', '/produtos');
    // Eight steps of 9 s make 72 s, far beyond the limit for a reading, but no single pause
    // reaches 15 s.
    for (let loaded = 1; loaded < 9; loaded += 1) {
      vi.advanceTimersByTime(MUITO / 2);
      pedido.event({ type: HttpEventType.DownloadProgress, loaded });
    }
    pedido.flush('tudo');
    expect(next).toHaveBeenCalledExactlyOnceWith('tudo');
  });
});
