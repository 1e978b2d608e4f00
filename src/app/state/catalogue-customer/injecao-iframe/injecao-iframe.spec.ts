/*
 * Tests the injected frames from the facade and the component store down to the HTTP requests,
 * with the real reducer and effects in between. Only the shop, the bucket, the router and the back
 * end are replaced. Each test starts a load, answers the expected request by hand and then looks
 * at what a page would see.
 */
import { HttpTestingController } from '@angular/common/http/testing';
import { TestBed } from '@angular/core/testing';
import { Router } from '@angular/router';
import { EffectsModule } from '@ngrx/effects';
import { StoreModule } from '@ngrx/store';
import { BehaviorSubject, firstValueFrom, of } from 'rxjs';
import { avisarDeVolta } from '@app/core/device/de-volta';
import { type InjecaoIframe } from '@app/core/models/injecao-iframe';
import { CdFacade } from '@app/state/cart-checkout/centro-distribuicao/cd.facade';
import { BucketsFacade } from '@app/state/catalogue-customer/buckets/buckets.facade';
import { IframeFacade } from '@app/state/catalogue-customer/injecao-iframe/iframe.facade';
import { IframeStore } from '@app/state/catalogue-customer/injecao-iframe/iframe.store';
import { InjecaoIframeStateModule } from '@app/state/catalogue-customer/injecao-iframe/injecao-iframe.module';
import { apiUrl, provideBackEnds } from '@app/testing/back-ends';

describe('injected pages', () => {
  const setup = () => {
    // Starts with `filial` 1 and `cd` 2. A `BehaviorSubject` gives these to late subscribers too,
    // and lets a test change the shop afterwards.
    const selecionado$ = new BehaviorSubject([{ id: 1 }, { id: 2 }]);
    // Returns a promise, as the real router does.
    const navigateByUrl = vi.fn().mockResolvedValue(true);
    TestBed.configureTestingModule({
      imports: [StoreModule.forRoot({}), EffectsModule.forRoot(), InjecaoIframeStateModule],
      providers: [
        provideBackEnds(),
        IframeStore,
        { provide: CdFacade, useValue: { filialECdSelecionado$: selecionado$ } },
        { provide: BucketsFacade, useValue: { bucketS3$: of('https://s3.example') } },
        { provide: Router, useValue: { navigateByUrl } },
      ],
    });
    const http = TestBed.inject(HttpTestingController);
    return {
      http,
      navigateByUrl,
      // Changes only the `cd`; the `filial` stays 1, which is why the address in `request` has a
      // fixed 1.
      chooseCentre: (id: number) => selecionado$.next([{ id: 1 }, { id }]),
      // `expectOne` fails unless exactly one open request matches, so each call also proves that
      // the load was sent, and sent for that centre.
      request: (centre: number, path: string) =>
        http.expectOne(apiUrl(`/filial/1/centro_distribuicao/${centre}/loja/injecao_iframe/${path}`)),
    };
  };

  it("have buttons with whole icon addresses, each centre's own", async () => {
    const { request, chooseCentre } = setup();
    const facade = TestBed.inject(IframeFacade);
    // Takes the first value after subscribing, which is the current content of the store.
    const icons = async () => (await firstValueFrom(facade.iframes$)).map(({ icone_botao }) => icone_botao);

    facade.getIframes();
    // The "A" in the path comes from the default `dispositivo` of `getIframes`. The three frames
    // cover a real icon, the "0" marker and null.
    request(2, 'A/listar').flush({ data: [{ icone_botao: 'gas.svg' }, { icone_botao: '0' }, { icone_botao: null }] });
    expect(await icons()).toEqual(['https://s3.example/files/injecao_iframes/gas.svg', '', '']);

    // No second `getIframes` follows: the changed centre alone must cause the next request.
    chooseCentre(3);
    request(3, 'A/listar').flush({ data: [] });
    expect(await icons()).toEqual([]);
  });

  it('hand every answer to their page, also an equal one', () => {
    const { request, chooseCentre } = setup();
    const store = TestBed.inject(IframeStore);
    const slides: (InjecaoIframe | null)[] = [];
    store.slide$.subscribe((slide) => slides.push(slide));

    store.getIframeById({ iframeId: 71 });
    request(2, '71').flush({ data: null });
    chooseCentre(3);
    request(3, '71').flush({ data: null });
    // The first null is the store's initial slide, the other two are the answers for centres 2 and
    // 3. If `slide$` dropped equal values, only one null would be left.
    expect(slides).toEqual([null, null, null]);
  });

  it('that cannot be had lead to the start page, but not in a gap', async () => {
    const { request, navigateByUrl } = setup();
    const store = TestBed.inject(IframeStore);
    store.getIframeById({ iframeId: 71 });
    // A 502 doesn't tell whether the page exists, so the customer must stay where they are.
    request(2, '71').flush(null, { status: 502, statusText: 'Bad Gateway' });
    expect(navigateByUrl).not.toHaveBeenCalled();
    // Makes the pending read go out again, without another call to `getIframeById`.
    avisarDeVolta();
    // A 404 is a definite answer, so this time the store leaves for the start page and also keeps
    // the server's message.
    request(2, '71').flush({ error: 'Página removida' }, { status: 404, statusText: 'Not Found' });
    expect(navigateByUrl).toHaveBeenCalledWith('/');
    expect(await firstValueFrom(store.error$)).toBe('Página removida');
  });
});
