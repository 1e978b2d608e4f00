/*
 * Connects the route to the state and to the page view. The slug goes two ways: as a signal it
 * picks the page out of the loaded list, and as a stream it starts the loading of that list and of
 * the page's banners. The results come back through the facades and are passed down by the
 * template. A retry loads only the list again.
 */
import { Component, computed, inject } from '@angular/core';
import { takeUntilDestroyed, toSignal } from '@angular/core/rxjs-interop';
import { ActivatedRoute } from '@angular/router';
import { distinctUntilChanged, filter, map } from 'rxjs';
import { whileInFront } from '@app/core/navigation/in-front';
import { InstitucionalComponent } from '@app/home-content/pages/institucional/institucional.component';
import { BannerFacade } from '@app/state/catalogue-customer/banner/banner.facade';
import { InstitucionalFacade } from '@app/state/catalogue-customer/institucional/institucional.facade';

/** A page that the store has written. The `slug` in the URL tells which page. */
@Component({
  selector: 'qor-institucional-container',
  imports: [InstitucionalComponent],
  template: `
    <qor-institucional
      class="qor-page-content"
      [pagina]="pagina()"
      [carousel]="banners()"
      [naoLida]="naoLida()"
      (tentarDeNovo)="institucionalFacade.getPaginasInstitucionais()"
    />
  `,
})
export class InstitucionalContainerComponent {
  protected readonly institucionalFacade = inject(InstitucionalFacade);
  private readonly bannerFacade = inject(BannerFacade);
  /**
   * Followed as a stream because the router can keep this component when only the slug changes.
   * `distinctUntilChanged` keeps a repeated slug from loading everything again.
   */
  private readonly slug$ = inject(ActivatedRoute).paramMap.pipe(
    map((params) => params.get('slug')),
    filter((slug) => slug !== null),
    distinctUntilChanged(),
  );

  private readonly slug = toSignal(this.slug$);
  private readonly paginas = toSignal(this.institucionalFacade.paginas$, { initialValue: [] });
  /**
   * Undefined while the list is empty or holds no page with this slug. The view then shows its
   * title bar, and the retry message if loading failed.
   */
  protected readonly pagina = computed(() => this.paginas().find(({ slug }) => slug === this.slug()));
  protected readonly naoLida = toSignal(this.institucionalFacade.hasError$, { initialValue: false });
  protected readonly banners = toSignal(this.bannerFacade.bannersInstitucionais$, { initialValue: null });

  constructor() {
    // The state holds the banners of only one page, so this page loads its own banners whenever it is shown.
    this.slug$.pipe(whileInFront(), takeUntilDestroyed()).subscribe((slug) => {
      this.institucionalFacade.getPaginasInstitucionais();
      this.bannerFacade.getBannersInstitucionais(slug);
    });
  }
}
