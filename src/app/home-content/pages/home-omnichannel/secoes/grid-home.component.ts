/*
 * Puts a banner grid inside `qor-secao-home` and splits the section's configuration into the plain
 * inputs that the two need. It keeps no state of its own.
 */
import { booleanAttribute, Component, input } from '@angular/core';
import { type ConfiguracaoOmnichannel } from '@app/core/models/configuracao-omnichannel';
import { GridBannerComponent } from '@app/home-content/pages/home-omnichannel/secoes/grid-banner.component';
import { SecaoHomeComponent } from '@app/home-content/pages/home-omnichannel/secoes/secao-home.component';

@Component({
  selector: 'qor-grid-home',
  imports: [GridBannerComponent, SecaoHomeComponent],
  template: `
    @let secao = configuracao();
    <qor-secao-home
      [configuracao]="secao"
      [temBanners]="secao.banners.length > 0"
      [last]="last()"
      [isLoading]="isLoading()"
    >
      <qor-grid-banner
        [banners]="secao.banners"
        [numeroDeColunas]="secao.tipo_visualizacao.grid?.qt_colunas || 1"
        [clienteLogado]="clienteLogado()"
        [isLoading]="isLoading()"
      />
    </qor-secao-home>
  `,
})
export class GridHomeComponent {
  /**
   * `grid` can be absent from the configuration. The template then falls back to one column, and
   * does the same for 0, with which the CSS `repeat()` would be invalid.
   */
  readonly configuracao = input.required<ConfiguracaoOmnichannel>();
  readonly last = input(false, { transform: booleanAttribute });
  readonly clienteLogado = input(false, { transform: booleanAttribute });
  readonly isLoading = input(false, { transform: booleanAttribute });
}
