import { booleanAttribute, Component, computed, input } from '@angular/core';
import { type ConfiguracaoOmnichannel } from '@app/core/models/configuracao-omnichannel';
import { GridBannerComponent } from '@app/home-content/pages/home-omnichannel/secoes/grid-banner.component';
import { LinkTitleComponent } from '@app/home-content/pages/home-omnichannel/secoes/link-title.component';

/** Banners in columns. */
@Component({
  selector: 'qor-grid-home',
  imports: [GridBannerComponent, LinkTitleComponent],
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
        <qor-grid-banner
          [banners]="secao.banners"
          [numeroDeColunas]="secao.tipo_visualizacao.grid?.qt_colunas || 1"
          [clienteLogado]="clienteLogado()"
          [isLoading]="isLoading()"
        />
        @if (!last()) {
          <div class="qor-divider"></div>
        }
      </section>
    }
  `,
  styleUrl: './secao.scss',
})
export class GridHomeComponent {
  readonly configuracao = input.required<ConfiguracaoOmnichannel>();
  readonly last = input(false, { transform: booleanAttribute });
  readonly clienteLogado = input(false, { transform: booleanAttribute });
  readonly isLoading = input(false, { transform: booleanAttribute });

  protected readonly isShown = computed(() => {
    const { banners, link, descricao } = this.configuracao();
    return this.isLoading() || banners.length > 0 || Boolean(link && descricao);
  });
}
