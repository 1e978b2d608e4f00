/*
 * Draws one section of the home page from its configuration: a title line, whatever the parent
 * projects into it, and a divider unless the section is the last. The parent says whether there
 * are banners and whether they are still loading. One computed value turns this into showing or
 * leaving out the whole frame, so a section with nothing to offer leaves no stray title or divider
 * behind.
 */
import { booleanAttribute, Component, computed, input } from '@angular/core';
import { type ConfiguracaoOmnichannel } from '@app/core/models/configuracao-omnichannel';
import { LinkTitleComponent } from '@app/home-content/pages/home-omnichannel/secoes/link-title.component';

/** The frame of every section: a title line, the projected banners, and a divider before the next section. */
@Component({
  selector: 'qor-secao-home',
  imports: [LinkTitleComponent],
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
        <ng-content />
        @if (!last()) {
          <div class="qor-divider"></div>
        }
      </section>
    }
  `,
  styles: `
    :host {
      display: block;
    }

    section {
      display: flex;
      max-width: 50rem;
      flex-direction: column;
      margin: 0 auto 1rem;
      padding: 0 0.938rem;
      gap: 0.75rem;
    }

    .qor-divider {
      margin-top: 0.5rem;
    }
  `,
})
export class SecaoHomeComponent {
  readonly configuracao = input.required<ConfiguracaoOmnichannel>();
  /** Without banners, a section is shown only if its title is a link. */
  readonly temBanners = input.required<boolean>();
  readonly last = input(false, { transform: booleanAttribute });
  readonly isLoading = input(false, { transform: booleanAttribute });

  protected readonly isShown = computed(() => {
    const { link, descricao } = this.configuracao();
    // Loading counts as shown, so the section keeps its place before its banners are known. Once
    // loading is over without banners, a link with an empty `descricao` gives false, and the
    // section goes away.
    return this.isLoading() || this.temBanners() || Boolean(link && descricao);
  });
}
