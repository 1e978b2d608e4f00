/*
 * Tests the banner state through its facade, with real reducers and effects and with HTTP requests
 * answered by hand. `setup` builds a new store for each test and records in `shown` what each
 * place displays. The tests choose a distribution centre with `select`, ask for banners through
 * the facade, and then answer the requests that this must have caused. They cover the wait for a
 * centre, late answers, failures and the counting of taps.
 */
import { HttpTestingController } from '@angular/common/http/testing';
import { TestBed } from '@angular/core/testing';
import { EffectsModule } from '@ngrx/effects';
import { StoreModule } from '@ngrx/store';
import { of, ReplaySubject } from 'rxjs';
import { type BannerCarousel } from '@app/core/models/banner';
import { CdFacade } from '@app/state/cart-checkout/centro-distribuicao/cd.facade';
import { BannerFacade } from '@app/state/catalogue-customer/banner/banner.facade';
import { BannerStateModule } from '@app/state/catalogue-customer/banner/banner.module';
import { BucketsFacade } from '@app/state/catalogue-customer/buckets/buckets.facade';
import { apiUrl, provideBackEnds } from '@app/testing/back-ends';

describe('banners', () => {
  const setup = () => {
    // A `ReplaySubject` has no value until `select` is called, so a test can ask for banners
    // before a centre is known. It then repeats the latest centre to late subscribers.
    const filialECdSelecionado$ = new ReplaySubject(1);
    TestBed.configureTestingModule({
      imports: [StoreModule.forRoot({}), EffectsModule.forRoot(), BannerStateModule],
      providers: [
        provideBackEnds(),
        { provide: CdFacade, useValue: { filialECdSelecionado$ } },
        { provide: BucketsFacade, useValue: { bucketS3$: of('https://s3.example') } },
      ],
    });
    const http = TestBed.inject(HttpTestingController);
    const facade = TestBed.inject(BannerFacade);
    const shown: Record<string, string[] | undefined> = {};
    // Keeps only the `src` of each slide. Banners that are null are recorded as undefined, which
    // `toEqual` treats like a missing place.
    const show = (place: string) => (banners: BannerCarousel | null) =>
      (shown[place] = banners?.slides.map(({ src }) => src));
    facade.bannersDepartamentos$.subscribe(show('departamentos'));
    facade.bannersInstitucionais$.subscribe(show('institucionais'));
    facade.bannersOfertas$.subscribe(show('ofertas'));

    // `expectOne` throws unless exactly one open request matches, so each use also checks that the
    // request was sent, and sent once.
    const request = (cd: number, place: string) =>
      http.expectOne(apiUrl(`/filial/1/centro_distribuicao/${cd}/loja/banner/localizacao/${place}`));
    return {
      http,
      facade,
      shown,
      // The first entry is the `filial`, with the fixed id 1 found in the URLs above; the second
      // is the distribution centre.
      select: (id: number) => filialECdSelecionado$.next([{ id: 1 }, { id }]),
      request,
      answer: (cd: number, place: string, ...files: string[]) =>
        request(cd, place).flush({ data: { slides: files.map((src) => ({ src })) } }),
    };
  };
  // The answers hold bare file names such as `a.png`; the state must put the base URL and the
  // folder before them.
  const file = (name: string) => `https://s3.example/files/banner_imagens/${name}`;

  it('wait for a centre, and those asked for last come anew with another one', () => {
    const { http, facade, shown, select, answer } = setup();
    const loading: boolean[] = [];
    facade.loading$.subscribe((isLoading) => loading.push(isLoading));
    facade.getBannersOfertas();
    facade.getBannersInstitucionais('a&b=c');
    select(1);
    // The slug `a&b=c` must arrive encoded as `a%26b%3Dc`, or it would be split into two query
    // parameters.
    answer(1, 'paginas-institucionais/dispositivo/A?paginasexibidas.slug=a%26b%3Dc', 'a.png');
    // No entry for `ofertas` is expected, because the later call for `institucionais` took its
    // place while no centre was known. The loading flag goes up and down once.
    expect([shown, loading]).toEqual([{ institucionais: [file('a.png')] }, [false, true, false]]);

    facade.getBannersOfertas();
    answer(1, 'ofertas/dispositivo/A?', 'b.png');
    select(2);
    answer(2, 'ofertas/dispositivo/A?', 'c.png');
    // Fails if a request is still unanswered, which proves that the new centre caused no second
    // request for `institucionais`, whose old banners stay.
    http.verify();
    expect(shown).toEqual({ institucionais: [file('a.png')], ofertas: [file('c.png')] });
  });

  it('of the department opened last stay, and a failure empties its own place only', () => {
    const { facade, shown, select, request, answer } = setup();
    select(1);
    facade.getBannersDepartamentos(12);
    // Takes the request for department 12 now and leaves it unanswered, so that it can be answered
    // after the one for 13.
    const late = request(1, 'classificacao-mercadologica/dispositivo/A?cm.id=12');
    facade.getBannersOfertas();
    facade.getBannersDepartamentos(13);
    answer(1, 'classificacao-mercadologica/dispositivo/A?cm.id=13', '13.png');
    // Flushing a cancelled request throws, hence the check. Whether it was cancelled or not,
    // `12.png` must not replace `13.png`.
    if (!late.cancelled) late.flush({ data: { slides: [{ src: '12.png' }] } });
    answer(1, 'ofertas/dispositivo/A?', 'o.png');
    expect(shown).toEqual({ departamentos: [file('13.png')], ofertas: [file('o.png')] });

    facade.getBannersDepartamentos(14);
    // An answer without `slides` counts as a failure: the department's banners become an empty
    // list, while the offers stay.
    request(1, 'classificacao-mercadologica/dispositivo/A?cm.id=14').flush({ data: {} });
    expect(shown).toEqual({ departamentos: [], ofertas: [file('o.png')] });
    // Asks once more to prove that the failure did not end the stream that loads banners.
    facade.getBannersDepartamentos(15);
    answer(1, 'classificacao-mercadologica/dispositivo/A?cm.id=15', '15.png');
    expect(shown['departamentos']).toEqual([file('15.png')]);
  });

  it('have their taps counted, also after one that failed', () => {
    const { http, facade } = setup();
    const count = (path: string) => http.expectOne(apiUrl(`/loja/banner/${path}`));
    facade.addClique(17);
    count('add').flush(null, { status: 500, statusText: 'Falha' });
    // This tap is counted only if the effect survived the error of the previous one.
    facade.addClique(18);
    expect(count('add').request.body).toEqual({ id: 18 });
    facade.addCliqueHomeOmni(19);
    // The home banners use another path, and send the id as `bannerId` instead of `id`.
    expect(count('home/add').request.body).toEqual({ bannerId: 19 });
  });
});
