/*
 * Runs the product list stores against a fake HTTP back end and checks which requests they send,
 * which they cancel, and what their streams hold afterwards. A test builds one store through
 * `setup`, then alternates between calls on the store and answers to the requests that these calls
 * caused. A response arrives only when the test flushes it, so the order of the lines is the order
 * of events being checked. The centre and the login are subjects that a test pushes to change them
 * in the middle of a load.
 */
import { HttpTestingController } from '@angular/common/http/testing';
import { type Type } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { BehaviorSubject, firstValueFrom, of, queueScheduler } from 'rxjs';
import { AnalyticsFacade } from '@app/core/analytics/analytics.facade';
import { avisarDeVolta } from '@app/core/device/de-volta';
import { CdFacade } from '@app/state/cart-checkout/centro-distribuicao/cd.facade';
import { BucketsFacade } from '@app/state/catalogue-customer/buckets/buckets.facade';
import { ClienteFacade } from '@app/state/catalogue-customer/cliente/cliente.facade';
import { type BaseProdutosStore } from '@app/state/catalogue-customer/produtos/base-produtos.store';
import { BuscaRapidaStore } from '@app/state/catalogue-customer/produtos/busca-rapida.store';
import { ProdutosColecaoStore } from '@app/state/catalogue-customer/produtos/produtos-colecao.store';
import { ProdutosDepartamentoStore } from '@app/state/catalogue-customer/produtos/produtos-departamento.store';
import { ProdutosFavoritosStore } from '@app/state/catalogue-customer/produtos/produtos-favoritos.store';
import { ProdutosVitrineDedicadaStore } from '@app/state/catalogue-customer/produtos/produtos-vitrine-dedicada.store';
import { provideBackEnds } from '@app/testing/back-ends';

/**
 * Both constants are the arguments of `flush`, body first and options second. `as const` keeps
 * them tuples, without which they couldn't be spread into its parameters. The `error` of the body
 * is the text that `error$` is expected to emit.
 */
const FORA_DO_AR = [{ error: 'Fora do ar' }, { status: 500, statusText: 'Error' }] as const;
const RECUSA = [{ error: 'Sem vitrine' }, { status: 422, statusText: 'Error' }] as const;

describe('product lists', () => {
  // Provides the store in the testing module itself, so a test gets a new one with its own
  // subjects and no list left from the test before.
  const setup = <Store>(type: Type<Store>) => {
    // The second entry is the centre that the requests name: with ids 3 and 1, the first URLs
    // contain `/centro_distribuicao/1/`.
    const loja$ = new BehaviorSubject([{ id: 3 }, { id: 1 }]);
    const isLogged$ = new BehaviorSubject(false);
    const buscarItem = vi.fn();
    TestBed.configureTestingModule({
      providers: [
        provideBackEnds(),
        type,
        { provide: CdFacade, useValue: { filialECdSelecionado$: loja$ } },
        { provide: BucketsFacade, useValue: { bucketProduto$: of('https://fotos.example') } },
        { provide: ClienteFacade, useValue: { isLogged$ } },
        { provide: AnalyticsFacade, useValue: { buscarItem } },
      ],
    });
    const http = TestBed.inject(HttpTestingController);
    // `expectOne` fails on no match and on two, so each call also proves that a request was sent
    // exactly once. It takes the request off the open ones, which is why `http.verify()` later
    // reports only requests that no test line has claimed. Parts match as substrings: `page=1`
    // would also match `page=10`.
    const request = (...parts: string[]) => http.expectOne(({ url }) => parts.every((part) => url.includes(part)));
    const page = (centre: number, page: number) => request(`/centro_distribuicao/${centre}/`, `page=${page}`);
    return {
      store: TestBed.inject(type),
      http,
      isLogged$,
      buscarItem,
      request,
      page,
      // The id tells centre and page apart: page 1 of centre 2 gives 2 * 100 + 1 = 201. A list of
      // ids thus shows which pages were loaded, from where, and in what order.
      answer: (centre: number, number: number, total_pages = 3) =>
        page(centre, number).flush({
          data: [{ id: centre * 100 + number, imagem: 'arroz.png' }],
          paginator: { page: number, total_pages },
        }),
      /**
       * Changes the `cd` inside a task of `queueScheduler`, as NgRx does. The component store changes only after this
       * task has ended.
       */
      chooseCentre: (id: number) => queueScheduler.schedule(() => loja$.next([{ id: 3 }, { id }])),
    };
  };
  // Takes the current value of the list, without waiting for a later one. Call it after the answer
  // that should have changed the list.
  const ids = async (store: BaseProdutosStore) => (await firstValueFrom(store.produtos$)).map(({ id }) => id);

  describe('of a department', () => {
    // Leaves the request for page 1 of centre 1 open, so a test must answer it, fail it or let it
    // be cancelled.
    const open = () => {
      const department = setup(ProdutosDepartamentoStore);
      department.store.getProdutosByDepartamento({ cmId: 5, filtro: 'orderby=a' });
      return department;
    };

    it('skip and double no page however often the end of the scroll reports itself', async () => {
      const { http, store, answer } = open();
      // Page 1 is still on its way, so this call must not ask for anything.
      store.nextPage();
      answer(1, 1);
      // Two calls in a row may cause only one request for page 2; a second one would make
      // `answer(1, 2)` fail.
      store.nextPage();
      store.nextPage();
      answer(1, 2);
      store.nextPage();
      answer(1, 3);
      // Page 3 of 3 has loaded. A request for a fourth page would remain open and fail
      // `http.verify()`.
      store.nextPage();
      expect(await ids(store)).toEqual([101, 102, 103]);
      http.verify();
    });

    it('ask once more for a page that failed', async () => {
      const { store, page, answer } = open();
      page(1, 1).flush(...FORA_DO_AR);
      expect(await firstValueFrom(store.error$)).toBe('Fora do ar');
      // Nothing has loaded yet, so the next page is still page 1, not page 2.
      store.nextPage();
      answer(1, 1);
      store.nextPage();
      page(1, 2).flush(...FORA_DO_AR);
      // A failed later page leaves the pages before it in the list.
      expect(await ids(store)).toEqual([101]);
      store.nextPage();
      answer(1, 2);
      expect(await ids(store)).toEqual([101, 102]);
    });

    it('come by themselves after a gap, but not those that the customer has left', async () => {
      const { http, store, page, answer, request } = open();
      page(1, 1).flush(...FORA_DO_AR);
      // Stands in for the end of the gap: the failed page is requested again without a call of
      // `nextPage`.
      avisarDeVolta();
      answer(1, 1);
      store.nextPage();
      page(1, 2).flush(...FORA_DO_AR);
      avisarDeVolta();
      answer(1, 2);
      expect(await ids(store)).toEqual([101, 102]);

      store.nextPage();
      page(1, 3).flush(...FORA_DO_AR);
      // The failed page 3 belongs to the filter that is left here. The signal after it may not
      // bring that page back, so only page 1 of `orderby=b` is open at the end.
      store.getProdutosByDepartamento({ cmId: 5, filtro: 'orderby=b' });
      avisarDeVolta();
      request('page=1&orderby=b').flush({ data: [{ id: 7 }] });
      expect(await ids(store)).toEqual([7]);
      http.verify();
    });

    it('start again in another centre, and drop what was on its way from the former one', async () => {
      const { http, store, page, answer, chooseCentre } = open();
      answer(1, 1);
      store.nextPage();
      // Claimed now so that `cancelled` can be read later. Unclaimed, it would still count as open
      // for `http.verify()`, even when cancelled.
      const late = page(1, 2);
      chooseCentre(2);
      expect(late.cancelled).toBe(true);
      expect(await ids(store)).toEqual([]);
      answer(2, 1);
      // Choosing the same centre again emits a new array with the same id. It must neither empty
      // the list nor send a request.
      chooseCentre(2);
      expect(await ids(store)).toEqual([201]);
      http.verify();
    });

    it('begin where they are told to, in another centre too', async () => {
      const { http, store, answer, chooseCentre } = open();
      answer(1, 1);
      // Only the page differs from the request before, yet the list is emptied at once and begins
      // with page 3 instead of adding it to page 1.
      store.getProdutosByDepartamento({ cmId: 5, filtro: 'orderby=a', page: 3 });
      expect(await ids(store)).toEqual([]);
      answer(1, 3, 5);
      expect(await ids(store)).toEqual([103]);
      store.nextPage();
      answer(1, 4, 5);
      expect(await ids(store)).toEqual([103, 104]);
      chooseCentre(2);
      // The new centre begins at page 3, the page that was asked for, and not at 1 or at page 4,
      // where scrolling had ended.
      answer(2, 3);
      expect(await ids(store)).toEqual([203]);
      http.verify();
    });

    it('show the last page there is where the one asked for is gone', async () => {
      const { http, store, page, answer } = setup(ProdutosDepartamentoStore);
      store.getProdutosByDepartamento({ cmId: 5, filtro: 'marca=1', page: 3 });
      // Page 3 is empty and the paginator counts only 2 pages, so the store must ask for page 2 by
      // itself.
      page(1, 3).flush({ data: [], paginator: { page: 3, total_pages: 2 } });
      answer(1, 2, 2);
      expect(await ids(store)).toEqual([102]);
      http.verify();
    });

    it('come only once if the last page vanishes while the customer scrolls', async () => {
      const { http, store, page, answer } = open();
      answer(1, 1);
      store.nextPage();
      answer(1, 2);
      store.nextPage();
      // Page 2 is already in the list here. Falling back to it, as in the test above, would show
      // 102 twice.
      page(1, 3).flush({ data: [], paginator: { page: 3, total_pages: 2 } });
      store.nextPage();
      expect(await ids(store)).toEqual([101, 102]);
      http.verify();
    });

    it('drop the former list and what was on its way for another filter', async () => {
      const { http, store, page, answer, request } = open();
      answer(1, 1);
      store.nextPage();
      const late = page(1, 2);
      // Runs inside a `queueScheduler` task, as an NgRx dispatch would, to show that the former
      // request is cancelled in this case as well.
      queueScheduler.schedule(() => store.getProdutosByDepartamento({ cmId: 5, filtro: 'orderby=b' }));
      expect(late.cancelled).toBe(true);
      request('page=1&orderby=b').flush({ data: [{ id: 7, imagem: '' }], paginator: { page: 1, total_pages: 1 } });
      expect(await firstValueFrom(store.produtos$)).toMatchObject([{ id: 7, imagem: '' }]);
      http.verify();
    });
  });

  it('of a collection stay until others are there, and go when those fail', async () => {
    const { store, page, answer } = setup(ProdutosColecaoStore);
    store.getColecoes({ colecaoId: 5, filtro: '' });
    answer(1, 1);
    store.getColecoes({ colecaoId: 5, filtro: 'marca=1', page: 2 });
    // Unlike a department, a collection keeps its former list while the new one loads. Page 2 then
    // replaces 101 instead of following it.
    expect(await ids(store)).toEqual([101]);
    answer(1, 2);
    expect(await ids(store)).toEqual([102]);
    store.getColecoes({ colecaoId: 5, filtro: 'marca=2' });
    page(1, 1).flush(...FORA_DO_AR);
    expect(await ids(store)).toEqual([]);
    store.tentarDeNovo();
    answer(1, 1);
    // After a success, a further retry leaves the list as it is.
    store.tentarDeNovo();
    expect(await ids(store)).toEqual([101]);
  });

  it('of favourites wait for a customer, and come anew in another centre, as they were asked for last', async () => {
    const { http, store, isLogged$, request, chooseCentre } = setup(ProdutosFavoritosStore);
    store.getFavoritos();
    // Without a login no request goes out, but the call isn't lost: it is sent once `isLogged$`
    // becomes true.
    http.verify();
    isLogged$.next(true);
    request('/favoritos').flush({ data: [{ id: 7, imagem: 'arroz.png' }] });
    expect(await firstValueFrom(store.produtos$)).toMatchObject([{ id: 7, imagem: 'https://fotos.example/arroz.png' }]);
    store.getFavoritosByDepartamento({ cmId: 60, filtro: '' });
    expect(await ids(store)).toEqual([7]);
    request('/60').flush({ data: [{ id: 8 }] });

    chooseCentre(2);
    expect(await ids(store)).toEqual([]);
    // Another centre repeats the last call, the one for department 60, and not the first one for
    // all favourites.
    request('/centro_distribuicao/2/', '/60').flush(...FORA_DO_AR);
    expect(await firstValueFrom(store.naoLidos$)).toBe(true);
    store.tentarDeNovo();
    request('/centro_distribuicao/2/', '/60').flush({ data: [{ id: 9 }] });
    expect(await ids(store)).toEqual([9]);
    http.verify();
  });

  it('of a search that was given up stay empty', async () => {
    const { http, store, buscarItem, request, chooseCentre } = setup(BuscaRapidaStore);
    store.getProdutosByBuscaRapida({ termo: 'arroz' });
    request('/termo/arroz/rapida').flush({ data: { produtos: [{ id: 7 }] } });
    expect(await ids(store)).toEqual([7]);
    store.getProdutosByBuscaRapida({ termo: 'feijao' });
    const late = request('/termo/feijao/rapida');
    // Giving up cancels the request and also forgets the term. Otherwise the next centre would
    // search for it again and leave a request open.
    store.resetState();
    expect(late.cancelled).toBe(true);
    chooseCentre(2);
    expect(await ids(store)).toEqual([]);
    // A term is reported once when it is searched for, even if the search is given up. The change
    // of centre adds no third entry.
    expect(buscarItem.mock.calls).toEqual([['arroz'], ['feijao']]);
    http.verify();
  });

  describe('of showcases', () => {
    const vitrine = { id: 8, descricao: 'Churrasco', perfil_ids: [] };
    // `perfil_ids` decides the list: a showcase with an empty array goes to
    // `listaVitrinesSemPerfil$`, one with entries to `listaVitrinesComPerfil$`.
    const vitrines = [vitrine, { id: 4, descricao: 'Para você', perfil_ids: [3] }];
    const titles = async (listas$: ProdutosVitrineDedicadaStore['data$']) =>
      (await firstValueFrom(listas$)).map(({ title }) => title);

    it('come together or not at all, and anew in each centre', async () => {
      const { store, request, chooseCentre } = setup(ProdutosVitrineDedicadaStore);
      store.getVitrines({ vitrines });
      request('/1/loja/vitrines/4/').flush({ data: [{ id: 1 }] });
      request('/1/loja/vitrines/8/').flush({ data: [{ id: 2, imagem: 'carne.png' }] });
      expect(await titles(store.listaVitrinesSemPerfil$)).toEqual(['Churrasco']);
      expect(await titles(store.listaVitrinesComPerfil$)).toEqual(['Para você']);
      expect(await firstValueFrom(store.produtos$(8))).toMatchObject([
        { id: 2, imagem: 'https://fotos.example/carne.png' },
      ]);

      chooseCentre(2);
      request('/2/loja/vitrines/4/').flush({ data: [{ id: 1 }] });
      request('/2/loja/vitrines/8/').flush(...RECUSA);
      // Showcase 4 did load, but the refusal of 8 drops both, and those of centre 1 are gone too.
      expect(await titles(store.data$)).toEqual([]);
      expect(await firstValueFrom(store.error$)).toBe('Sem vitrine');
    });

    it('end their placeholders when the only one fails', async () => {
      const { store, request } = setup(ProdutosVitrineDedicadaStore);
      store.getVitrineById({ vitrine });
      // Checked before the answer, since the test is about `loading$` not lasting beyond the
      // failure.
      expect(await firstValueFrom(store.loading$)).toBe(true);
      request('/vitrines/8/').flush(...FORA_DO_AR);
      expect(await firstValueFrom(store.status$)).toBe('error');
    });
  });
});
