/*
 * Shows delivery and pick-up as two tabs and keeps the active tab in step with the displayed
 * `forma`. That `forma` becomes a tab index, which an effect passes to the tab group. In the other
 * direction, a tab change is turned back into a `forma` and emitted, so the parent decides what is
 * selected.
 */
import { Component, computed, effect, input, output, viewChild } from '@angular/core';
import { OpcoesEntregaRetiradaComponent } from '@app/cart-delivery/pages/entrega-retirada/desktop/opcoes-entrega-retirada.component';
import { OpcoesEntregaBaseDirective } from '@app/cart-delivery/pages/entrega-retirada/opcoes/opcoes-entrega-base.directive';
import { getTiposEntregaOrdenados } from '@app/cart-delivery/pages/entrega-retirada/tipos/tipos-ordenados';
import { FormaEntrega } from '@app/core/models/tabelas/forma-entrega';
import { type TipoEntrega } from '@app/core/models/tipo-entrega';
import { TabGroupDesktopComponent } from '@app/ui-kit/tabs/tab-group-desktop.component';
import { TabsModule } from '@app/ui-kit/tabs/tabs.module';

@Component({
  selector: 'qor-tabs-entrega-retirada',
  imports: [OpcoesEntregaRetiradaComponent, TabsModule],
  templateUrl: './tabs-entrega-retirada.component.html',
  styleUrl: './tabs-entrega-retirada.component.scss',
})
export class TabsEntregaRetiradaComponent extends OpcoesEntregaBaseDirective {
  readonly tiposEntrega = input<readonly TipoEntrega[]>([]);

  readonly tipoEntregaChanged = output<TipoEntrega>();
  readonly editarEndereco = output<number>();
  readonly novoEndereco = output();

  private readonly grupo = viewChild.required(TabGroupDesktopComponent);
  /**
   * Order matters: a collapsed list of types shows only its first entry.
   */
  protected readonly tiposOrdenados = computed(() => getTiposEntregaOrdenados(this.tiposEntrega()));

  /**
   * The `forma` of each tab. If the selected store has no staff (`TIPO_AUTONOMA`), the second tab stands for that store
   * instead of a pick-up.
   */
  private readonly formas = computed(() => {
    const { TIPO_ENTREGA, TIPO_RETIRADA, TIPO_AUTONOMA } = FormaEntrega;
    return [TIPO_ENTREGA, this.formaEntregaFromState() === TIPO_AUTONOMA ? TIPO_AUTONOMA : TIPO_RETIRADA];
  });
  /**
   * 0 for delivery, 1 for any other `forma`, so an autonomous store also marks the second tab.
   */
  protected readonly indice = computed(() => Number(this.formaExibida() !== FormaEntrega.TIPO_ENTREGA));

  constructor() {
    super();
    // The required view query can't be read while the constructor runs; the effect reads it later,
    // and runs again when the index changes.
    effect(() => this.grupo().translate(this.indice()));
  }

  protected onTabChange(index: number): void {
    const forma = this.formas()[index];
    // An index without an entry in `formas` emits nothing.
    if (forma) this.formaEntregaChange.emit(forma);
  }
}
