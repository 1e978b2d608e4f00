/*
 * Shows the types of delivery or pick-up and keeps no state of its own. The container passes in
 * the list, the selected type and the flags for loading and failure, and it reacts when this
 * component reports a chosen type, a retry or a step back.
 */
import { booleanAttribute, Component, computed, input, output } from '@angular/core';
import { SelectableCardSkeletonComponent } from '@app/cart-delivery/pages/entrega-retirada/tipos/selectable-card-skeleton.component';
import { getTiposEntregaOrdenados } from '@app/cart-delivery/pages/entrega-retirada/tipos/tipos-ordenados';
import { type TipoEntrega } from '@app/core/models/tipo-entrega';
import { dinheiro } from '@app/core/shared/pipes/dinheiro';
import { ValorFretePipe } from '@app/core/shared/pipes/valor-frete.pipe';
import { ButtonsModule } from '@app/ui-kit/buttons/buttons.module';
import { NaoLidoComponent } from '@app/ui-kit/nao-lido/nao-lido.component';
import { ScreenTitleModule } from '@app/ui-kit/screen-title/screen-title.module';
import { SelectableCardModule } from '@app/ui-kit/selectable-card/selectable-card.module';
import { SkeletonModule } from '@app/ui-kit/skeleton/skeleton.module';

@Component({
  selector: 'qor-alterar-entrega-retirada',
  imports: [
    ButtonsModule,
    NaoLidoComponent,
    ScreenTitleModule,
    SelectableCardModule,
    SelectableCardSkeletonComponent,
    SkeletonModule,
    ValorFretePipe,
  ],
  templateUrl: './alterar-entrega-retirada.component.html',
  styleUrl: './alterar-entrega-retirada.component.scss',
})
export class AlterarEntregaRetiradaComponent {
  readonly isLoading = input(false, { transform: booleanAttribute });
  /**
   * Stays false while the choice isn't known yet, because the container passes `isEntrega() ===
   * false`. Deliveries are listed then.
   */
  readonly isRetirada = input(false, { transform: booleanAttribute });
  readonly tiposEntrega = input<readonly TipoEntrega[]>([]);
  readonly tipoSelecionado = input<TipoEntrega | null>();
  readonly naoLidos = input(false, { transform: booleanAttribute });

  readonly tipoEntregaChange = output<TipoEntrega>();
  readonly tentarDeNovo = output();
  readonly goBackClick = output();

  protected readonly dinheiro = dinheiro;
  /**
   * `Boolean` makes a type without the flag count as a delivery. Without it, `undefined` would
   * equal neither true nor false, and the type would be missing from both lists.
   */
  protected readonly tipos = computed(() =>
    getTiposEntregaOrdenados(this.tiposEntrega()).filter(
      ({ retirada_loja }) => Boolean(retirada_loja) === this.isRetirada(),
    ),
  );
}
