/*
 * Lists the questions of a purchase with the customer's answers inside a basic card. It keeps no
 * state: the questions and the button's text come in as inputs, and a click on the card's button
 * goes straight out to the parent. A question whose answer is missing or empty still gets its row,
 * with "Sem resposta" in place of the answer.
 */
import { Component, input, output } from '@angular/core';
import { type PerguntaRespondida } from '@app/core/models/pergunta';
import { CardModule } from '@app/ui-kit/card/card.module';

@Component({
  selector: 'qor-card-perguntas-sobre-compra',
  imports: [CardModule],
  template: `
    <qor-card-basico
      disableRipple
      icon="icon-format_list_bulleted"
      [title]="'Sobre a Compra'"
      [button]="button()"
      (buttonClick)="buttonClick.emit()"
    >
      <dl expandedContent [class.com-botao]="button()">
        @for (pergunta of perguntas(); track pergunta.id) {
          <div>
            <dt>{{ pergunta.pergunta }}</dt>
            <dd>{{ pergunta.cliente_pergunta_resposta?.resposta || 'Sem resposta' }}</dd>
          </div>
        }
      </dl>
    </qor-card-basico>
  `,
  styles: `
    dl {
      font-size: 0.875rem;
    }

    dl > div {
      padding: 0.625rem 0;

      &:first-child {
        padding-top: 0;
      }

      & + div {
        border-top: 1px solid var(--qor-color-fourth-default-main);
      }
    }

    dl:not(.com-botao) > div:last-child {
      padding-bottom: 0;
    }

    .com-botao {
      margin-bottom: 0.25rem;
      border-bottom: 1px solid var(--qor-color-fourth-default-main);
    }

    dt {
      font-weight: 500;
    }

    dd {
      margin: 0;
      color: var(--qor-color-secondary-default-main);
      overflow-wrap: anywhere;
    }
  `,
})
export class CardPerguntasSobreCompraComponent {
  /**
   * Rows are tracked by `id`, so ids should be unique within the list. An empty list leaves the
   * card without rows.
   */
  readonly perguntas = input<readonly PerguntaRespondida[]>([]);
  /** If empty, the card has no button. */
  readonly button = input('');

  /**
   * Carries no value; the parent already holds the questions.
   */
  readonly buttonClick = output();
}
