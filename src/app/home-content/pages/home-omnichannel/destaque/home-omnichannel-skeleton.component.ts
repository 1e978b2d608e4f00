import { Component } from '@angular/core';
import { type ConfiguracaoOmnichannel } from '@app/core/models/configuracao-omnichannel';
import { TipoVisualizacaoBanner } from '@app/core/models/tabelas/tipo-visualizacao-banner';
import { CashbackComponent } from '@app/home-content/pages/home-omnichannel/destaque/cashback.component';
import { PreenchimentoCompletoHomeComponent } from '@app/home-content/pages/home-omnichannel/destaque/preenchimento-completo-home.component';
import { CarouselHomeComponent } from '@app/home-content/pages/home-omnichannel/secoes/carousel-home.component';
import { GridHomeComponent } from '@app/home-content/pages/home-omnichannel/secoes/grid-home.component';

/**
 * The sections read `banners` even while loading, so it must be a list, though an empty one.
 */
const secao = (tipo_visualizacao: ConfiguracaoOmnichannel['tipo_visualizacao']): ConfiguracaoOmnichannel => ({
  tipo_visualizacao,
  banners: [],
});

@Component({
  selector: 'qor-home-omnichannel-skeleton',
  imports: [CarouselHomeComponent, CashbackComponent, GridHomeComponent, PreenchimentoCompletoHomeComponent],
  template: `
    <qor-preenchimento-completo-home isLoading [configuracao]="configuracoes.poster" />
    <qor-cashback isLoading />
    <qor-carousel-home isLoading [configuracao]="configuracoes.carousel" />
    <qor-grid-home isLoading [configuracao]="configuracoes.quadrados" />
    <qor-grid-home isLoading last [configuracao]="configuracoes.faixas" />
  `,
  host: { 'aria-hidden': 'true' },
})
export class HomeOmnichannelSkeletonComponent {
  /**
   * The carousel needs all three sizes, or `CarouselHomeComponent` draws no strip; 200 by 200
   * gives square slides. Two columns produce four square blocks, one column three flat ones.
   */
  protected readonly configuracoes = {
    poster: secao({ id: TipoVisualizacaoBanner.PREENCHIMENTO_COMPLETO }),
    carousel: secao({
      id: TipoVisualizacaoBanner.VERTICAL,
      itens_por_pagina: 1,
      altura_max: 200,
      largura: 200,
    }),
    quadrados: secao({ id: TipoVisualizacaoBanner.GRID, grid: { qt_colunas: 2 } }),
    faixas: secao({ id: TipoVisualizacaoBanner.GRID, grid: { qt_colunas: 1 } }),
  };
}
