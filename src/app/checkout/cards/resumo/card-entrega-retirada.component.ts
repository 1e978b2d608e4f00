import { booleanAttribute, Component, computed, input, output } from '@angular/core';
import { type CentroDistribuicao } from '@app/core/models/centro-distribuicao';
import { type Endereco } from '@app/core/models/endereco';
import { type TipoEntrega } from '@app/core/models/tipo-entrega';
import { linhaDeEndereco } from '@app/core/shared/linha-de-endereco';
import { ValorFretePipe } from '@app/core/shared/pipes/valor-frete.pipe';
import { ButtonsModule } from '@app/ui-kit/buttons/buttons.module';
import { CardModule } from '@app/ui-kit/card/card.module';

const GRATIS = 'Grátis';

interface Lugar {
  titulo: string;
  linhas: string[];
}

/**
 * Splits an address into title and lines. If the title is already the street, as for a pick-up, the lines don't repeat
 * the street.
 */
const doEndereco = (endereco: Endereco | null | undefined): Lugar => {
  const titulo = endereco?.titulo ?? '';
  const linhas = [
    linhaDeEndereco`${endereco?.logradouro}, ${endereco?.numero}`,
    linhaDeEndereco`${endereco?.complemento}, ${endereco?.bairro}`,
  ];
  return { titulo, linhas: linhas.filter((linha) => linha && linha !== titulo) };
};

@Component({
  selector: 'qor-card-entrega-retirada',
  imports: [ButtonsModule, CardModule],
  templateUrl: './card-entrega-retirada.component.html',
  styleUrl: './card-entrega-retirada.component.scss',
})
export class CardEntregaRetiradaComponent {
  readonly endereco = input<Endereco | null>();
  /** The name of the selected store if that store doesn't deliver to `endereco`. Otherwise empty. */
  readonly lojaSemEntrega = input('');
  /** The card's title. */
  readonly action = input('');
  readonly isRetirada = input(true, { transform: booleanAttribute });
  readonly tipoEntrega = input<TipoEntrega | null>(null);
  /**
   * The store where the customer picks up the purchase. If `tipoEntrega` has a pick-up address, that address is shown
   * instead.
   */
  readonly centroDistribuicao = input<Pick<CentroDistribuicao, 'endereco'> | null>();
  readonly dataEntregaFormatada = input<string | null>();
  readonly editable = input(true, { transform: booleanAttribute });
  readonly isLojaAutonoma = input(false, { transform: booleanAttribute });

  readonly alterarEnderecoClick = output<Endereco>();
  readonly alterarTipoEntregaClick = output<TipoEntrega | null>();

  protected readonly noBalcao = computed(() => this.isRetirada() || this.isLojaAutonoma());
  protected readonly verbo = computed(() => {
    if (this.noBalcao()) return 'Retirar';
    return this.lojaSemEntrega() ? `${this.lojaSemEntrega()} não entrega` : 'Entregar';
  });
  protected readonly button = computed(() => {
    if (!this.editable() || this.tipoEntrega()) return '';
    return this.noBalcao() ? 'Escolher e agendar retirada' : 'Escolher e agendar entrega';
  });
  protected readonly lugar = computed((): Lugar => {
    const titulo = this.noBalcao() && this.balcao();
    return titulo ? { titulo, linhas: [] } : doEndereco(this.endereco());
  });
  private readonly valorFrete = new ValorFretePipe();
  protected readonly frete = computed(() => {
    const tipo = this.tipoEntrega();
    return this.valorFrete.transform(tipo?.frete, tipo?.desconto, GRATIS);
  });
  protected readonly isGratis = computed(() => this.frete() === GRATIS);

  /** Returns the pick-up address, or an empty text if neither the type of delivery nor the store has an address. */
  private balcao(): string {
    const { logradouro, numero } = this.centroDistribuicao()?.endereco ?? {};
    return this.tipoEntrega()?.endereco_retirada || linhaDeEndereco`${logradouro}, ${numero}`;
  }
}
