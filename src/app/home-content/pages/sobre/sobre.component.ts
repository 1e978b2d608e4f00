/*
 * Draws the "Sobre" page from what the parent passes in: a text as HTML, an optional link to the
 * portal, and a version line. The environment has its say too, as it supplies the portal's address
 * and tells whether the version is shown.
 */
import { booleanAttribute, Component, inject, input } from '@angular/core';
import { ENVIRONMENT } from '@app/core/environment/environment';
import { IsApp } from '@app/core/environment/tokens';
import { ScreenTitleModule } from '@app/ui-kit/screen-title/screen-title.module';

@Component({
  selector: 'qor-sobre',
  imports: [ScreenTitleModule],
  template: `
    <qor-screen-title #bar title="Sobre" leftIcon="icon-arrow_back" leftIconColor="secondary" />
    <div class="column">
      <qor-wide-title [bar]="bar" />
      <article class="qor-formatted-text" [innerHTML]="sobre()"></article>
      @if (participaTolvane() && portalUrl) {
        <p>
          Esse site também pode ser encontrado pelo
          <a target="_blank" rel="noopener" [href]="portalUrl">{{ portalUrl }}</a>
        </p>
      }
      <div class="qor-divider"></div>
      @if (isApp) {
        <p>Versão: {{ versao() }}</p>
      }
    </div>
  `,
  styles: `
    :host {
      display: block;
    }

    .column {
      display: flex;
      max-width: 50rem;
      flex-direction: column;
      margin: 0 auto;
      padding: 1rem 0.938rem;
      gap: 1rem;
    }

    a {
      color: var(--qor-color-primary-main);
      overflow-wrap: anywhere;
      text-decoration: underline;
    }
  `,
})
export class SobreComponent {
  protected readonly isApp = inject(IsApp);
  /**
   * The link needs both this address and `participaTolvane`; with only one of them the paragraph
   * is left out.
   */
  protected readonly portalUrl = inject(ENVIRONMENT).portalUrl;

  /**
   * Null or undefined leaves the article empty, while the rest of the page is still drawn.
   */
  readonly sobre = input<string | null>();
  /**
   * Drawn only if `isApp` is true, whatever the parent passes.
   */
  readonly versao = input('');
  readonly participaTolvane = input(false, { transform: booleanAttribute });
}
