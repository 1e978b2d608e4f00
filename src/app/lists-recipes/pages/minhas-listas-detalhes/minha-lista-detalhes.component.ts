/*
 * Presents one shopping list with its participants and items, and reports what the customer wants
 * to do with it. The data and the flags for loading and failure come from the parent; the only
 * state kept here is the form for the name, that is, whether it is open and what it contains.
 * Confirming the form emits a changed copy of the list and closes the form at once. The saved name
 * then comes back through `lista`.
 */
import { booleanAttribute, Component, computed, input, linkedSignal, output, signal } from '@angular/core';
import { CardResumoProdutosComponent } from '@app/checkout/cards/resumo/card-resumo-produtos.component';
import { type ProdutoCompra } from '@app/core/models/item-carrinho';
import { type Lista, type ParticipanteLista } from '@app/core/models/lista';
import { type ListaItem } from '@app/core/models/lista-item';
import { PageModule } from '@app/core/overlays/page.module';
import { CardListaDetalhesComponent } from '@app/lists-recipes/pages/minhas-listas-detalhes/card-lista-detalhes.component';
import { CardParticipantesComponent } from '@app/lists-recipes/pages/minhas-listas-detalhes/card-participantes.component';
import { ButtonsModule } from '@app/ui-kit/buttons/buttons.module';
import { NaoLidoComponent } from '@app/ui-kit/nao-lido/nao-lido.component';
import { ScreenTitleModule } from '@app/ui-kit/screen-title/screen-title.module';
import { SimpleTextFormModule } from '@app/ui-kit/simple-text-form/simple-text-form.module';
import { SkeletonModule } from '@app/ui-kit/skeleton/skeleton.module';

@Component({
  selector: 'qor-minha-lista-detalhes',
  imports: [
    ButtonsModule,
    CardListaDetalhesComponent,
    CardParticipantesComponent,
    CardResumoProdutosComponent,
    NaoLidoComponent,
    PageModule,
    ScreenTitleModule,
    SimpleTextFormModule,
    SkeletonModule,
  ],
  templateUrl: './minha-lista-detalhes.component.html',
  styleUrl: './minha-lista-detalhes.component.scss',
})
export class MinhaListaDetalhesComponent {
  readonly lista = input<Lista | null>(null);
  readonly participantes = input<ParticipanteLista[]>([]);
  readonly itens = input<ListaItem[]>([]);
  /**
   * Tells a list that is still expected from one that isn't: `lista` is null in both cases, for
   * example when the address has no valid id.
   */
  readonly aguardaLista = input(false, { transform: booleanAttribute });
  /** True while the items load: `itens` is then empty, even if the list has items. */
  readonly aguardaItens = input(false, { transform: booleanAttribute });
  /**
   * True while `itens` is only part of the list, so its length and any sum over it aren't the
   * totals.
   */
  readonly haMaisItens = input(false, { transform: booleanAttribute });
  /**
   * Separate from `naoLida`, because the items can fail to load while the list itself arrives.
   */
  readonly itensNaoLidos = input(false, { transform: booleanAttribute });
  readonly naoLida = input(false, { transform: booleanAttribute });

  readonly editarListaClick = output<Lista>();
  readonly compartilharClick = output<string>();
  readonly comprarListaClick = output<number>();
  readonly verProdutos = output();
  readonly deleteListClick = output<Lista>();
  readonly tentarDeNovo = output();

  protected readonly openModalNome = signal(false);
  /**
   * The text in the form for the list's name. What the customer has typed stays if the name couldn't be saved. Keep
   * `computed`: without it, the typed text would be lost whenever the list is loaded again.
   */
  protected readonly nome = linkedSignal(computed(() => this.lista()?.nome ?? ''));
  /**
   * Gives the items the shape of purchased products. The spread comes first so that the two fields
   * after it win: an item with `preco` 5 and no quantity gets `preco_venda` 5 and `quantidade` 0.
   */
  protected readonly produtos = computed(() =>
    this.itens().map((item): ProdutoCompra => ({ ...item, preco_venda: item.preco, quantidade: item.quantidade || 0 })),
  );

  /**
   * Emits a copy, so the object received from the parent stays unchanged. Without a list nothing
   * is emitted and the form stays open.
   */
  protected confirmarNome(nome: string): void {
    const lista = this.lista();
    if (!lista) return;
    this.editarListaClick.emit({ ...lista, nome });
    this.openModalNome.set(false);
  }

  /**
   * The parent needs the whole list for the deletion, so nothing is emitted before it has loaded.
   */
  protected handleDeleteListClick(): void {
    const lista = this.lista();
    if (lista) this.deleteListClick.emit(lista);
  }
}
