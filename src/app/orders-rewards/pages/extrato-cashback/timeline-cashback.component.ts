/*
 * Draws the cashback movements as a vertical timeline, in the order in which they arrive. Each
 * item becomes a row of display texts in one computed step, so the template only prints them. The
 * sign and colour come from `isPositivo`, while the amount is formatted without a sign.
 */
import { Component, computed, input } from '@angular/core';
import { dataLegivel } from '@app/core/api/data-legivel';
import { type ExtratoCashbackItem } from '@app/core/models/cashback';
import { TipoTransacaoCashback } from '@app/core/models/tabelas/tipo-transacao-cashback';
import { dinheiro } from '@app/core/shared/pipes/dinheiro';

const { CREDITO, DEBITO, COMPRA_CANCELADA, SALDO_VENCIDO, CANCELAMENTO, RESGATE, AJUSTE } = TipoTransacaoCashback;

/**
 * The computed keys turn numeric codes into strings, so one map serves the numbers and the
 * letters. A type that isn't listed gets the title "Transação".
 */
const tituloMap: Record<string, string> = {
  [CREDITO]: 'Crédito',
  [DEBITO]: 'Débito',
  [COMPRA_CANCELADA]: 'Compra Cancelada',
  [SALDO_VENCIDO]: 'Saldo Vencido',
  [CANCELAMENTO]: 'Cancelamento',
  [RESGATE]: 'Resgate',
  [AJUSTE]: 'Ajuste',
};

/**
 * Returns whether a movement adds to the balance. One cashback provider sends numbers in `tipo`, the other sends
 * letters.
 */
const isPositivo = (tipo: string, valor: number): boolean =>
  tipo === String(CREDITO) || tipo === CANCELAMENTO || (tipo === AJUSTE && valor >= 0);

/**
 * Rows are tracked by position, because a movement may have no `id`. The NSU line is left out in
 * that case.
 */
@Component({
  selector: 'qor-timeline-cashback',
  template: `
    <ol>
      @for (linha of linhas(); track $index) {
        <li>
          <div class="texto">
            <b>{{ linha.titulo }}</b>
            <p>{{ linha.descricao }}</p>
            @if (linha.id) {
              <p>NSU: {{ linha.id }}</p>
            }
          </div>
          <div class="valor">
            <p>{{ linha.data }}</p>
            <b [class]="linha.positivo ? 'qor-color-success-text' : 'qor-color-error'">
              {{ linha.positivo ? '+' : '-' }} {{ linha.valor }}
            </b>
          </div>
        </li>
      }
    </ol>
  `,
  styles: `
    li {
      position: relative;
      display: flex;
      justify-content: space-between;
      padding: 0 0 1.5rem 1.75rem;
      gap: 0.75rem;

      &::before,
      &:not(:last-child)::after {
        position: absolute;
        background: var(--qor-color-primary-main);
        content: '';
      }

      &::before {
        top: 0.25rem;
        left: 0;
        width: 0.75rem;
        height: 0.75rem;
        border-radius: 50%;
      }

      /* The line from the dot of this movement to the next dot. */
      &:not(:last-child)::after {
        top: 0.625rem;
        left: 0.3125rem;
        width: 2px;
        height: 100%;
      }
    }

    p {
      font-size: 0.875rem;
    }

    .texto {
      min-width: 0;
      overflow-wrap: anywhere;
    }

    .valor {
      flex: none;
      text-align: right;
      white-space: nowrap;
    }
  `,
})
export class TimelineCashbackComponent {
  readonly extrato = input<ExtratoCashbackItem[]>([]);

  /**
   * The type decides the sign, except for an adjustment, where the value does. An `AJUSTE` of -5
   * gives `positivo` false and the amount 5, so the template prints one minus sign; without
   * `Math.abs` there could be two. A missing value counts as 0, which makes an adjustment
   * positive. Types that `isPositivo` doesn't name, unknown ones included, show a minus.
   */
  protected readonly linhas = computed(() =>
    this.extrato().map(({ id, descricao, tipo_transacao, data, valor }) => {
      // Both the title map and `isPositivo` compare strings, so a numeric type must be converted
      // before either is used.
      const tipo = String(tipo_transacao);
      return {
        id,
        descricao,
        titulo: tituloMap[tipo] ?? 'Transação',
        data: dataLegivel(data, 'dd/MM'),
        positivo: isPositivo(tipo, valor ?? 0),
        valor: dinheiro(Math.abs(valor ?? 0)),
      };
    }),
  );
}
