/*
 * Tests the omnichannel state from the facade to the HTTP request and back, with the real reducer
 * and effects. Only the selected centre, the bucket address and the back end are faked. Each test
 * decides when the centre arrives and what the server answers, then reads the facade's streams.
 */
import { HttpTestingController } from '@angular/common/http/testing';
import { TestBed } from '@angular/core/testing';
import { EffectsModule } from '@ngrx/effects';
import { StoreModule } from '@ngrx/store';
import { firstValueFrom, of, ReplaySubject } from 'rxjs';
import { avisarDeVolta } from '@app/core/device/de-volta';
import { CdFacade } from '@app/state/cart-checkout/centro-distribuicao/cd.facade';
import { BucketsFacade } from '@app/state/catalogue-customer/buckets/buckets.facade';
import { ConfiguracaoOmnichannelFacade } from '@app/state/catalogue-customer/configuracao-omnichannel/configuracao-omnichannel.facade';
import { ConfiguracaoOmnichannelStateModule } from '@app/state/catalogue-customer/configuracao-omnichannel/configuracao-omnichannel.module';
import { apiUrl, provideBackEnds } from '@app/testing/back-ends';

/**
 * The ids 1 and 2 are those that `centreArrives` emits, so this address also proves that `filial`
 * and `cd` are not swapped.
 */
const homeUrl = apiUrl('/filial/1/centro_distribuicao/2/loja/omnichannel/home');

describe('omnichannel home', () => {
  const setup = () => {
    // Stays silent until `centreArrives` is called, and replays the value to later subscribers.
    // One test loads before the centre arrives and the other after it, so both orders must work.
    const selecionado$ = new ReplaySubject<[{ id: number }, { id: number }]>(1);
    TestBed.configureTestingModule({
      imports: [StoreModule.forRoot({}), EffectsModule.forRoot(), ConfiguracaoOmnichannelStateModule],
      providers: [
        provideBackEnds(),
        { provide: CdFacade, useValue: { filialECdSelecionado$: selecionado$ } },
        { provide: BucketsFacade, useValue: { bucketS3$: of('https://s3.example') } },
      ],
    });
    return {
      facade: TestBed.inject(ConfiguracaoOmnichannelFacade),
      http: TestBed.inject(HttpTestingController),
      centreArrives: () => selecionado$.next([{ id: 1 }, { id: 2 }]),
    };
  };

  it('comes with whole addresses and routes of the app', async () => {
    const { facade, http, centreArrives } = setup();
    facade.loadConfiguracaoOmnichannel();
    http.verify(); // no request is sent until the `cd` is known

    centreArrives();
    http.expectOne(homeUrl).flush({
      data: [
        { descricao: 'Cashback', banners: [{ id: 5, src: 'verao.png' }], icone: 'moeda.svg', link: 'pag_cashback' },
        { banners: [], icone: '', link: '/ofertas' },
      ],
    });
    // `pag_cashback` is translated to a route, while `/ofertas` passes unchanged. The empty
    // `icone` gets no prefix.
    expect(await firstValueFrom(facade.configuracoes$)).toEqual([
      {
        descricao: 'Cashback',
        banners: [{ id: 5, src: 'https://s3.example/files/banners_homes_omni_imagens/verao.png' }],
        icone: 'https://s3.example/files/homes_omni_elementos/moeda.svg',
        link: '/cashback',
      },
      { banners: [], icone: '', link: '/ofertas' },
    ]);
  });

  it("keeps the server's message when it fails, until it comes", async () => {
    const { facade, http, centreArrives } = setup();
    centreArrives();
    facade.loadConfiguracaoOmnichannel();
    http.expectOne(homeUrl).flush({ error: 'Fora do ar' }, { status: 500, statusText: 'Error' });
    expect(await firstValueFrom(facade.error$)).toBe('Fora do ar');
    expect(await firstValueFrom(facade.loading$)).toBe(false);
    // No second load action is dispatched here: this signal alone must make the failed request go
    // out again.
    avisarDeVolta();
    http.expectOne(homeUrl).flush({ data: [] });
    expect(await firstValueFrom(facade.configuracoes$)).toEqual([]);
    // The success must also clear the message of the earlier failure.
    expect(await firstValueFrom(facade.error$)).toBeNull();
  });
});
