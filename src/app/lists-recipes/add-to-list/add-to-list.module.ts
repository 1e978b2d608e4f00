import { NgModule } from '@angular/core';
import { FiltroStateModule } from '@app/state/catalogue-customer/filtro/filtro.module';
import { ListaItensStateModule } from '@app/state/catalogue-customer/lista-itens/lista-itens.module';
import { ListaStateModule } from '@app/state/catalogue-customer/lista/lista.module';

/**
 * Registers the parts of the state that the window "Adicionar à Lista" needs. The page beneath may not have registered
 * them.
 */
@NgModule({ imports: [FiltroStateModule, ListaStateModule, ListaItensStateModule] })
export class AddToListModule {}
