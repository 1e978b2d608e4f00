/*
 * Tests the start of the app with the real state modules of the record, the `filial`, the
 * parameters and the buckets, so that one `init` runs the whole chain. Only the HTTP answers and
 * `AppUpdateService` are replaced. Each test answers the requests in the order in which the app
 * sends them: the record first, then the `filial`, then whatever needs the `filial`.
 */
import { HttpTestingController } from '@angular/common/http/testing';
import { TestBed } from '@angular/core/testing';
import { Capacitor } from '@capacitor/core';
import { EffectsModule } from '@ngrx/effects';
import { StoreModule } from '@ngrx/store';
import { combineLatest, firstValueFrom, map, merge } from 'rxjs';
import { avisarDeVolta } from '@app/core/device/de-volta';
import { type Environment } from '@app/core/environment/environment';
import { AppUpdateService } from '@app/core/native/app-update.service';
import { AplicativoFacade } from '@app/state/catalogue-customer/aplicativo/aplicativo.facade';
import { AplicativoStateModule } from '@app/state/catalogue-customer/aplicativo/aplicativo.module';
import { InicioFalhouService } from '@app/state/catalogue-customer/aplicativo/inicio-falhou.service';
import { BucketsFacade } from '@app/state/catalogue-customer/buckets/buckets.facade';
import { BucketsStateModule } from '@app/state/catalogue-customer/buckets/buckets.module';
import { FilialFacade } from '@app/state/catalogue-customer/filial/filial.facade';
import { FilialStateModule } from '@app/state/catalogue-customer/filial/filial.module';
import { ParametrosFacade } from '@app/state/catalogue-customer/parametros/parametros.facade';
import { ParametrosStateModule } from '@app/state/catalogue-customer/parametros/parametros.module';
import { apiUrl, provideBackEnds } from '@app/testing/back-ends';
import { espero } from '@app/testing/espero';

/**
 * Two ids are in play: the record names the `filial` as 11, which the URL of the second request
 * uses, and the answer to that request gives it the id 1, which later requests use.
 */
const aplicativoUrl = 'https://servicos.example/aplicativos/7';
const filialUrl = apiUrl('/loja/omnichannel/11');
const aplicativo = { filiais: [{ id: 11 }], revisao: true };
const naLoja = {
  filial: { id: 1 },
  parametros: { exige_autenticacao: false },
  localizacaoArquivos: [{ model: 'Produto', localizacao: 'https://fotos.example' }],
  possui_loja_autonoma: false,
};

describe('app record', () => {
  // `environment` overrides single settings, such as `idAplicativo`. The two mocks are returned so
  // that a test can check how they were called.
  const setup = (environment: Partial<Environment> = {}) => {
    const abrirLoja = vi.fn().mockResolvedValue(undefined);
    const possuiVersaoObrigatoriaDisponivel = vi.fn().mockResolvedValue(true);
    TestBed.configureTestingModule({
      imports: [
        StoreModule.forRoot({}),
        EffectsModule.forRoot(),
        AplicativoStateModule,
        FilialStateModule,
        ParametrosStateModule,
        BucketsStateModule,
      ],
      providers: [
        provideBackEnds(environment),
        {
          provide: AppUpdateService,
          useValue: {
            // Returns null when the record sets no minimum version, as the shared `aplicativo`
            // does.
            getVersaoMinimaPlataforma: ({ versao_min_android = null }) => versao_min_android,
            possuiVersaoObrigatoriaDisponivel,
            abrirLoja,
          },
        },
      ],
    });
    // The first `inject` creates the test module and with it the effects, so they are listening
    // before a test dispatches anything.
    const facade = TestBed.inject(AplicativoFacade);
    const http = TestBed.inject(HttpTestingController);
    return { facade, http, abrirLoja, possuiVersaoObrigatoriaDisponivel };
  };

  it('leads to the branch, which finds its parameters and file locations in place', () => {
    const { facade, http } = setup();
    const { filial$ } = TestBed.inject(FilialFacade);
    const { exigeAutenticacao$ } = TestBed.inject(ParametrosFacade);
    const { bucketProduto$ } = TestBed.inject(BucketsFacade);
    const seen: unknown[] = [];
    // `combineLatest` emits only when all three streams have a value. The single entry expected in
    // `seen` shows that no default or incomplete combination came before the final one.
    combineLatest([exigeAutenticacao$, bucketProduto$, filial$])
      .pipe(map(([exige, bucket, { id }]) => [exige, bucket, id]))
      .subscribe((all) => seen.push(all));

    facade.init();
    http.expectOne(aplicativoUrl).flush({ success: true, data: { aplicativo } });
    http.expectOne(filialUrl).flush({ success: true, data: naLoja });
    expect(seen).toEqual([[false, 'https://fotos.example', 1]]);
  });

  it.each([
    ['a refusal without a reason', { success: false }, 200],
    ['a record without a branch', { success: true, data: { aplicativo: { filiais: [] } } }, 200],
    [
      'a record of several branches',
      { success: true, data: { aplicativo: { filiais: [{ id: 11 }, { id: 12 }] } } },
      200,
    ],
    ['a failed request', null, 503],
  ])('closes the store after %s', async (_, reply, status) => {
    const { facade, http } = setup();
    facade.init();
    // A `null` body with status 503 takes the error path of `mapAplicativo`; the replies with
    // status 200 take the `next` path and fail its check.
    http.expectOne(aplicativoUrl).flush(reply, { status, statusText: 'Status' });
    // Subscribing after the failure still works, because `InicioFalhouService` replays the latest
    // one.
    expect(await firstValueFrom(TestBed.inject(InicioFalhouService).recusa$)).toEqual({ rota: 'app', error: status });
    // Fails if a request is still open, which shows that the `filial` wasn't requested after an
    // unusable record.
    http.verify();
  });

  it('is not asked for where the build names no app', async () => {
    // 0 is falsy, so `init$` emits the failure without calling the API.
    const { facade, http } = setup({ idAplicativo: 0 });
    facade.init();
    expect(await firstValueFrom(facade.error$)).toBe('ID do aplicativo não encontrado.');
    http.verify();
  });

  it('and the branch are asked for until they come', async () => {
    const { facade, http } = setup();
    const { recusa$, semResposta$ } = TestBed.inject(InicioFalhouService);
    const falhas: unknown[] = [];
    // Subscribes before the first failure, because the service replays only one and this test
    // expects two. `merge` keeps them in the order in which they occur.
    merge(recusa$, semResposta$).subscribe((falha) => falhas.push(falha));
    facade.init();
    // A network error without an answer gives status 0, so it arrives through `semResposta$`.
    http.expectOne(aplicativoUrl).error(new ProgressEvent('error'));
    // After this signal the request must be sent again without a second `init`; otherwise the next
    // `expectOne` fails.
    avisarDeVolta();
    http.expectOne(aplicativoUrl).flush({ success: true, data: { aplicativo } });
    // A 502 counts as a refusal and arrives through `recusa$`, yet the request is repeated after
    // the next signal as well.
    http.expectOne(filialUrl).flush(null, { status: 502, statusText: 'Status' });
    avisarDeVolta();
    http.expectOne(filialUrl).flush({ success: true, data: naLoja });
    expect((await firstValueFrom(TestBed.inject(FilialFacade).filial$)).id).toBe(1);
    expect(falhas).toEqual([
      { rota: 'app', error: 0 },
      { rota: 'filial', error: 502 },
    ]);
  });

  it('that asks for a newer build leaves no way but the app store', async () => {
    // Without this, `verificarAtualizacao` returns at once, because the tests don't run on a
    // phone.
    const noAparelho = vi.spyOn(Capacitor, 'isNativePlatform').mockReturnValue(true);
    onTestFinished(() => noAparelho.mockRestore());
    // The update message is drawn inside the element with this id, so the test has to supply it
    // and remove it afterwards.
    const overlays = document.createElement('div');
    overlays.id = 'component-injector-target';
    document.body.append(overlays);
    onTestFinished(() => overlays.remove());
    const { facade, http, abrirLoja, possuiVersaoObrigatoriaDisponivel } = setup();
    facade.init();
    http
      .expectOne(aplicativoUrl)
      .flush({ success: true, data: { aplicativo: { ...aplicativo, versao_min_android: 40 } } });
    // The button can't be there right after the answer, because the update service is loaded with
    // a dynamic import first.
    const button = await espero(() => overlays.querySelector('button') ?? expect.fail('no button'));
    expect(possuiVersaoObrigatoriaDisponivel).toHaveBeenCalledWith(40);
    expect(button.textContent.trim()).toBe('Atualizar aplicativo');
    // The second click shows that the first one didn't close the message: the button stays and
    // opens the app store again.
    button.click();
    button.click();
    expect(abrirLoja).toHaveBeenCalledTimes(2);
    expect(button.isConnected).toBe(true);
  });

  it("takes the branch's configuration in, once there is a branch", async () => {
    const { facade, http } = setup();
    const configuracaoUrl = apiUrl('/build/app/configuracao/1');
    // Dispatched before there is a `filial`, so no request may go out yet. The action must not be
    // lost either: the request is expected further down without a second call.
    facade.getStoreConfig();
    http.expectNone(configuracaoUrl);

    facade.init();
    http.expectOne(aplicativoUrl).flush({ success: true, data: { aplicativo } });
    http.expectOne(filialUrl).flush({ success: true, data: naLoja });
    // The URL ends in 1, the `id` from `naLoja`, not in the 11 from the record.
    http.expectOne(configuracaoUrl).flush({ data: { versao: 1 } });
    expect(await firstValueFrom(facade.aplicativo$)).toEqual({ ...aplicativo, store_config: { versao: 1 } });
  });
});
