/*
 * Tests the informational pages through the facade, with the real effects, reducer and selectors.
 * Only the branch and the HTTP back end are replaced. One successful read is followed by a failed
 * one, and the selectors are checked after both.
 */
import { HttpTestingController } from '@angular/common/http/testing';
import { TestBed } from '@angular/core/testing';
import { EffectsModule } from '@ngrx/effects';
import { StoreModule } from '@ngrx/store';
import { firstValueFrom, of } from 'rxjs';
import { FilialFacade } from '@app/state/catalogue-customer/filial/filial.facade';
import { InstitucionalFacade } from '@app/state/catalogue-customer/institucional/institucional.facade';
import { InstitucionalStateModule } from '@app/state/catalogue-customer/institucional/institucional.module';
import { provideBackEnds, wsUrl } from '@app/testing/back-ends';

/**
 * The 1 at the end is the id of the branch that the `FilialFacade` below provides.
 */
const paginasUrl = wsUrl('/loja/paginas/index/1');

it("pages about the store begin with the branch's own text, and outlast a failure", async () => {
  TestBed.configureTestingModule({
    imports: [StoreModule.forRoot({}), EffectsModule.forRoot(), InstitucionalStateModule],
    providers: [
      provideBackEnds(),
      { provide: FilialFacade, useValue: { filial$: of({ id: 1, texto_rodape: '<p>Desde 1950</p>' }) } },
    ],
  });
  const facade = TestBed.inject(InstitucionalFacade);
  const http = TestBed.inject(HttpTestingController);
  // Each page has a different role: the first is the privacy policy, and the third must be missing
  // from `paginasSite$`.
  const paginas = [
    { id: 1, slug: 'politica-de-privacidade', aplicacao: 'todos' },
    { id: 2, slug: 'trocas', aplicacao: 'site' },
    { id: 3, slug: 'ajuda', aplicacao: 'aplicativo' },
  ];

  facade.getPaginasInstitucionais();
  http.expectOne(paginasUrl).flush({ paginas });
  // This second read fails, so the expectations below also prove that a failure keeps the pages of
  // the first read.
  facade.getPaginasInstitucionais();
  http.expectOne(paginasUrl).flush(null, { status: 500, statusText: 'Error' });

  const [sobre, ...others] = await firstValueFrom(facade.paginas$);
  expect(sobre).toMatchObject({ id: 99, titulo: 'Sobre', slug: 'sobre', conteudo: '<p>Desde 1950</p>' });
  expect(others).toEqual(paginas);
  // Page 99 is missing because it has no `aplicacao`, and page 3 because its value is
  // 'aplicativo'.
  expect((await firstValueFrom(facade.paginasSite$)).map(({ id }) => id)).toEqual([1, 2]);
  expect(await firstValueFrom(facade.politicaConhecida$)).toEqual(paginas[0]);
});
