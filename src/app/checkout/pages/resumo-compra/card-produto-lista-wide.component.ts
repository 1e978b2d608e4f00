/*
 * The card for a cart line on wide screens. It takes its class members from
 * CardProdutoListaComponent, and adds its own template, its own styles and a flag for the last
 * line.
 */
import { booleanAttribute, Component, input } from '@angular/core';
import { CardProdutoListaComponent } from '@app/catalogue/presentation/item-carrinho/card-produto-lista.component';
import { CardProdutoObservacaoComponent } from '@app/catalogue/presentation/item-carrinho/card-produto-observacao.component';
import { TagComponent } from '@app/catalogue/presentation/tag/tag.component';
import { QuantidadeUnidadeDiferenteProdutoPipe } from '@app/core/shared/pipes/quantidade-unidade-diferente-produto.pipe';
import { ImageModule } from '@app/ui-kit/image/image.module';
import { SpinModule } from '@app/ui-kit/spin/spin.module';

/**
 * Inputs and outputs are inherited from the base class, but the settings in its decorator are not.
 * Each component and pipe that this template uses must therefore be listed here, even if the base
 * class lists it too.
 */
@Component({
  selector: 'qor-card-produto-lista-wide',
  imports: [
    CardProdutoObservacaoComponent,
    ImageModule,
    QuantidadeUnidadeDiferenteProdutoPipe,
    SpinModule,
    TagComponent,
  ],
  templateUrl: './card-produto-lista-wide.component.html',
  styleUrl: './card-produto-lista-wide.component.scss',
})
export class CardProdutoListaWideComponent extends CardProdutoListaComponent {
  /** True for the last line of a department, which has no divider below. */
  readonly last = input(false, { transform: booleanAttribute });
}
