/*
 * Routes the choice of delivery or pick-up: the main page at the empty path, and beside it the
 * pages that change type, time slot or address. The two services provided here live in the
 * module's injector, so these pages can share one instance, unlike the services that the main page
 * provides for itself.
 */
import { NgModule } from '@angular/core';
import { AlterarEnderecoContainerComponent } from '@app/cart-delivery/pages/entrega-retirada/desktop/alterar-endereco.container';
import { EntregaRetiradaContainerComponent } from '@app/cart-delivery/pages/entrega-retirada/entrega-retirada.container';
import { LojaAutonomaService } from '@app/cart-delivery/pages/entrega-retirada/fluxo/loja-autonoma.service';
import { AlterarHorarioContainerComponent } from '@app/cart-delivery/pages/entrega-retirada/horarios/alterar-horario.container';
import { AlterarEntregaRetiradaContainerComponent } from '@app/cart-delivery/pages/entrega-retirada/tipos/alterar-entrega-retirada.container';
import { EnderecoSemEntregaService } from '@app/cart-delivery/pages/entrega-retirada/tipos/endereco-sem-entrega.service';
import { AuthGuard } from '@app/core/http/auth.guard';
import { RouterModule } from '@app/core/shared/router.module';
import { askBeforeStepBack } from '@app/core/navigation/ask-before-step-back';
import { MudancaDeLojaModule } from '@app/state/cart-checkout/carrinho/mudanca-de-loja.module';
import { DesistirDaCompraModule } from '@app/state/cart-checkout/compra-em-processo/desistir/desistir-da-compra.module';

/**
 * Used by the three inner routes. The main page goes without it because it also serves visitors
 * who aren't logged in; it sends them to the login only when they want to pay.
 */
const canActivate = [AuthGuard];

@NgModule({
  imports: [
    DesistirDaCompraModule,
    MudancaDeLojaModule,
    RouterModule.forChild([
      { path: '', component: EntregaRetiradaContainerComponent, canDeactivate: [askBeforeStepBack] },
      { path: 'alterar-entrega-retirada', canActivate, component: AlterarEntregaRetiradaContainerComponent },
      { path: 'alterar-horario', canActivate, component: AlterarHorarioContainerComponent },
      { path: 'endereco/:acao', canActivate, component: AlterarEnderecoContainerComponent },
    ]),
  ],
  providers: [EnderecoSemEntregaService, LojaAutonomaService],
})
export default class EntregaRetiradaContainerModule {}
