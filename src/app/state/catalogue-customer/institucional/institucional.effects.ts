/*
 * Reads the informational pages of the current branch whenever they are requested, and answers
 * with a success or a failure action. The branch supplies both the id for the web service and the
 * text of an extra page, which is put before the pages received.
 */
import { inject, Injectable } from '@angular/core';
import { Actions, createEffect, ofType } from '@ngrx/effects';
import { switchMap } from 'rxjs';
import { type Filial } from '@app/core/models/filial';
import { type PaginaInstitucional } from '@app/core/models/pagina-institucional';
import { TipoLink } from '@app/core/models/tabelas/tipo-link';
import { InstitucionalWsService } from '@app/core/ws/clients/institucional-ws.service';
import { attachLatest } from '@app/state/base/attach-latest';
import { mapLeitura } from '@app/state/base/map-leitura';
import { FilialFacade } from '@app/state/catalogue-customer/filial/filial.facade';
import { InstitucionalActions } from '@app/state/catalogue-customer/institucional/institucional.actions';

@Injectable()
export class InstitucionalEffects {
  private readonly actions$ = inject(Actions);
  private readonly institucionalWsService = inject(InstitucionalWsService);
  private readonly filialFacade = inject(FilialFacade);

  getPaginasInstitucionais$ = createEffect(() =>
    this.actions$.pipe(
      ofType(InstitucionalActions.getPaginasInstitucionais),
      attachLatest(this.filialFacade.filial$),
      switchMap(([, filial]) =>
        this.institucionalWsService.getPaginasInstitucionais(filial.id).pipe(
          mapLeitura({
            // The list has at least one page even if the service returns none.
            // `politicaConhecida$` in the facade relies on this: it takes a length above 0 to mean
            // that the pages have been read.
            next: ({ paginas }) =>
              InstitucionalActions.getPaginasInstitucionaisSuccess({ paginas: [sobre(filial), ...paginas] }),
            error: (error) => InstitucionalActions.getPaginasInstitucionaisFailure({ error }),
          }),
        ),
      ),
    ),
  );
}

/**
 * This page has no `aplicacao`, so `getPaginasSite` leaves it out.
 */
const sobre = ({ id, texto_rodape }: Filial): PaginaInstitucional => ({
  id: 99,
  filial_id: id,
  titulo: 'Sobre',
  slug: 'sobre',
  conteudo: texto_rodape,
  exibir_aplicativo: true,
  tipo: TipoLink.INTERNA,
});
