/*
 * Shows a product's nutrition facts as a table that the customer can fold away. `rows` turns the
 * input into finished texts, with energy first and then the nutrients in the order of
 * `NUTRIENTES`, so the template does no formatting of its own in the table. Without data the table
 * has no rows, but the heading and the button remain.
 */
import { booleanAttribute, Component, computed, input, linkedSignal } from '@angular/core';
import { GramaToMiligramaPipe } from '@app/catalogue/presentation/produto/grama-to-miligrama.pipe';
import { type TabelaNutricional } from '@app/core/models/detalhes-produto';
import { ButtonsModule } from '@app/ui-kit/buttons/buttons.module';

/**
 * Pairs of a label and a property of `TabelaNutricional`. The daily value is read from the same
 * name plus `_porcentagem`, so a new entry needs both properties, except `gorduras_trans`, which
 * has a fixed text. `as const` keeps the names literal, so that the compiler can check them.
 */
const NUTRIENTES = [
  ['Carboidratos', 'carboidratos'],
  ['Proteinas', 'proteinas'],
  ['Gorduras Totais', 'gorduras_totais'],
  ['Gorduras Saturadas', 'gorduras_saturadas'],
  ['Gorduras Trans', 'gorduras_trans'],
  ['Colesterol', 'colesterol'],
  ['Fibra Alimentar', 'fibra_alimentar'],
  ['Cálcio', 'calcio'],
  ['Ferro', 'ferro'],
  ['Sódio', 'sodio'],
] as const;

const energia = new Intl.NumberFormat('pt-BR', { minimumFractionDigits: 2, maximumFractionDigits: 2 });
/**
 * The pipe has no dependencies, so one plain instance can serve all tables without injection.
 */
const gramas = new GramaToMiligramaPipe();

/**
 * Takes a fraction: 0.25 becomes `25%`. `toFixed(6)` removes binary noise before rounding: 1.005 *
 * 100 is 100.49999999999999, which would round to 100 instead of 101. Null gives an empty cell,
 * but 0 gives `0%`.
 */
const porcentagem = (fracao: number | null | undefined): string =>
  fracao == null ? '' : `${Math.round(Number((fracao * 100).toFixed(6))).toLocaleString('pt-BR')}%`;

/**
 * The folded table stays in the DOM. `inert` keeps it out of reach of the keyboard and screen
 * readers while it is closed; null removes the attribute.
 */
@Component({
  selector: 'qor-tabela-nutricional',
  imports: [ButtonsModule],
  template: `
    <h2>Tabela Nutricional</h2>
    <p>
      Informação nutricional para uma porção de {{ tabelaNutricional()?.porcao }}
      {{ tabelaNutricional()?.unidade?.toLowerCase() }}
    </p>
    <div class="fold" [class.open]="isOpen()" [attr.inert]="isOpen() ? null : ''">
      <div>
        <table>
          <thead>
            <tr>
              <th scope="col">Item</th>
              <th scope="col">Quantidade por porção</th>
              <th scope="col">{{ isDesktop() ? '%VD(*)' : 'Valores Diários' }}</th>
            </tr>
          </thead>
          <tbody>
            @for (row of rows(); track row.label) {
              <tr>
                <th scope="row">{{ row.label }}</th>
                <td>{{ row.quantidade }}</td>
                <td>{{ row.diario }}</td>
              </tr>
            }
          </tbody>
        </table>
        @if (isDesktop()) {
          <p class="note">BCAA(Valina, Leucina e Isoleucina)</p>
          <p class="note">
            % Valores Diários com base em uma dieta de 2000kcal ou 8400KJ. Seus valores diários podem ser maiores ou
            menores dependendo de suas necessidades energéticas. **VDD não estabelecido
          </p>
        } @else {
          <p class="note">(**) Valor diário não estabelecido</p>
        }
      </div>
    </div>
    <qor-button type="outline" size="small" (btnClick)="isOpen.set(!isOpen())">
      {{ isOpen() ? 'Esconder' : 'Ver' }} detalhes
    </qor-button>
  `,
  styleUrl: './tabela-nutricional.component.scss',
  host: { '[class.desktop]': 'isDesktop()' },
})
export class TabelaNutricionalComponent {
  readonly tabelaNutricional = input<TabelaNutricional | null>();
  readonly expanded = input(false, { transform: booleanAttribute });
  readonly isDesktop = input(false, { transform: booleanAttribute });

  /**
   * Follows `expanded`, but the button can overwrite it. The customer's choice lasts until
   * `expanded` changes again.
   */
  protected readonly isOpen = linkedSignal(this.expanded);
  protected readonly rows = computed(() => {
    const tabela = this.tabelaNutricional();
    if (!tabela) return [];
    const { valor_calorico: calorias, valor_calorico_porcentagem } = tabela;
    // Nutrients go through the pipe: 0.5 gives `500mg`, 1.5 gives `1,5g`, and a missing amount
    // gives `0g`. The `**` of `gorduras_trans` points to the note below the table, which says that
    // no daily value is established.
    return [
      {
        label: 'Valor Calórico',
        quantidade: `${calorias == null ? '' : energia.format(calorias)} kcal`,
        diario: porcentagem(valor_calorico_porcentagem),
      },
      ...NUTRIENTES.map(([label, nutriente]) => ({
        label,
        quantidade: gramas.transform(tabela[nutriente]),
        diario: nutriente === 'gorduras_trans' ? '**' : porcentagem(tabela[`${nutriente}_porcentagem`]),
      })),
    ];
  });
}
