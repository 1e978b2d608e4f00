import {
  afterRenderEffect,
  booleanAttribute,
  Component,
  type ElementRef,
  input,
  output,
  viewChild,
} from '@angular/core';
import { ListaFalhouComponent } from '@app/catalogue/presentation/listagem/lista-falhou.component';
import { type BannerCarousel } from '@app/core/models/banner';
import { type PaginaInstitucional } from '@app/core/models/pagina-institucional';
import { CarouselComponent } from '@app/home-content/banners/carousel.component';
import { ScreenTitleModule } from '@app/ui-kit/screen-title/screen-title.module';

/** Title, banners and text of a page; what else it offers stands below. */
@Component({
  selector: 'qor-institucional',
  imports: [CarouselComponent, ListaFalhouComponent, ScreenTitleModule],
  template: `
    <!-- The way back is there without a page too: it may not come, or the store may not have it. -->
    <qor-screen-title #bar leftIcon="icon-arrow_back" leftIconColor="secondary" [title]="pagina()?.titulo ?? ''" />
    <div class="column">
      <qor-wide-title [bar]="bar" />
      @if (pagina(); as atual) {
        @if (carousel(); as banners) {
          @if (banners.slides.length) {
            <qor-carousel
              type="md"
              [slides]="banners.slides"
              [bannersPerPage]="banners.configuracoes?.itens_por_pagina"
            />
          }
        }
        @if (carousel() || !aguardaBanners()) {
          @if (atual.conteudo) {
            <article #texto class="qor-formatted-text" [innerHTML]="atual.conteudo"></article>
          }
          <ng-content />
        }
      } @else if (semLeitura()) {
        <qor-lista-falhou text="Não foi possível carregar a página." (tentarDeNovo)="tentarDeNovo.emit()" />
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
  readonly carousel = input<BannerCarousel | null>(null);
  readonly aguardaBanners = input(false, { transform: booleanAttribute });
  /** The page couldn't be read. */
  readonly semLeitura = input(false, { transform: booleanAttribute });

  readonly tentarDeNovo = output();

  private readonly texto = viewChild<ElementRef<HTMLElement>>('texto');

  constructor() {
    // What is too wide scrolls: by keyboard too.
    afterRenderEffect(() => {
      this.pagina();
      for (const tabela of this.texto()?.nativeElement.querySelectorAll('table') ?? []) {
        if (tabela.scrollWidth > tabela.clientWidth) tabela.tabIndex = 0;
      }
    });
  }
}
