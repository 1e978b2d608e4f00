/*
 * Bundles the price components and pipes, so that importing this one module makes them all
 * available to a template.
 */
import { NgModule } from '@angular/core';
import { OfferTitlePipe } from '@app/catalogue/presentation/preco/offer-title.pipe';
import { ProdutoPrecoOfertaTagComponent } from '@app/catalogue/presentation/preco/produto-preco-oferta-tag.component';
import { ProdutoPrecoUnidadeComponent } from '@app/catalogue/presentation/preco/produto-preco-unidade.component';
import { ProdutoPrecoValorComponent } from '@app/catalogue/presentation/preco/produto-preco-valor.component';
import { ProdutoPrecoComponent } from '@app/catalogue/presentation/preco/produto-preco.component';
import { ProdutoPrecoPipe } from '@app/catalogue/presentation/preco/produto-preco.pipe';

/**
 * One list serves as imports and exports, because a module can export a standalone component or
 * pipe only if it imports it as well. An entry added here therefore reaches both sides.
 */
const widgets = [
  OfferTitlePipe,
  ProdutoPrecoComponent,
  ProdutoPrecoOfertaTagComponent,
  ProdutoPrecoPipe,
  ProdutoPrecoUnidadeComponent,
  ProdutoPrecoValorComponent,
];

/** Unused: import the components themselves. */
@NgModule({ imports: widgets, exports: widgets })
export class ProdutoPrecoModule {}
