/*
 * Arranges banners in columns of equal width, or grey blocks in the same grid while they load. The
 * number of columns reaches the CSS as `--colunas` and also decides the shape reserved for a
 * picture: three times as wide as high in one column, square in several. Without banners the host
 * is empty and hidden, so it takes up no space.
 */
import { booleanAttribute, Component, computed, input } from '@angular/core';
import { type BannerSlide } from '@app/core/models/banner';
import { BannerImagemComponent } from '@app/home-content/banners/banner-imagem.component';
import { SkeletonModule } from '@app/ui-kit/skeleton/skeleton.module';

/** The placeholders that are shown while banners load: their number and height, for each number of columns. */
const ESPERA: Record<number, { quantidade: number; altura: string }> = {
  1: { quantidade: 3, altura: '100px' },
  2: { quantidade: 4, altura: 'calc(50vw - 1.2rem)' },
};

@Component({
  selector: 'qor-grid-banner',
  imports: [BannerImagemComponent, SkeletonModule],
  template: `
    @if (isLoading()) {
      @if (espera(); as blocos) {
        <div class="grade" [style.--colunas]="numeroDeColunas()">
          <ng-container
            *qorSkeleton="true; repeat: blocos.quantidade; width: '100%'; height: blocos.altura; radius: '5px'"
          />
        </div>
      }
    } @else if (banners().length) {
      <div class="grade" [class.quadrados]="numeroDeColunas() > 1" [style.--colunas]="numeroDeColunas()">
        @for (banner of banners(); track banner.id) {
          <qor-banner-imagem [banner]="banner" [isHomeOmni]="true" [clienteLogado]="clienteLogado()" />
        }
      </div>
    }
  `,
  styles: `
    :host {
      display: block;

      &:empty {
        display: none;
      }
    }

    .grade {
      display: grid;
      gap: 0.5rem;
      grid-template-columns: repeat(var(--colunas), minmax(0, 1fr));
    }

    /* Reserves the shape of a banner while its picture loads. */
    qor-banner-imagem ::ng-deep .placeholder {
      aspect-ratio: 3;
    }

    .quadrados qor-banner-imagem ::ng-deep .placeholder {
      aspect-ratio: 1;
    }
  `,
})
export class GridBannerComponent {
  /**
   * The `id` of a banner is its key in the loop, so it should be unique within the list.
   */
  readonly banners = input<BannerSlide[]>([]);
  readonly numeroDeColunas = input(1);
  readonly clienteLogado = input(false, { transform: booleanAttribute });
  readonly isLoading = input(false, { transform: booleanAttribute });

  protected readonly espera = computed(() => ESPERA[this.numeroDeColunas()]);
}
