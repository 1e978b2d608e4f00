/*
 * Lets a visitor mark a delivery address or a store and reports each new choice to the parent. The
 * marks are local signals that start from the inherited inputs: a press updates the mark first and
 * emits second, and a later change of the input replaces the local mark.
 */
import { NgTemplateOutlet } from '@angular/common';
import { Component, linkedSignal, type OnInit, output } from '@angular/core';
import { enderecoDoCd } from '@app/cart-delivery/pages/entrega-retirada/opcoes/endereco-do-cd';
import { OpcoesEntregaBaseDirective } from '@app/cart-delivery/pages/entrega-retirada/opcoes/opcoes-entrega-base.directive';
import { type CentroDistribuicao } from '@app/core/models/centro-distribuicao';
import { type Endereco } from '@app/core/models/endereco';
import { FormaEntrega } from '@app/core/models/tabelas/forma-entrega';
import { ButtonsModule } from '@app/ui-kit/buttons/buttons.module';
import { SelectableCardModule } from '@app/ui-kit/selectable-card/selectable-card.module';
import { SwitchModule } from '@app/ui-kit/switch/switch.module';

@Component({
  selector: 'qor-endereco-entrega-retirada',
  imports: [ButtonsModule, NgTemplateOutlet, SelectableCardModule, SwitchModule],
  templateUrl: './endereco-entrega-retirada.component.html',
  styleUrl: './endereco-entrega-retirada.component.scss',
})
export class EnderecoEntregaRetiradaComponent extends OpcoesEntregaBaseDirective implements OnInit {
  readonly informarCepClick = output();

  /**
   * A template reaches only members of its class, so the imported function needs this field.
   */
  protected readonly enderecoDoCd = enderecoDoCd;
  /**
   * Writable, unlike the input, so the card can show as marked before the parent sends the choice
   * back down.
   */
  protected readonly enderecoMarcado = linkedSignal(this.enderecoSelecionado);
  protected readonly cdMarcado = linkedSignal(this.cdSelecionado);

  ngOnInit(): void {
    // Inputs are not bound yet in the constructor, hence the hook. One address opens delivery, an
    // empty list opens pick-up; this runs once, so a list that changes later does not switch the
    // form here.
    this.formaExibida.set(this.enderecos().length ? FormaEntrega.TIPO_ENTREGA : FormaEntrega.TIPO_RETIRADA);
  }

  protected escolherEndereco(endereco: Endereco): void {
    // Pressing the marked address again emits nothing. With no mark the right side is undefined,
    // so the first press goes through.
    if (endereco.id === this.enderecoMarcado()?.id) return;
    this.enderecoMarcado.set(endereco);
    this.enderecoEntregaChange.emit(endereco);
  }

  protected escolherCd(cd: CentroDistribuicao, isFromRetirada: boolean): void {
    if (cd.id === this.cdMarcado()?.id) return;
    this.cdMarcado.set(cd);
    this.cdChange.emit({ cd, isFromRetirada });
  }
}
