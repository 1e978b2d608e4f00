/*
 * Tests the state for the terms of use through its facade, with the real reducer and effects, a
 * mocked back end and a stubbed branch. The tests decide when the branch and each answer arrive,
 * which shows what waits for what: the read for the branch, the approval for the terms, and the
 * redirect for the end of the payment.
 */
import { HttpTestingController } from '@angular/common/http/testing';
import { TestBed } from '@angular/core/testing';
import { provideRouter, Router } from '@angular/router';
import { EffectsModule } from '@ngrx/effects';
import { StoreModule } from '@ngrx/store';
import { firstValueFrom, of, ReplaySubject } from 'rxjs';
import { type Filial } from '@app/core/models/filial';
import { CompraEmProcessoFacade } from '@app/state/cart-checkout/compra-em-processo/compra-em-processo.facade';
import { FilialFacade } from '@app/state/catalogue-customer/filial/filial.facade';
import { TermosDeUsoStateModule } from '@app/state/catalogue-customer/termos-de-uso/termos-de-uso.module';
import { TermosUsoFacade } from '@app/state/catalogue-customer/termos-de-uso/termos-uso.facade';
import { apiUrl, provideBackEnds } from '@app/testing/back-ends';
import { naPagina, pausa } from '@app/testing/visit';

/**
 * The 1 in both addresses is the id of the branch that `branchArrives` emits.
 */
const termosUrl = apiUrl('/filial/1/loja/termos_uso/vigente');
const pendenteUrl = apiUrl('/filial/1/loja/termos_uso/aprovacao_pendente');

describe('terms of use', () => {
  const setup = () => {
    // Replays the branch to late subscribers, so it doesn't matter whether it arrives before or
    // after the first action. Until `branchArrives` is called, the branch is unknown.
    const filial$ = new ReplaySubject<Partial<Filial>>(1);
    // `criando$` is fixed at false, so in these tests just the current page can hold the redirect
    // back. The catch-all route lets the router accept any address without real pages.
    TestBed.configureTestingModule({
      imports: [StoreModule.forRoot({}), EffectsModule.forRoot(), TermosDeUsoStateModule],
      providers: [
        provideBackEnds(),
        { provide: FilialFacade, useValue: { filial$ } },
        { provide: CompraEmProcessoFacade, useValue: { criando$: of(false) } },
        provideRouter([{ path: '**', children: [] }]),
      ],
    });
    return {
      facade: TestBed.inject(TermosUsoFacade),
      http: TestBed.inject(HttpTestingController),
      branchArrives: () => filial$.next({ id: 1 }),
      router: TestBed.inject(Router),
    };
  };

  it('load once the branch is known', async () => {
    const { facade, http, branchArrives } = setup();

    facade.getTermosUso();
    http.expectNone(termosUrl);
    branchArrives();
    // The request is open and unanswered at this point, so loading must be true.
    expect(await firstValueFrom(facade.loading$)).toBe(true);

    http.expectOne(termosUrl).flush({ data: { id: 5, texto: '<p>Termos</p>' } });
    expect(await firstValueFrom(facade.termosUso$)).toEqual({ id: 5, texto: '<p>Termos</p>' });
    expect(await firstValueFrom(facade.loading$)).toBe(false);
  });

  it('that wait for approval take the customer to their page once nothing is being paid', async () => {
    const { facade, http, branchArrives, router } = setup();
    await router.navigateByUrl('/pagamento');
    branchArrives();

    facade.aprovarTermosUso(); // the approval is sent only after the terms have loaded
    facade.getTermosUso();
    http.expectOne(termosUrl).flush({ data: { id: 5, texto: '' } });
    facade.getAprovacaoPendente();
    http.expectOne(pendenteUrl).flush({ data: true });
    expect(await firstValueFrom(facade.aprovacaoPendente$)).toBe(true);
    // Leaves time for a redirect that must not come while the customer is on the payment page.
    await pausa(20);
    expect(router.url).toBe('/pagamento');
    // Leaving the payment page releases the waiting redirect, without another answer from the back
    // end.
    await router.navigateByUrl('/loja');
    await naPagina('/termos-uso?page=atualizacao');

    // The approval from the start of the test went out when the terms arrived and is still
    // unanswered. `exhaustMap` therefore ignores this one, and `expectOne` finds a single POST.
    facade.aprovarTermosUso();
    http.expectOne({ method: 'POST', url: apiUrl('/loja/termos_uso/5/aprovar') }).flush({ data: {} });
    expect(await firstValueFrom(facade.aprovacaoPendente$)).toBe(false);
    // No request is left, so an approval that was answered didn't ask again whether it is pending.
    http.verify();
  });

  it("keep the server's message when a call fails, and go on working", async () => {
    const { facade, http, branchArrives } = setup();
    branchArrives();

    facade.getAprovacaoPendente();
    http.expectOne(pendenteUrl).flush({ error: 'Sem termos' }, { status: 404, statusText: 'Not Found' });
    expect(await firstValueFrom(facade.error$)).toBe('Sem termos');

    // This works only if the failure before hasn't ended the effect. The success must also remove
    // the old message.
    facade.getAprovacaoPendente();
    http.expectOne(pendenteUrl).flush({ data: false });
    expect(await firstValueFrom(facade.error$)).toBeNull();
  });
});
