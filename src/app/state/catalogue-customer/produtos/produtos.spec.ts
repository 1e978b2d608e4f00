import { HttpTestingController } from '@angular/common/http/testing';
import { TestBed } from '@angular/core/testing';
import { BehaviorSubject, of } from 'rxjs';
import { type Produto } from '@app/core/models/produto';
import { CdFacade } from '@app/state/cart-checkout/centro-distribuicao/cd.facade';
import { BucketsFacade } from '@app/state/catalogue-customer/buckets/buckets.facade';
import { type BaseProdutosStore } from '@app/state/catalogue-customer/produtos/base-produtos.store';
import { ProdutosDepartamentoStore } from '@app/state/catalogue-customer/produtos/produtos-departamento.store';
import { provideBackEnds } from '@app/testing/back-ends';

describe('product lists', () => {
  const setup = () => {
    const loja = new BehaviorSubject([{ id: 3 }, { id: 1 }]);
    TestBed.configureTestingModule({
      providers: [
        provideBackEnds(),
        ProdutosDepartamentoStore,
        { provide: CdFacade, useValue: { filialECdSelecionado$: loja } },
        { provide: BucketsFacade, useValue: { bucketProduto$: of('https://fotos.example') } },
      ],
    });
    const http = TestBed.inject(HttpTestingController);
    const store = TestBed.inject(ProdutosDepartamentoStore);
    store.getProdutosByDepartamento({ cmId: 5, filtro: 'orderby=a' });
    const page = (centre: number, page: number) =>
      http.expectOne(({ url }) => url.includes(`/centro_distribuicao/${centre}/`) && url.includes(`page=${page}&`));
    const answer = (centre: number, number: number, total_pages = 3) =>
      page(centre, number).flush({
        data: [{ id: centre * 100 + number, imagem: 'arroz.png' }],
        paginator: { page: number, total_pages },
      });
    return { loja, http, store, page, answer };
  };
  const ids = (store: BaseProdutosStore) => {
    let produtos: Produto[] = [];
    store.produtos$.subscribe((value) => (produtos = value)).unsubscribe();
    return produtos.map(({ id }) => id);
  };

  it('skips and doubles no page however often the end of the scroll reports itself', () => {
    const { http, store, answer } = setup();
    answer(1, 1);
    store.nextPage();
    store.nextPage();
    answer(1, 2);
    store.nextPage();
    answer(1, 3);
    store.nextPage();
    expect(ids(store)).toEqual([101, 102, 103]);
    http.verify();
  });

  it('asks for a page that failed once more', () => {
    const { store, page, answer } = setup();
    answer(1, 1);
    store.nextPage();
    page(1, 2).flush({ error: 'Fora do ar' }, { status: 500, statusText: 'Error' });
    store.nextPage();
    answer(1, 2);
    expect(ids(store)).toEqual([101, 102]);
  });

  it('starts again in another centre, and drops what was on its way from the former one', () => {
    const { loja, http, store, page, answer } = setup();
    answer(1, 1);
    store.nextPage();
    const late = page(1, 2);
    loja.next([{ id: 3 }, { id: 2 }]);
    expect(late.cancelled).toBe(true);
    answer(2, 1);
    expect(ids(store)).toEqual([201]);
    http.verify();
  });

  it('shows a chosen page alone, in another centre too', () => {
    const { loja, store, answer } = setup();
    answer(1, 1);
    store.goToPage(3);
    answer(1, 3);
    expect(ids(store)).toEqual([103]);
    loja.next([{ id: 3 }, { id: 2 }]);
    answer(2, 3);
    expect(ids(store)).toEqual([203]);
  });
});
