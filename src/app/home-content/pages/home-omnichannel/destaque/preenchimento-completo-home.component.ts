/*
 * Connects a section's configuration to the poster carousel: it takes out the banners, passes them
 * on with the loading flag, and adds the space below.
 */
import { booleanAttribute, Component, input } from '@angular/core';
import { type ConfiguracaoOmnichannel } from '@app/core/models/configuracao-omnichannel';
import { CarouselFullscreenComponent } from '@app/home-content/pages/home-omnichannel/destaque/carousel-fullscreen.component';

@Component({
  selector: 'qor-preenchimento-completo-home',
  imports: [CarouselFullscreenComponent],
  template: `<qor-carousel-fullscreen [slides]="configuracao().banners" [isLoading]="isLoading()" />`,
  styles: `
    :host {
      display: block;
      margin-bottom: 1rem;

      &:empty {
        margin: 0;
      }
    }
  `,
})
export class PreenchimentoCompletoHomeComponent {
  /**
   * Required even while loading, because the template reads `banners` from it in both states.
   */
  readonly configuracao = input.required<ConfiguracaoOmnichannel>();
  readonly isLoading = input(false, { transform: booleanAttribute });
}
