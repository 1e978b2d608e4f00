import { NgModule } from '@angular/core';
import { RouterModule } from '@angular/router';
import { AlterarEnderecoContainerComponent } from '@app/cart-delivery/pages/entrega-retirada/desktop/alterar-endereco.container';
import { EntregaRetiradaContainerComponent } from '@app/cart-delivery/pages/entrega-retirada/entrega-retirada.container';
import { AlterarHorarioContainerComponent } from '@app/cart-delivery/pages/entrega-retirada/horarios/alterar-horario.container';
import { AlterarEntregaRetiradaContainerComponent } from '@app/cart-delivery/pages/entrega-retirada/tipos/alterar-entrega-retirada.container';

@NgModule({
  imports: [
    RouterModule.forChild([
      { path: '', component: EntregaRetiradaContainerComponent },
      { path: 'alterar-entrega-retirada', component: AlterarEntregaRetiradaContainerComponent },
      { path: 'alterar-horario', component: AlterarHorarioContainerComponent },
      { path: 'endereco/:acao', component: AlterarEnderecoContainerComponent },
    ]),
  ],
})
export class EntregaRetiradaContainerModule {}
