/*
 * Shows the list of the store's pages and opens the one that the customer presses. The list comes
 * from the state through signals, and the pressed page comes back as an event. Its `tipo` then
 * decides between the app's router and the iframe service.
 */
import { Component, inject } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { Router } from '@angular/router';
import { type PaginaInstitucional } from '@app/core/models/pagina-institucional';
import { TipoLink } from '@app/core/models/tabelas/tipo-link';
import { ListaPaginasComponent } from '@app/home-content/pages/institucional/lista-paginas.component';
import { IframeService } from '@app/shell/iframe/iframe.service';
import { InstitucionalFacade } from '@app/state/catalogue-customer/institucional/institucional.facade';

@Component({
  selector: 'qor-lista-institucional-container',
  imports: [ListaPaginasComponent],
  template: `
    <qor-lista-paginas
      class="qor-page-content"
      [paginas]="paginas()"
      [naoLidas]="naoLidas()"
      (cardClick)="redirectToPage($event)"
      (tentarDeNovo)="institucionalFacade.getPaginasInstitucionais()"
    />
  `,
})
export class ListaInstitucionalContainerComponent {
  private readonly router = inject(Router);
  private readonly iframeService = inject(IframeService);
  protected readonly institucionalFacade = inject(InstitucionalFacade);

  protected readonly paginas = toSignal(this.institucionalFacade.paginas$, { initialValue: [] });
  protected readonly naoLidas = toSignal(this.institucionalFacade.hasError$, { initialValue: false });

  /**
   * Ionic calls this whenever the screen is about to be shown, also on the way back to a screen
   * kept in the stack. A constructor would load the list only once.
   */
  ionViewWillEnter(): void {
    this.institucionalFacade.getPaginasInstitucionais();
  }

  protected redirectToPage({ tipo, slug, link }: PaginaInstitucional): void {
    // `sobre` is in the table and goes to `/sobre`; a slug such as `trocas` isn't, and goes to
    // `/institucional/pagina/trocas`. `ROTAS` can stand below the class because it is read only on
    // a press, when the module has been evaluated.
    if (tipo === TipoLink.INTERNA) void this.router.navigate(ROTAS[slug] ?? ['/institucional/pagina', slug]);
    else void this.iframeService.open(link, { navigateHomeOnClose: false });
  }
}

/** The routes of pages that offer more than a text, by slug. */
const ROTAS: Record<string, string[]> = {
  'simulador-de-frete': ['/institucional/simulador-de-frete'],
  sobre: ['/sobre'],
};
