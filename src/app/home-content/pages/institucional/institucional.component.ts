/*
 * Lays out one written page: the title bar, then either the content or a message with a retry
 * button. `pagina` decides which, so a page that is present is shown even if `naoLida` is true,
 * and without a page or an error only the title parts appear. Carousel, text and projected content
 * are held back together until the wait for the banners ends. After rendering, an effect goes
 * through the tables in the text.
 */
import {
  afterRenderEffect,
  booleanAttribute,
  Component,
  type ElementRef,
  input,
  output,
  viewChild,
} from '@angular/core';
import { toObservable } from '@angular/core/rxjs-interop';
import { filter } from 'rxjs';
import { type BannerCarousel } from '@app/core/models/banner';
import { type PaginaInstitucional } from '@app/core/models/pagina-institucional';
import { aguardar } from '@app/core/shared/aguardar';
import { CarouselComponent } from '@app/home-content/banners/carousel.component';
import { NaoLidoComponent } from '@app/ui-kit/nao-lido/nao-lido.component';
import { ScreenTitleModule } from '@app/ui-kit/screen-title/screen-title.module';

/** Shows title, banners and text of a page that the store has written, and the projected content below the text. */
@Component({
  selector: 'qor-institucional',
  imports: [CarouselComponent, NaoLidoComponent, ScreenTitleModule],
  template: `
    <!-- Shows the title bar even if the page doesn't exist, so that the customer can go back. -->
    <qor-screen-title #bar leftIcon="icon-arrow_back" leftIconColor="secondary" [title]="pagina()?.titulo ?? ''" />
    <div class="column">
      <qor-wide-title [bar]="bar" />
      @if (pagina(); as atual) {
        @if (!aguardaBanners()) {
          @let banners = carousel();
          @if (banners?.slides.length) {
            <qor-carousel
              type="md"
              [slides]="banners.slides"
              [bannersPerPage]="banners.configuracoes?.itens_por_pagina"
            />
          }
          @if (atual.conteudo) {
            <article #texto class="qor-formatted-text" [innerHTML]="atual.conteudo"></article>
          }
          <ng-content />
        }
      } @else if (naoLida()) {
        <qor-nao-lido text="Não foi possível carregar a página." (tentarDeNovo)="tentarDeNovo.emit()" />
      }
    </div>
  `,
  styles: `
    :host {
      display: block;
    }

    qor-wide-title,
    qor-carousel {
      margin-bottom: 1rem;
    }

    .column {
      max-width: 50rem;
      margin: 0 auto;
      padding: 1rem 0.938rem;
    }
  `,
})
export class InstitucionalComponent {
  readonly pagina = input<PaginaInstitucional>();
  /**
   * Null means that no banners have arrived yet. A carousel without slides is an answer too: the
   * object passes `filter(Boolean)`, and the text appears with no carousel above it.
   */
  readonly carousel = input<BannerCarousel | null>(null);
  readonly naoLida = input(false, { transform: booleanAttribute });

  readonly tentarDeNovo = output();

  /**
   * True until the banners have loaded, but for 2 s at most. The banners are above the text, and would push it down.
   */
  protected readonly aguardaBanners = aguardar(toObservable(this.carousel).pipe(filter(Boolean)), 2000);

  /**
   * Undefined while the article isn't rendered: without a page, during the wait for the banners,
   * or if the page has no `conteudo`.
   */
  private readonly texto = viewChild<ElementRef<HTMLElement>>('texto');

  constructor() {
    // Makes tables that scroll sideways reachable by keyboard.
    afterRenderEffect(() => {
      // Read only to make the effect depend on the page. When another page replaces the text, the
      // article element stays the same, so `texto` alone wouldn't run the effect again.
      this.pagina();
      for (const tabela of this.texto()?.nativeElement.querySelectorAll('table') ?? []) {
        // With a `scrollWidth` of 900 and a `clientWidth` of 360, the table gets a tab stop; one
        // that fits stays out of the tab order. These widths exist only after layout, hence the
        // effect after rendering.
        if (tabela.scrollWidth > tabela.clientWidth) tabela.tabIndex = 0;
      }
    });
  }
}
