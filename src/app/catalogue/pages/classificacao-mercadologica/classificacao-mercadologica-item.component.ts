import { booleanAttribute, Component, input } from '@angular/core';
import { type ClassificacaoMercadologica } from '@app/core/models/classificacao-mercadologica';
import { ImageSizes } from '@app/ui-kit/image/image-sizes';
import { ImageModule } from '@app/ui-kit/image/image.module';

@Component({
  selector: 'qor-classificacao-mercadologica-item',
  imports: [ImageModule],
  template: `
    <qor-image customSize [imageUrl]="item()?.imagem" [alt]="''" [size]="sizes.sm" />
    <span>{{ item()?.descricao }}</span>
  `,
  styles: `
    :host {
      --lado: 24px;

      display: flex;
      min-height: 3rem;
      align-items: center;
      padding: 0.5rem 0.75rem;
      border-radius: 8px;
      color: var(--qor-color-first-default-main);
      gap: 0.75rem;
    }

    :host(.qor-lista-departamento) {
      background: var(--qor-color-fourth-default-main);
    }

    :host(.qor-lista-sessao) {
      --lado: 50px;

      border: 1px solid var(--qor-color-fourth-default-main);
    }

    qor-image {
      --qor-img-width: var(--lado);
      --qor-img-height: var(--lado);

      width: var(--lado);
      height: var(--lado);
      flex: none;
    }

    span {
      overflow: hidden;
      text-overflow: ellipsis;
      white-space: nowrap;
    }
  `,
  host: { '[class.qor-lista-departamento]': 'isDepartamento()', '[class.qor-lista-sessao]': '!isDepartamento()' },
})
export class ClassificacaoMercadologicaItemComponent {
  readonly isDepartamento = input(true, { transform: booleanAttribute });
  readonly item = input<ClassificacaoMercadologica>();

  protected readonly sizes = ImageSizes;
}
