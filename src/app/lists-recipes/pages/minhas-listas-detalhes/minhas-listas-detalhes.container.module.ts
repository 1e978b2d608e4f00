import { NgModule } from '@angular/core';
import { RouterModule } from '@app/core/shared/router.module';
import { MinhaListaDetalhesContainerComponent } from '@app/lists-recipes/pages/minhas-listas-detalhes/minha-lista-detalhes.container';
import { FiltroStateModule } from '@app/state/catalogue-customer/filtro/filtro.module';
import { ListaItensStateModule } from '@app/state/catalogue-customer/lista-itens/lista-itens.module';
import { ListaParticipantesStateModule } from '@app/state/catalogue-customer/lista-participantes/lista-participantes.module';
import { ListaStateModule } from '@app/state/catalogue-customer/lista/lista.module';

@NgModule({
  imports: [
    FiltroStateModule,
    ListaStateModule,
    ListaItensStateModule,
    ListaParticipantesStateModule,
    RouterModule.forChild([
      { path: '', component: MinhaListaDetalhesContainerComponent },
      {
        path: 'itens',
        loadComponent: () =>
          import('@app/lists-recipes/pages/minhas-listas-detalhes/itens/minha-lista-itens.container'),
      },
      {
        path: 'itens/add',
        loadComponent: () =>
          import('@app/lists-recipes/pages/minhas-listas-detalhes/adicionar/minha-lista-itens-add.container'),
      },
    ]),
  ],
})
export default class MinhasListasDetalhesContainerModule {}
