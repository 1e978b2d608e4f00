/*
 * Shows a department's picture above its name in a single button, and hands the department to the
 * parent when the button is pressed. The picture's side comes from `--lado`, which sets both the
 * image's own variables and its box, so that the two stay equal.
 */
import { Component, input, output } from '@angular/core';
import { type ClassificacaoMercadologica } from '@app/core/models/classificacao-mercadologica';
import { ImageSizes } from '@app/ui-kit/image/image-sizes';
import { ImageModule } from '@app/ui-kit/image/image.module';

/** A department as a small tile. */
@Component({
  selector: 'qor-categoria-item',
  imports: [ImageModule],
  template: `
    @if (item(); as categoria) {
      <button type="button" (click)="categoriaItemClick.emit(categoria)">
        <qor-image customSize alt="" [size]="imageSizes.sm" [imageUrl]="categoria.imagem" />
        <span>{{ categoria.descricao }}</span>
      </button>
    }
  `,
  styles: `
    :host {
      --lado: 35px;

      display: block;
    }

    button {
      display: flex;
      width: 100%;
      height: 100%;
      min-height: 100px;
      flex-direction: column;
      align-items: center;
      justify-content: center;
      padding: 0.5rem 0.25rem;
      border-radius: 12px;
      background: var(--qor-color-complementary-main);
      color: var(--qor-color-first-default-main);
      gap: 0.5rem;
    }

    qor-image {
      --qor-img-width: var(--lado);
      --qor-img-height: var(--lado);

      width: var(--lado);
      height: var(--lado);
    }

    span {
      display: -webkit-box;
      width: 100%;
      max-width: 7.1em;
      min-height: 30px; /* always two lines, so that the icons of a row stand level */
      overflow: hidden;
      font-size: 0.6875rem;
      line-height: 15px;
      text-align: center;
      -webkit-box-orient: vertical;
      -webkit-line-clamp: 2;
    }
  `,
})
export class CategoriaItemComponent {
  /**
   * With null or no value the template draws no button, so the host stays empty until a department
   * arrives.
   */
  readonly item = input<ClassificacaoMercadologica | null>();

  /**
   * Emits the same object that `item` holds, so the parent needs no lookup by id.
   */
  readonly categoriaItemClick = output<ClassificacaoMercadologica>();

  /**
   * A template reaches only members of its class, so the imported sizes need a field here.
   */
  protected readonly imageSizes = ImageSizes;
}
