/*
 * Leads the customer through the steps and joins their answers into one request. `passo` holds the
 * position, and `isFinished` from the parent overrides it with the final step. The type and the
 * selected products live here, so moving between steps keeps them, while the last form stays in
 * its own component until it is saved. The parent loads the data and does the sending.
 */
import {
  booleanAttribute,
  Component,
  computed,
  type ElementRef,
  input,
  linkedSignal,
  output,
  signal,
  viewChild,
} from '@angular/core';
import { type CompraTrocaDevolucao, type MotivoReposicao } from '@app/core/models/compra';
import { CompraTipo } from '@app/core/models/tabelas/compra-tipo';
import { type TipoEntrega } from '@app/core/models/tipo-entrega';
import { type Texto } from '@app/core/ws/clients/texto-ws.service';
import {
  type Finalizacao,
  MotivoFinalizacaoComponent,
} from '@app/orders-rewards/pages/troca-devolucao/motivo-finalizacao.component';
import { SelecionarProdutosComponent } from '@app/orders-rewards/pages/troca-devolucao/selecionar-produtos.component';
import { SelecionarTrocaDevolucaoComponent } from '@app/orders-rewards/pages/troca-devolucao/selecionar-troca-devolucao.component';
import {
  type ItensSelecionados,
  type SolicitacaoPreenchida,
  type TipoSolicitacao,
} from '@app/orders-rewards/pages/troca-devolucao/solicitacao';
import { ScreenTitleModule } from '@app/ui-kit/screen-title/screen-title.module';
import { type StepperStep } from '@app/ui-kit/stepper/stepper-page.component';
import { StepperModule } from '@app/ui-kit/stepper/stepper.module';

/**
 * Texts in the order of the steps. Before a choice is made they speak of an exchange, which
 * doesn't show in step 1, since its title names both. The last step has no `nextBtnLabel`.
 */
const getStepper = (isDevolucao: boolean): StepperStep[] => {
  const tipo = isDevolucao ? 'devolução' : 'troca';
  return [
    {
      title: 'Deseja fazer uma <strong>troca ou devolução</strong>?',
      subtitle: 'Selecione uma das opções abaixo',
      nextBtnLabel: 'Avançar',
    },
    {
      title: `Quais <strong>produtos</strong> você deseja <strong>efetuar a ${tipo}</strong>?`,
      subtitle: `Selecione os produtos que serão ${isDevolucao ? 'devolvidos' : 'trocados'}`,
      nextBtnLabel: 'Avançar',
    },
    {
      title: `Deixe uma <strong>observação</strong> e <strong>confirme</strong> a <strong>solicitação de ${tipo}.</strong>`,
      subtitle: `Deixe uma observação sobre a ${tipo}.`,
      nextBtnLabel: 'Confirmar',
    },
    {
      title: '<strong>Solicitação enviada com sucesso!</strong>',
      subtitle: 'A sua solicitação foi enviada e em breve iremos realizá-la.',
    },
  ];
};

@Component({
  selector: 'qor-troca-devolucao',
  imports: [
    MotivoFinalizacaoComponent,
    ScreenTitleModule,
    SelecionarProdutosComponent,
    SelecionarTrocaDevolucaoComponent,
    StepperModule,
  ],
  templateUrl: './troca-devolucao.component.html',
  styles: `
    :host {
      position: relative;
      width: 100%;
      max-width: 42rem;
      margin: 0 auto;
    }

    .inicio {
      scroll-margin-top: 1.5rem;
    }
  `,
})
export class TrocaDevolucaoComponent {
  readonly textoTroca = input<Texto | null>();
  readonly textoDevolucao = input<Texto | null>();
  readonly compra = input<CompraTrocaDevolucao | null>();
  /**
   * Null means not yet known and keeps step 3 disabled. An empty list counts as known, so the
   * customer can press and the parent can answer.
   */
  readonly tiposEntrega = input<TipoEntrega[] | null>();
  readonly motivosReposicao = input<MotivoReposicao[]>([]);
  readonly loading = input(false, { transform: booleanAttribute });
  readonly loadingTipos = input(false, { transform: booleanAttribute });
  readonly enviando = input(false, { transform: booleanAttribute });
  readonly isFinished = input(false, { transform: booleanAttribute });
  readonly textosNaoLidos = input(false, { transform: booleanAttribute });

  readonly tentarDeNovo = output();
  readonly optionChange = output<TipoSolicitacao>();
  readonly salvarPedido = output<SolicitacaoPreenchida>();
  /** Emits when the customer presses "Ver minhas solicitações", or a second after this button has appeared. */
  readonly goFinal = output();

  private readonly passo = signal(1);
  /**
   * Success reported by the parent leads to step 4, not the press itself. While the request runs,
   * and after a refusal, the customer stays on step 3.
   */
  protected readonly step = computed(() => (this.isFinished() ? 4 : this.passo()));
  protected readonly tipo = signal<TipoSolicitacao | ''>('');
  /** Emptied when the customer switches between exchange and return, because the possible reasons differ. */
  protected readonly itensSelecionados = linkedSignal<string, ItensSelecionados>({
    source: this.tipo,
    // Runs again only when `tipo` gets a different value. Pressing the card that is already chosen
    // keeps the products.
    computation: () => new Map(),
  });
  protected readonly isDevolucao = computed(() => this.tipo() === CompraTipo.DEVOLUCAO);
  protected readonly steppers = computed(() => getStepper(this.isDevolucao()));
  /**
   * Step 1 needs a type, step 2 at least one product, and step 3 the ways of collecting and no
   * request under way.
   */
  protected readonly disableBtnNext = computed(() => {
    if (this.step() === 1) return !this.tipo();
    if (this.step() === 2) return !this.itensSelecionados().size;
    return this.enviando() || (this.step() === 3 && !this.tiposEntrega());
  });

  private readonly inicio = viewChild.required<ElementRef<HTMLElement>>('inicio');
  /**
   * Used to call `save()` on the form from outside. A required query throws if it is read while
   * the template has no such component.
   */
  private readonly finalizacao = viewChild.required(MotivoFinalizacaoComponent);

  /**
   * Emits even if the type is the one already chosen, so the parent gets the chance to read the
   * reasons again.
   */
  protected handleTipoDevolucao(tipo: TipoSolicitacao): void {
    this.tipo.set(tipo);
    this.optionChange.emit(tipo);
  }

  /**
   * Repeats `optionChange` with the current type to have the reasons read once more. The type
   * itself isn't set, so the selected products remain.
   */
  protected pedirMotivos(): void {
    const tipo = this.tipo();
    if (tipo) this.optionChange.emit(tipo);
  }

  protected nextStep(): void {
    if (this.disableBtnNext()) return; // a second press, before the button is drawn as disabled
    // The position doesn't change here. `save()` emits a valid form, and an invalid one keeps the
    // customer on this step.
    if (this.step() === 3) this.finalizacao().save();
    else this.irPara(this.passo() + 1);
  }

  protected backStep(): void {
    // Expects step 2 or 3: from 3 it goes to 2, with the type and the products still in place.
    this.irPara(this.passo() - 1);
  }

  protected salvar(finalizacao: Finalizacao): void {
    const tipo_compra = this.tipo();
    // The check narrows the type, because `SolicitacaoPreenchida` accepts only an exchange or a
    // return.
    if (tipo_compra) this.salvarPedido.emit({ ...finalizacao, tipo_compra, itens: this.itensSelecionados() });
  }

  /** Scrolls to the top, because all steps share one scroll position. */
  private irPara(passo: number): void {
    this.inicio().nativeElement.scrollIntoView();
    this.passo.set(passo);
  }
}
