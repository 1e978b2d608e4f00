import { NgModule } from '@angular/core';
import { FiltroStateModule } from '@app/state/catalogue-customer/filtro/filtro.module';
import { ListaItensStateModule } from '@app/state/catalogue-customer/lista-itens/lista-itens.module';
import { ListaStateModule } from '@app/state/catalogue-customer/lista/lista.module';

/** The features that the window needs: it may open on a page that doesn't use them. */
@NgModule({ imports: [FiltroStateModule, ListaStateModule, ListaItensStateModule] })
export class AddToListModule {}
