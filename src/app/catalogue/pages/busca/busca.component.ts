import { Component, input, output } from '@angular/core';
import { RouterLink } from '@angular/router';
import { CardProdutoMiniComponent } from '@app/catalogue/presentation/card-produto/card-produto-mini.component';
import { CarouselCardComponent } from '@app/catalogue/presentation/carousel/carousel-card.component';
import { CategoriaItemModule } from '@app/catalogue/presentation/categoria-item/categoria-item.module';
import { CardProdutoListaSkeletonComponent } from '@app/catalogue/presentation/listagem/card-produto-lista-skeleton.component';
import { GradeProdutosComponent } from '@app/catalogue/presentation/listagem/grade-produtos.component';
import { ListaProdutosBaseDirective } from '@app/catalogue/presentation/listagem/lista-produtos-base.directive';
import { type ClassificacaoMercadologica } from '@app/core/models/classificacao-mercadologica';
import { type Produto } from '@app/core/models/produto';
import { GoBackDirective } from '@app/core/shared/go-back.directive';
import { type SearchEvent } from '@app/shell/search/search.event';
import { SearchModule } from '@app/shell/search/search.module';
import { ButtonsModule } from '@app/ui-kit/buttons/buttons.module';
import { NaoLidoComponent } from '@app/ui-kit/nao-lido/nao-lido.component';
import { NgTemplateOutlet } from '@angular/common';

@Component({
  selector: 'qor-busca',
  imports: [
    ButtonsModule,
    CardProdutoListaSkeletonComponent,
    CardProdutoMiniComponent,
    CarouselCardComponent,
    CategoriaItemModule,
    GoBackDirective,
    GradeProdutosComponent,
    NaoLidoComponent,
    NgTemplateOutlet,
    RouterLink,
    SearchModule,
  ],
  templateUrl: './busca.component.html',
  styleUrl: './busca.component.scss',
  host: { class: 'qor-page-frame' },
})
export class BuscaComponent extends ListaProdutosBaseDirective {
  readonly categoriaItens = input<ClassificacaoMercadologica[]>([]);
  readonly maisVendido = input<Produto[]>([]);
  readonly favoritos = input<Produto[]>([]);
  readonly termoPesquisado = input('');
  readonly loading = input(false);
  /** Whether this component shows the search results. On the website the parent component shows them instead. */
  readonly temResultadosProprios = input(true);
  readonly focusOnInit = input(true);

  readonly scanCode = output();
  // eslint-disable-next-line @angular-eslint/no-output-native -- no element of this component fires a "search" event
  readonly search = output<string>();
  readonly searchClear = output();
  readonly categoriaItemClick = output<ClassificacaoMercadologica>();

  /**
   * Starts a search when the field emits a term: on Enter, or after a pause in typing. Only Enter repeats the search
   * for an unchanged term.
   */
  protected handleSearch({ type, value }: SearchEvent): void {
    if (type === 'SearchEvent.debounce' && value === this.termoPesquisado()) return;
    this.search.emit(value);
  }
}
