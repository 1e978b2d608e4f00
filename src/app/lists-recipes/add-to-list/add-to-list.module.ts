import { NgModule } from '@angular/core';
import { FiltroStateModule } from '@app/state/catalogue-customer/filtro/filtro.module';
import { ListaItensStateModule } from '@app/state/catalogue-customer/lista-itens/lista-itens.module';
import { ListaStateModule } from '@app/state/catalogue-customer/lista/lista.module';

/** The parts of the state that the window needs. The page on which it opens may not have loaded them. */
@NgModule({ imports: [FiltroStateModule, ListaStateModule, ListaItensStateModule] })
export class AddToListModule {}
