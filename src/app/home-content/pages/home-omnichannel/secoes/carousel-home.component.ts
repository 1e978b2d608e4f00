import { booleanAttribute, Component, computed, input } from '@angular/core';
import { type ConfiguracaoOmnichannel } from '@app/core/models/configuracao-omnichannel';
import { CarouselComponent } from '@app/home-content/banners/carousel.component';
import { LinkTitleComponent } from '@app/home-content/pages/home-omnichannel/secoes/link-title.component';

/** Banners in a strip. */
@Component({
  selector: 'qor-carousel-home',
  imports: [CarouselComponent, LinkTitleComponent],
  template: `
    @let secao = configuracao();
    @if (isShown()) {
      <section>
        <qor-link-title
          [title]="secao.descricao"
          [subtitle]="secao.subtitulo"
          [icon]="secao.icone"
          [route]="secao.link"
          [iframe]="secao.iframe"
          [isLoading]="isLoading()"
        />
        @if (carousel(); as banners) {
          <qor-carousel
            isHomeOmni
            [style.--banner-ratio]="banners.configuracoes.largura / banners.configuracoes.altura"
            [slides]="banners.slides"
            [bannersPerPage]="banners.configuracoes.itens_por_pagina"
            [isLoading]="isLoading()"
          />
        }
        @if (!last()) {
          <div class="qor-divider"></div>
        }
      </section>
    }
  `,
  styleUrl: './secao.scss',
})
export class CarouselHomeComponent {
  readonly configuracao = input.required<ConfiguracaoOmnichannel>();
  readonly last = input(false, { transform: booleanAttribute });
  readonly isLoading = input(false, { transform: booleanAttribute });

  /** None without its measures, or without banners. */
  protected readonly carousel = computed(() => {
    const { banners, tipo_visualizacao } = this.configuracao();
    const { descricao, itens_por_pagina, altura_max: altura, largura } = tipo_visualizacao;
    if (!itens_por_pagina || !altura || !largura || !(banners.length || this.isLoading())) return null;
    return { slides: banners, configuracoes: { descricao, largura, altura, itens_por_pagina } };
  });
  protected readonly isShown = computed(() => {
    const { link, descricao } = this.configuracao();
    return this.isLoading() || this.carousel() !== null || Boolean(link && descricao);
  });
}
