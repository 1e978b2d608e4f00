/*
 * Collects the customer's remark and, for a return, the kind of refund, and hands both to the
 * parent as one value. A reactive form holds the two answers, and an effect adapts the rule for
 * the refund to the choice between exchange and return. The parent decides when the step ends: it
 * calls `save()`, and a valid form comes back through `salvarPedido`. The computed signals prepare
 * the selected products and the missing-refund flag for the template.
 */
import { booleanAttribute, Component, computed, effect, input, output } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { FormControl, FormGroup, ReactiveFormsModule, Validators } from '@angular/forms';
import { type MotivoReposicao } from '@app/core/models/compra';
import { RessarcimentoOptions } from '@app/core/models/tabelas/ressarcimento-options';
import { type TipoEntrega } from '@app/core/models/tipo-entrega';
import { CardItemTrocaDevolucaoComponent } from '@app/orders-rewards/pages/troca-devolucao/card-item-troca-devolucao.component';
import {
  type ItensSelecionados,
  type SolicitacaoPreenchida,
} from '@app/orders-rewards/pages/troca-devolucao/solicitacao';
import { FieldModule } from '@app/ui-kit/field/field.module';
import { LoadingSpinnerModule } from '@app/ui-kit/loading/loading-spinner.module';
import { NaoLidoComponent } from '@app/ui-kit/nao-lido/nao-lido.component';
import { SelectModule } from '@app/ui-kit/select/select.module';

/**
 * The part of the request that this step contributes. The parent adds the type and the items.
 */
export type Finalizacao = Pick<SolicitacaoPreenchida, 'observacoes_do_cliente' | 'tipo_reposicao'>;

/** The third step of an exchange or return: the customer's explanation and, for a return, the kind of refund. */
@Component({
  selector: 'qor-motivo-finalizacao',
  imports: [
    CardItemTrocaDevolucaoComponent,
    FieldModule,
    LoadingSpinnerModule,
    NaoLidoComponent,
    ReactiveFormsModule,
    SelectModule,
  ],
  templateUrl: './motivo-finalizacao.component.html',
  styles: `
    :host:not([hidden]),
    .campos {
      display: grid;
      gap: 1.5rem;
    }

    .campos > p,
    :host > h2 {
      margin-bottom: -0.75rem;
    }

    h2 {
      font-size: 1rem;
      font-weight: 500;
    }

    qor-loading-spinner {
      justify-self: center;
    }

    i {
      color: var(--qor-color-secondary-main);
    }
  `,
})
export class MotivoFinalizacaoComponent {
  readonly isDevolucao = input(false, { transform: booleanAttribute });
  readonly produtosTrocaDevolucao = input<ItensSelecionados>(new Map());
  /** Null while the ways of collecting the products aren't known. */
  readonly tiposEntrega = input<TipoEntrega[] | null>();
  readonly motivosReposicao = input<MotivoReposicao[]>([]);
  readonly loading = input(false, { transform: booleanAttribute });

  readonly tentarDeNovo = output();
  readonly salvarPedido = output<Finalizacao>();

  protected readonly ressarcimentos = RessarcimentoOptions;
  /**
   * Both controls are non-nullable, so `getRawValue()` yields strings and fits `Finalizacao`
   * without null checks.
   */
  protected readonly form = new FormGroup({
    observacoes_do_cliente: new FormControl('', { nonNullable: true, validators: Validators.required }),
    tipo_reposicao: new FormControl('', { nonNullable: true }),
  });
  /**
   * The state of a control isn't a signal. This one changes with each event of the control and
   * gives `semRessarcimento` something to depend on; without it, the computed flag would keep its
   * first result.
   */
  private readonly mudanca = toSignal(this.form.controls.tipo_reposicao.events);
  protected readonly semRessarcimento = computed(() => {
    this.mudanca();
    const { touched, invalid } = this.form.controls.tipo_reposicao;
    return touched && invalid;
  });

  /**
   * A map keeps the order of insertion, so the items are sorted by id: selecting 12 and then 5
   * still gives 5, 12. The spread makes a new array, which `sort` may reorder.
   */
  protected readonly itens = computed(() =>
    [...this.produtosTrocaDevolucao().values()]
      .sort((um, outro) => um.produto.id - outro.produto.id)
      .map((item) => ({ ...item, descricaoMotivo: this.motivoReposicao(item.motivo) })),
  );

  constructor() {
    effect(() => {
      const { tipo_reposicao } = this.form.controls;
      // `setValidators` alone leaves the old status in place. `updateValueAndValidity()` has to
      // follow, or the form would keep the validity of the previous choice.
      tipo_reposicao.setValidators(this.isDevolucao() ? Validators.required : null);
      tipo_reposicao.updateValueAndValidity();
    });
  }

  save(): void {
    // Comes before the check, so that an invalid form can show its errors. Nothing is emitted in
    // that case.
    this.form.markAllAsTouched();
    if (this.form.valid) this.salvarPedido.emit(this.form.getRawValue());
  }

  /**
   * Item reasons are strings and the ids in the list are compared as such: id 3 matches '3'. Gives
   * undefined while the reasons are missing.
   */
  private motivoReposicao(motivo: string): string | undefined {
    return this.motivosReposicao().find(({ id }) => String(id) === motivo)?.descricao;
  }
}
