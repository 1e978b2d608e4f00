/*
 * Shows a section's banners as a strip inside `qor-secao-home`. `carousel` gathers the slides and
 * their sizes into one value, or gives null if no strip can be drawn. The template uses that value
 * twice, to draw the strip and to set `temBanners`, so the two can't disagree.
 */
import { booleanAttribute, Component, computed, input } from '@angular/core';
import { type ConfiguracaoOmnichannel } from '@app/core/models/configuracao-omnichannel';
import { CarouselComponent } from '@app/home-content/banners/carousel.component';
import { SecaoHomeComponent } from '@app/home-content/pages/home-omnichannel/secoes/secao-home.component';

@Component({
  selector: 'qor-carousel-home',
  imports: [CarouselComponent, SecaoHomeComponent],
  template: `
    <qor-secao-home
      [configuracao]="configuracao()"
      [temBanners]="carousel() !== null"
      [last]="last()"
      [isLoading]="isLoading()"
    >
      @if (carousel(); as banners) {
        <qor-carousel
          isHomeOmni
          [style.--banner-ratio]="banners.configuracoes.largura / banners.configuracoes.altura"
          [slides]="banners.slides"
          [bannersPerPage]="banners.configuracoes.itens_por_pagina"
          [isLoading]="isLoading()"
        />
      }
    </qor-secao-home>
  `,
  styles: `
    /* The strip reaches the edges of the screen, beyond the margins of the section. */
    qor-carousel {
      --strip-edge: 0.938rem;

      margin-inline: calc(-1 * var(--strip-edge));
    }
  `,
})
export class CarouselHomeComponent {
  readonly configuracao = input.required<ConfiguracaoOmnichannel>();
  readonly last = input(false, { transform: booleanAttribute });
  readonly isLoading = input(false, { transform: booleanAttribute });

  protected readonly carousel = computed(() => {
    const { banners, tipo_visualizacao } = this.configuracao();
    const { descricao, itens_por_pagina, altura_max: altura, largura } = tipo_visualizacao;
    // A missing or zero size rules out the strip; a height of 0 would also break the ratio, which
    // is width divided by height (300 by 150 gives 2). An empty list is accepted during loading,
    // so that the placeholder can be drawn.
    if (!itens_por_pagina || !altura || !largura || !(banners.length || this.isLoading())) return null;
    return { slides: banners, configuracoes: { descricao, largura, altura, itens_por_pagina } };
  });
}
