/*
 * Checks the store-API clients against a simulated HTTP back end: which address and body a call
 * sends, and what the caller receives. A test calls `setup` first, then obtains a client with
 * `get`, subscribes, and picks up the pending request with `expectOne`. Without a subscription
 * nothing is sent, since the clients return cold Observables. Where the answer matters, the test
 * flushes a reply and compares what was emitted.
 */
import { HttpTestingController } from '@angular/common/http/testing';
import { TestBed } from '@angular/core/testing';
import { type Observable } from 'rxjs';
import { BannerApiService } from '@app/core/api/clients/banner-api.service';
import { BuscaApiService } from '@app/core/api/clients/busca-api.service';
import { CarrinhoService } from '@app/core/api/clients/carrinho.service';
import { CentroDistribuicaoService } from '@app/core/api/clients/centro-distribuicao.service';
import { CompraApiService } from '@app/core/api/clients/compra-api.service';
import { FiltroApiService } from '@app/core/api/clients/filtro-api.service';
import { ProdutoApiService } from '@app/core/api/clients/produto-api.service';
import { VitrineApiService } from '@app/core/api/clients/vitrine-api.service';
import { apiUrl, provideBackEnds } from '@app/testing/back-ends';

describe('store-API clients', () => {
  // Must run before the first `get`: `TestBed` can't be configured any more once something has
  // been injected from it.
  const setup = (isApp = true) => {
    TestBed.configureTestingModule({ providers: [provideBackEnds({ isApp })] });
    return TestBed.inject(HttpTestingController);
  };
  // Accepts a class whatever its constructor takes. The casts only satisfy the compiler and
  // restore the client's type.
  const get = <Client>(client: abstract new (...args: never[]) => Client) => TestBed.inject(client as never) as Client;
  // Filial 1 and centre 2 differ, so an address with the two ids swapped doesn't match.
  const FC = '/filial/1/centro_distribuicao/2/loja';

  // The rows hold functions, not Observables, because the clients can be injected only after
  // `setup` has run inside the test. In the first row the outer blanks are trimmed, two blanks
  // become "++", "/" becomes "+", and "#" and "é" are percent-encoded. The term ".." gets a "%20",
  // since a URL parser would take a bare ".." as a step up and drop "termo" from the path.
  it.each<[string, () => Observable<unknown>, string]>([
    [
      'a search term',
      () => get(BuscaApiService).searchProdutosByTermo(1, 2, ' a  b/c#é ', 'page=1', ''),
      `${FC}/buscas/produtos/termo/a++b+c%23%C3%A9?page=1&`,
    ],
    [
      'a term of dots',
      () => get(BuscaApiService).quickSearchProdutosByTermo(1, 2, '..'),
      `${FC}/buscas/produtos/termo/..%20/rapida`,
    ],
    [
      'offers without a filter',
      () => get(ProdutoApiService).getTodasOfertas(1, 2, '', 1),
      `${FC}/produtos/em-oferta?page=1`,
    ],
    [
      'offers with one',
      () => get(ProdutoApiService).getTodasOfertas(1, 2, 'tipo=5', 2),
      `${FC}/produtos/em-oferta?page=2&tipo=5`,
    ],
    [
      'a tag with a blank',
      () => get(ProdutoApiService).getOfertasByTag(1, 2, 'leve 3/2', 1),
      `${FC}/ofertas/tag/leve%203%2F2/produtos?page=1`,
    ],
    ['search filters', () => get(FiltroApiService).getFiltrosBusca(1, 2, 9), `${FC}/buscas/filtro/9`],
    [
      'pick-up places near a CEP',
      () => get(CentroDistribuicaoService).getCdsRetirada(1, '01001000'),
      '/filial/1/loja/centros_distribuicoes/retiradas?cep=01001000',
    ],
    [
      'pick-up places',
      () => get(CentroDistribuicaoService).getCdsRetirada(1),
      '/filial/1/loja/centros_distribuicoes/retiradas',
    ],
    ['the fee of nothing', () => get(CompraApiService).getTaxaServico(0, 1, 2), `${FC}/taxa_servico/`],
    [
      'the fee of a purchase',
      () => get(CompraApiService).getTaxaServico(57.9, 1, 2),
      `${FC}/taxa_servico/?valorCompra=57.9`,
    ],
    ['open purchases', () => get(CompraApiService).getComprasEmAberto(1), '/filial/1/loja/compras/N/17,15,35'],
  ])('ask for %s at its address', (_, call, path) => {
    const http = setup();
    call().subscribe();
    // Fails unless exactly one request matches. No reply is flushed, so this table checks
    // addresses alone.
    http.expectOne(apiUrl(path));
  });

  // `setup(false)` runs the client outside the app, where the layout isn't mobile and the device
  // letter is "S". The "?" at the end comes from the empty default query.
  it('ask for the banners of a wide screen in a browser', () => {
    const http = setup(false);
    get(BannerApiService).getPorLocalizacao(1, 2, 'ofertas').subscribe();
    http.expectOne(apiUrl(`${FC}/banner/localizacao/ofertas/dispositivo/S?`));
  });

  it('name the current centre in the address and the new one in the body', () => {
    const http = setup();
    get(CarrinhoService).verificaAlteracaoCdCarrinho(1, 2, 5).subscribe();
    const { request } = http.expectOne(apiUrl(`${FC}/carrinhos/alterar_centro_distribuicao/omnichannel`));
    expect(request.body).toEqual({ novo_cd_id: 5 });
  });

  // Both callers subscribe to the same Observable before the reply arrives. `expectOne` would fail
  // on two requests, so the test depends on `share()` in `getCdsEntrega`.
  it('share one request for delivery centres among all callers that wait for it', () => {
    const http = setup();
    const centres$ = get(CentroDistribuicaoService).getCdsEntrega(1, '01001000');
    const answers: unknown[] = [];
    centres$.subscribe((centres) => answers.push(centres));
    centres$.subscribe((centres) => answers.push(centres));
    http.expectOne(apiUrl('/filial/1/loja/centros_distribuicoes/cep/01001000/entrega')).flush({ data: [] });
    expect(answers).toEqual([[], []]);
  });

  // The reply `{}` has no `data` at all, which is a different case from null. Some clients emit
  // the whole reply and others the bare list, hence the two forms of the expected value.
  it.each<[string, () => Observable<unknown>, unknown]>([
    ['pick-up places', () => get(CentroDistribuicaoService).getCdsRetirada(1), { data: [] }],
    ['delivery centres', () => get(CentroDistribuicaoService).getCdsEntrega(1, '01001000'), []],
    ['showcases', () => get(VitrineApiService).getVitrines(1, 2), []],
    ["a showcase's products", () => get(ProdutoApiService).getVitrinesDedicadas(1, 2, 401), { data: [] }],
    ["a search's filters", () => get(FiltroApiService).getFiltrosBusca(1, 2, 9), { data: [] }],
    ["a collection's filters", () => get(FiltroApiService).getFiltrosColecao(1, 2, 4), { data: [] }],
  ])('give an empty list where a reply has none: %s', (_, call, expected) => {
    const http = setup();
    const answer = vi.fn();
    call().subscribe(answer);
    http.expectOne(() => true).flush({});
    expect(answer).toHaveBeenCalledExactlyOnceWith(expected);
  });

  it('give a purchase its dates, and its freight to the delivery type; one without a date has none', () => {
    const http = setup();
    let compra: unknown;
    get(CompraApiService)
      .getCompraEmProcesso(1)
      .subscribe((reply) => (compra = reply?.data));
    // Freight and discount differ from the purchase's own values, so the result shows which ones
    // win: 12.9 gives way to 7.9, and the discount of 5 becomes 0.
    const tipo_entrega = { id: 11, frete: 12.9, desconto: 5 };
    http
      .expectOne(apiUrl('/filial/1/loja/compra-em-processo'))
      .flush({ data: { id: 8, frete: 7.9, tipo_entrega, created: '2026-12-22T12:00:00Z', data_entrega: null } });
    // `toEqual` treats a key with the value undefined like a missing key, so `data_entregue` may
    // be either.
    expect(compra).toEqual({
      id: 8,
      frete: 7.9,
      tipo_entrega: { id: 11, frete: 7.9, desconto: 0 },
      created: new Date('2026-12-22T12:00:00Z'),
      data_entrega: undefined,
      data_entregue: undefined,
    });

    // `compra` still holds the first purchase here, so it can become undefined only if the client
    // emits undefined for a reply with null `data`.
    get(CompraApiService)
      .getCompraEmProcesso(1)
      .subscribe((reply) => (compra = reply));
    http.expectOne(apiUrl('/filial/1/loja/compra-em-processo')).flush({ data: null });
    expect(compra).toBeUndefined();
  });
});
