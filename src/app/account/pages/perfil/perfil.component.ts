/*
 * Presents the customer's profile from its inputs and reports each wish of the customer as an
 * output, without loading data or navigating itself. Texts that need a decision, such as the
 * number of coupons or the date of birth, are computed from the inputs and follow their changes.
 */
import { booleanAttribute, Component, computed, input, output } from '@angular/core';
import { format } from 'date-fns';
import { NgxMaskPipe, provideNgxMask } from 'ngx-mask';
import { EnderecoItemComponent } from '@app/account/pages/perfil/endereco-item.component';
import { type Cliente } from '@app/core/models/cliente';
import { type Endereco } from '@app/core/models/endereco';
import { TipoCliente } from '@app/core/models/tabelas/tipo-cliente';
import { Masks } from '@app/core/shared/forms/masks';
import { CardModule } from '@app/ui-kit/card/card.module';
import { NaoLidoComponent } from '@app/ui-kit/nao-lido/nao-lido.component';
import { ScreenTitleModule } from '@app/ui-kit/screen-title/screen-title.module';

const textoCupons = (quantos: number | null): string => {
  // Must come before the next test, because null is falsy too. Null gives "Ver cupons", 0 gives
  // "Nenhum cupom disponível", and 3 gives "Você possui 3 cupons disponíveis".
  if (quantos === null) return 'Ver cupons';
  if (!quantos) return 'Nenhum cupom disponível';
  return quantos === 1 ? 'Você possui 1 cupom disponível' : `Você possui ${quantos} cupons disponíveis`;
};

@Component({
  selector: 'qor-perfil',
  imports: [CardModule, EnderecoItemComponent, NaoLidoComponent, NgxMaskPipe, ScreenTitleModule],
  providers: [provideNgxMask()],
  templateUrl: './perfil.component.html',
  styleUrl: './perfil.component.scss',
  host: { '[class.desktop]': 'isDesktop()' },
})
export class PerfilComponent {
  readonly cliente = input.required<Cliente>();
  readonly enderecos = input<Endereco[]>([]);
  /**
   * Tells a list that couldn't be read from one that is empty, since `enderecos` is `[]` in both
   * cases.
   */
  readonly enderecosNaoLidos = input(false, { transform: booleanAttribute });
  /** The number of usable coupons; null until the coupons have been read. */
  readonly cupons = input<number | null>(null);
  readonly isDesktop = input(false, { transform: booleanAttribute });

  readonly editarDados = output<Event>();
  readonly editarDadosComerciais = output<Event>();
  readonly visualizarCupons = output<Event>();
  /**
   * Asks the parent to read the addresses again. It carries no value, because the parent needs
   * none.
   */
  readonly lerEnderecos = output();
  readonly adicionarEndereco = output<Event>();
  /**
   * Carries the address instead of the click event, because the parent opens the form by its id.
   */
  readonly editarEndereco = output<Endereco>();
  readonly alterarSenha = output<Event>();
  readonly excluirConta = output<Event>();

  protected readonly Masks = Masks;
  protected readonly isEmpresa = computed(() => this.cliente().tipo_cliente === TipoCliente.PESSOA_JURIDICA);
  /**
   * The bare name in the call means the function at the top of the module, not this member, which
   * is reachable only through `this`.
   */
  protected readonly textoCupons = computed(() => textoCupons(this.cupons()));
  protected readonly nascimento = computed(() => {
    const { data_nascimento } = this.cliente();
    // `format` throws on an invalid date, so a missing date of birth must be caught first. "MM" is
    // the month; "mm" would print minutes.
    return data_nascimento ? format(data_nascimento, 'dd/MM/yyyy') : '';
  });
}
