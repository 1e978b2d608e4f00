/*
 * Checks that `silenceInterceptor` gives up a GET after a long silence, but neither a GET whose
 * answer is still arriving nor a POST. The tests move a fake clock and play the back end through
 * the testing controller.
 */
import { HttpClient, HttpEventType, provideHttpClient, withInterceptors } from '@angular/common/http';
import { HttpTestingController, provideHttpClientTesting } from '@angular/common/http/testing';
import { TestBed } from '@angular/core/testing';
import { silenceInterceptor } from '@app/core/http/silence.interceptor';

/**
 * In ms: well above the interceptor's `SILENCE` of 20,000. A fifth of it, 10,000, stays below that
 * limit.
 */
const MUITO = 50_000;

describe('an answer that doesn’t come', () => {
  beforeEach(() => {
    vi.useFakeTimers();
    TestBed.configureTestingModule({
      providers: [provideHttpClient(withInterceptors([silenceInterceptor])), provideHttpClientTesting()],
    });
  });
  afterEach(() => vi.useRealTimers());

  const pedir = (metodo: string) => {
    const ouvinte = { next: vi.fn(), error: vi.fn() };
    TestBed.inject(HttpClient).request(metodo, '/loja').subscribe(ouvinte);
    return { ...ouvinte, pedido: TestBed.inject(HttpTestingController).expectOne('/loja') };
  };

  it('is a failed reading, and the request is given up', () => {
    const { error, pedido } = pedir('GET');
    vi.advanceTimersByTime(MUITO);
    expect(error).toHaveBeenCalledExactlyOnceWith(expect.objectContaining({ status: 0 }));
    // When the time limit strikes, `timeout` unsubscribes from the request, and that cancels it.
    expect(pedido.cancelled).toBe(true);
  });

  it('is waited for as long as parts of it come', () => {
    const { next, pedido } = pedir('GET');
    // The eight pauses add up to 80 s, but each event restarts the limit.
    for (let loaded = 1; loaded < 9; loaded += 1) {
      vi.advanceTimersByTime(MUITO / 5);
      pedido.event({ type: HttpEventType.DownloadProgress, loaded });
    }
    pedido.flush('tudo');
    expect(next).toHaveBeenCalledExactlyOnceWith('tudo');
  });

  // The interceptor passes a POST on without a time limit, so the answer still arrives after 50 s.
  it('is waited for where something was to be changed', () => {
    const { next, pedido } = pedir('POST');
    vi.advanceTimersByTime(MUITO);
    pedido.flush('feito');
    expect(next).toHaveBeenCalledExactlyOnceWith('feito');
  });
});
