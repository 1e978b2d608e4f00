import { booleanAttribute, computed, Directive, inject, input, linkedSignal, output } from '@angular/core';
import { IsApp } from '@app/core/environment/tokens';
import { type CentroDistribuicao } from '@app/core/models/centro-distribuicao';
import { type Endereco } from '@app/core/models/endereco';
import { FormaEntrega } from '@app/core/models/tabelas/forma-entrega';
import { type Horario, type TipoEntrega } from '@app/core/models/tipo-entrega';
import { type SwitchOption } from '@app/ui-kit/switch/switch.component';

export interface OpcaoFormaEntrega extends SwitchOption {
  key: FormaEntrega;
}

/**
 * The options of the switch between delivery and pick-up. `checked` must be the same object as one of the options,
 * because the switch compares by identity.
 */
export type OpcoesFormaEntrega = Record<1 | 2, OpcaoFormaEntrega> & {
  3?: OpcaoFormaEntrega;
  checked?: OpcaoFormaEntrega | undefined;
};

export interface EscolhaDeCd {
  cd: CentroDistribuicao;
  /** True if the store was chosen from the list for pick-up, false if it was chosen from the stores that deliver. */
  isFromRetirada: boolean;
}

@Directive()
export abstract class OpcoesEntregaBaseDirective {
  private readonly isApp = inject(IsApp);

  /** The customer's addresses. A visitor has at most one, which is made of the CEP that the visitor has typed. */
  readonly enderecos = input<Endereco[]>([]);
  readonly loadingEnderecos = input(false, { transform: booleanAttribute });
  readonly enderecosNaoLidos = input(false, { transform: booleanAttribute });
  readonly cdsEntrega = input<CentroDistribuicao[]>([]);
  readonly cdsRetirada = input<CentroDistribuicao[]>([]);
  readonly loadingCds = input(false, { transform: booleanAttribute });
  /** Delivery or pick-up, as marked on the page, even if the customer hasn't confirmed the choice yet. */
  readonly formaEntrega = input<FormaEntrega | null>();
  readonly formaEntregaFromState = input<FormaEntrega | null>();
  readonly enderecoSelecionado = input<Endereco | null>();
  readonly cdSelecionado = input<CentroDistribuicao | null>();
  /** The id of the store that is selected in the whole app. A marked store replaces it once the choice is confirmed. */
  readonly cdEmVigorId = input<number>();
  readonly possuiLojaAutonoma = input(false);
  readonly isLojaAutonoma = input(false);
  /**
   * The text of the query parameter `isFromResumoCompra`. Any text, even "false", means that the customer comes from
   * the summary.
   */
  readonly isFromResumoCompra = input<unknown>(false);
  readonly horarioSelecionado = input<Horario | null>();
  readonly tipoEntregaSelecionado = input<TipoEntrega | null>();
  /** True while the delivery types, or the time slots of the selected type, are being read. */
  readonly loadingTipos = input(false);
  readonly tiposNaoLidos = input<'tipos' | 'horarios' | null>(null);
  readonly exibirTiposEntrega = input(false);
  readonly exibirTiposRetirada = input(false);

  readonly lerEnderecos = output();
  readonly lerTipos = output();
  readonly formaEntregaChange = output<FormaEntrega>();
  readonly enderecoEntregaChange = output<Endereco>();
  readonly cdChange = output<EscolhaDeCd>();
  readonly horarioChange = output<Horario>();

  protected readonly formaEntregaEnum = FormaEntrega;
  protected readonly formaExibida = linkedSignal(() => this.formaEntrega() ?? this.formaEntregaFromState());
  protected readonly retiradaLoja = computed(() => this.formaEntregaFromState() === FormaEntrega.TIPO_RETIRADA);

  private readonly opcoes = computed(() => {
    const opcoes: OpcoesFormaEntrega = {
      [FormaEntrega.TIPO_ENTREGA]: {
        key: FormaEntrega.TIPO_ENTREGA,
        label: this.isApp ? 'Entrega' : 'Receber em Casa',
        icon: 'icon-local_shipping',
      },
      [FormaEntrega.TIPO_RETIRADA]: {
        key: FormaEntrega.TIPO_RETIRADA,
        label: this.isApp ? 'Retirada' : 'Retirar na Loja',
        icon: 'icon-directions_walk',
        disabled: !this.cdsRetirada().length && !this.loadingCds(),
      },
    };
    if (this.possuiLojaAutonoma() && !this.isFromResumoCompra() && this.isApp) {
      opcoes[FormaEntrega.TIPO_AUTONOMA] = {
        key: FormaEntrega.TIPO_AUTONOMA,
        label: 'Loja Autônoma',
        icon: 'icon-qr_code_scanner',
      };
    }
    return opcoes;
  });
  protected readonly tiposEntregasOptions = computed((): OpcoesFormaEntrega => {
    const forma = this.formaExibida();
    return { ...this.opcoes(), checked: forma ? this.opcoes()[forma] : undefined };
  });

  protected escolherForma({ key }: OpcaoFormaEntrega): void {
    this.formaExibida.set(key);
    this.formaEntregaChange.emit(key);
  }
}
