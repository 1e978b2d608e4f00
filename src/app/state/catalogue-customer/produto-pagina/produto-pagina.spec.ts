/*
 * Runs the product page's stores and the notice service against a faked back end, with doubles in
 * place of the facades, router, dialogs and messages. Each test calls `setup`, starts a load or an
 * action, answers the expected request by hand through `HttpTestingController`, and then reads the
 * state or the calls that the doubles received. Because a request stays open until the test
 * answers it, a test can also act while one is still running. Through `isLogged$` and `loja$` a
 * test can change the login or the `cd` halfway.
 */
import { HttpTestingController } from '@angular/common/http/testing';
import { TestBed } from '@angular/core/testing';
import { Router } from '@angular/router';
import { BehaviorSubject, EMPTY, firstValueFrom, of } from 'rxjs';
import { GoBackService } from '@app/core/navigation/go-back.service';
import { DialogService } from '@app/core/overlays/dialog.service';
import { MessageService } from '@app/core/overlays/message.service';
import { CdFacade } from '@app/state/cart-checkout/centro-distribuicao/cd.facade';
import { BucketsFacade } from '@app/state/catalogue-customer/buckets/buckets.facade';
import { ClienteFacade } from '@app/state/catalogue-customer/cliente/cliente.facade';
import { FilialFacade } from '@app/state/catalogue-customer/filial/filial.facade';
import { ProdutoDetalhesStore } from '@app/state/catalogue-customer/produto-pagina/produto-detalhes.store';
import { ProdutosIndisponiveisService } from '@app/state/catalogue-customer/produto-pagina/produtos-indisponiveis.service';
import { ProdutosIndisponiveisStore } from '@app/state/catalogue-customer/produto-pagina/produtos-indisponiveis.store';
import { apiUrl, provideBackEnds, wsUrl } from '@app/testing/back-ends';

/**
 * The ids 3, 1 and 9 must match the doubles in `setup` and the `produtoId` of the tests.
 * `produtoUrl('/detalhes')` gives the path
 * `/filial/3/centro_distribuicao/1/loja/produtos/9/detalhes`.
 */
const produtoUrl = (path: string) => apiUrl(`/filial/3/centro_distribuicao/1/loja/produtos/9${path}`);

describe('product page', () => {
  // `url` is the address that the router double reports as open. By default it is the page of
  // product 9, the product that the tests load.
  const setup = (url = '/produto/9/arroz') => {
    const isLogged$ = new BehaviorSubject(true);
    // The order matters: `filial` comes first and `cd` second, as `injectLoja` takes the pair
    // apart by position. Here that gives `filialId` 3 and `cdId` 1.
    const loja$ = new BehaviorSubject([{ id: 3 }, { id: 1 }]);
    // The tests check these spies directly. `perguntar` returns `EMPTY`, a dialog that closes
    // without an answer.
    const doubles = {
      router: { url, navigateByUrl: vi.fn() },
      wayBack: { goBack: vi.fn() },
      dialogs: { perguntar: vi.fn(() => EMPTY) },
      messages: { openSuccessMessage: vi.fn(), openErrorMessage: vi.fn() },
    };
    TestBed.configureTestingModule({
      providers: [
        provideBackEnds(),
        ProdutoDetalhesStore,
        ProdutosIndisponiveisStore,
        ProdutosIndisponiveisService,
        { provide: CdFacade, useValue: { filialECdSelecionado$: loja$ } },
        { provide: FilialFacade, useValue: { filial$: of({ id: 3 }) } },
        { provide: BucketsFacade, useValue: { bucketProduto$: of('https://fotos.example') } },
        { provide: ClienteFacade, useValue: { isLogged$: isLogged$ } },
        { provide: Router, useValue: doubles.router },
        { provide: GoBackService, useValue: doubles.wayBack },
        { provide: DialogService, useValue: doubles.dialogs },
        { provide: MessageService, useValue: doubles.messages },
      ],
    });
    // Inject only after `configureTestingModule`, because the first `inject` creates the module
    // and its providers can't be changed after that.
    return {
      ...doubles,
      isLogged$,
      loja$,
      http: TestBed.inject(HttpTestingController),
      store: TestBed.inject(ProdutoDetalhesStore),
      avisos: TestBed.inject(ProdutosIndisponiveisService),
    };
  };

  it('shows pictures and videos as slides, and the variations without the product itself', async () => {
    const { store, http } = setup();
    store.getDetalhes({ produtoId: 9 });
    const produto = { produto_id: 9, descricao: 'Arroz', imagem: 'arroz.png' };
    http.expectOne(produtoUrl('/detalhes')).flush({
      data: {
        produto,
        imagens: [{ id: 1, filename: 'frente.png' }],
        videos: [{ id: 2, descricao: null, url: 'https://video.example/2' }],
        familia: [produto, { produto_id: 10, imagem: '' }],
      },
    });
    // `flush` answers synchronously, so the state is complete by now. `toMatchObject` ignores
    // extra properties but compares the length of arrays, so the single entry in `familia` proves
    // that product 9 was removed from its own variations.
    expect(await firstValueFrom(store.detalhes$)).toMatchObject({
      produto: { imagem: 'https://fotos.example/arroz.png' },
      imagens: [
        { src: 'https://fotos.example/250x250/frente.png', description: 'Arroz', details: { is_video: false } },
      ],
      videos: [{ src: 'https://video.example/2', description: '', details: { is_video: true } }],
      familia: [{ produto_id: 10, imagem: '' }],
    });

    // The second load has no pictures. The product's own `imagem` then becomes the only slide, and
    // its URL has no `250x250` folder.
    store.getDetalhes({ produtoId: 9 });
    http.expectOne(produtoUrl('/detalhes')).flush({ data: { produto, imagens: [], videos: [], familia: [] } });
    expect(await firstValueFrom(store.detalhes$)).toMatchObject({
      imagens: [{ src: 'https://fotos.example/arroz.png', description: 'Arroz' }],
    });
  });

  // Product 9 fails to load in all three cases, but only the first has that product's page open.
  // The last column says how often the dialog and the step back are expected.
  it.each([
    ['is left', '/produto/9/arroz', 1],
    ['stays open elsewhere', '/substituir', 0],
    ['stays open beneath another product', '/produto/10/feijao', 0],
  ])('%s when the product cannot be loaded', async (_, url, times) => {
    const { store, http, dialogs, wayBack } = setup(url);
    store.getDetalhes({ produtoId: 9 });
    http.expectOne(produtoUrl('/detalhes')).flush({ error: 'Sem produto' }, { status: 404, statusText: 'Not Found' });
    expect(await firstValueFrom(store.error$)).toBe('Sem produto');
    expect(dialogs.perguntar).toHaveBeenCalledTimes(times);
    // The dialog double gives no answer, so a count of 1 shows that the step back doesn't wait for
    // one.
    expect(wayBack.goBack).toHaveBeenCalledTimes(times);
  });

  it('keeps what it has when one of its parts fails', async () => {
    const { store, http } = setup();
    // Both requests are open at the same time, and neither needs the details to be loaded first.
    // That is why `detalhes` is still null at the end.
    store.getCombo({ produtoId: 9 });
    store.getAvaliacao({ produtoId: 9 });
    http.expectOne(produtoUrl('/combos_pertencente')).flush({ data: { id: 1, produtos: [{ imagem: 'a.png' }] } });
    // The URL for reviews has no `centro_distribuicao`, so `produtoUrl` can't build it.
    http
      .expectOne(apiUrl('/filial/3/loja/produtos/9/avaliacoes'))
      .flush(null, { status: 500, statusText: 'Server Error' });
    expect(await firstValueFrom(store.data$)).toMatchObject({
      detalhes: null,
      combo: { id: 1, produtos: [{ imagem: 'https://fotos.example/a.png' }] },
    });
  });

  // The server answers with a success status in all three cases, so only the body decides. A
  // comment with id 5 was saved, id 0 counts as a failure with a fixed text, and a `message` from
  // the server is shown as it is.
  it.each([
    [{ produtoComentario: { id: 5 } }, 'openSuccessMessage', 'Comentário cadastrado com sucesso'],
    [{ produtoComentario: { id: 0 } }, 'openErrorMessage', 'Erro ao cadastrar comentário'],
    [{ message: 'Já avaliado' }, 'openErrorMessage', 'Já avaliado'],
  ] as const)('tells the customer what became of a review: %o', (reply, toast, text) => {
    const { store, http, messages } = setup();
    store.addAvaliacao({ aprovado: false, avaliacao: '5', produto_id: 9, descricao: 'Bom', cliente_id: 1 });
    http.expectOne(wsUrl('/loja/produto-comentarios/add')).flush(reply);
    expect(messages[toast]).toHaveBeenCalledWith(text, 1.5);
  });

  it('remembers which products a customer waits for, and asks others to log in', async () => {
    const { avisos, http, isLogged$, loja$, router } = setup();
    const url = apiUrl('/filial/3/centro_distribuicao/1/loja/avisos/produto/9/quando_chegar');
    // Subscribes anew on each call, so it reads the mark as it is at that moment.
    const enviado = () => firstValueFrom(avisos.getAviseMeEnviadoById$(9));
    expect(await enviado()).toBe(false);
    // The first press marks the product before the answer arrives, so the second is dropped.
    // `expectOne` would fail if there were two requests.
    for (const produtoId of [9, 9]) avisos.sendAviseMeProdutoIndisponivel(produtoId); // two quick presses
    http.expectOne(url).flush({});
    expect(await enviado()).toBe(true);

    // Both requests are open before either is answered. The second must not cancel the first, as
    // it would with `switchMap` in the store.
    for (const produtoId of [10, 11]) avisos.sendAviseMeProdutoIndisponivel(produtoId);
    for (const produtoId of [10, 11]) http.expectOne(url.replace('/9/', `/${produtoId}/`)).flush({});
    expect(await firstValueFrom(avisos.aviseMeEnviados$)).toEqual({ 9: true, 10: true, 11: true });

    avisos.sendAviseMeProdutoIndisponivel(12);
    // The refusal takes back the mark that was set when the request was sent, so product 12 reads
    // false again.
    http.expectOne(url.replace('/9/', '/12/')).flush(null, { status: 422, statusText: 'Error' });
    expect(await firstValueFrom(avisos.getAviseMeEnviadoById$(12))).toBe(false);

    // The `cd` changes from 1 to 2, which clears the marks. Product 9 can then be requested once
    // more, this time with the new `cd` in the URL.
    loja$.next([{ id: 3 }, { id: 2 }]);
    expect(await enviado()).toBe(false);
    avisos.sendAviseMeProdutoIndisponivel(9);
    http.expectOne(url.replace('/centro_distribuicao/1/', '/centro_distribuicao/2/')).flush({});
    expect(await enviado()).toBe(true);

    isLogged$.next(false);
    // Shows that none of the presses so far, made while logged in, led to the login page.
    expect(router.navigateByUrl).not.toHaveBeenCalled();
    avisos.sendAviseMeProdutoIndisponivel(9);
    expect(router.navigateByUrl).toHaveBeenCalledWith('/login');
    // Fails if a request is still open, which proves that the press without a login sent nothing.
    http.verify();
  });
});
