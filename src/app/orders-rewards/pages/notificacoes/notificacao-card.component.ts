/*
 * Shows one notification with its title, description and the day it was sent. Three values are
 * derived from the notification: whether it is read, whether it has expired, and the text for the
 * day. An unread card has another background and a hidden "Não lida:" for screen readers. An
 * expired card shows "Expirado" in place of the day and loses its arrow, but can still be pressed.
 */
import { Component, computed, inject, input } from '@angular/core';
import { format, isToday, isValid, isYesterday } from 'date-fns';
import { Locale } from '@app/core/environment/locale';
import { type Notificacao } from '@app/core/models/notificacao';
import { isExpirada, isNotificacaoLida } from '@app/orders-rewards/pages/notificacoes/estado-notificacao';
import { RippleModule } from '@app/ui-kit/ripple/ripple.module';

/** The card is a button: the parent component listens to its `click`. */
@Component({
  selector: 'qor-notificacao-card',
  imports: [RippleModule],
  template: `
    @let aviso = notificacao();
    <button
      type="button"
      class="qor-border"
      qorRipple
      [attr.data-cy]="'notificacao_card_' + aviso.id"
      [class.qor-background-fourth-default]="lida()"
    >
      <span class="texto">
        @if (!lida()) {
          <span class="visually-hidden">Não lida:</span>
        }
        <b>{{ aviso.titulo }}</b>
        <span>{{ aviso.descricao }}</span>
        <span>{{ expirada() ? 'Expirado' : dataEnvio() }}</span>
      </span>
      @if (!expirada()) {
        <i class="icon-chevron_right" aria-hidden="true"></i>
      }
    </button>
  `,
  styles: `
    :host {
      display: block;
    }

    button {
      display: flex;
      width: 100%;
      align-items: center;
      padding: 0.75rem;
      background: var(--qor-color-white-main);
      font-size: 0.75rem;
      gap: 0.75rem;

      &.qor-background-fourth-default {
        background: var(--qor-color-fourth-default-main);
      }
    }

    .texto {
      display: grid;
      min-width: 0;
      flex: 1;
      gap: 0.25rem;
      overflow-wrap: anywhere;
    }

    b {
      color: var(--qor-color-first-default-main);
      font-size: 1rem;
    }

    i {
      font-size: 1.5rem;
    }
  `,
})
export class NotificacaoCardComponent {
  private readonly locale = inject(Locale);

  readonly notificacao = input.required<Notificacao>();

  protected readonly lida = computed(() => isNotificacaoLida(this.notificacao()));
  /**
   * Compares with the clock when the notification is set, not continuously. A notification without
   * `data_final` doesn't expire.
   */
  protected readonly expirada = computed(() => isExpirada(this.notificacao()));
  protected readonly dataEnvio = computed(() => {
    const { data_envio: data } = this.notificacao();
    // `format` throws a RangeError for an invalid date, so a missing or invalid date must end
    // here, with an empty text.
    if (!data || !isValid(data)) return '';
    if (isToday(data)) return 'Hoje';
    if (isYesterday(data)) return 'Ontem';
    const texto = format(data, 'EEEE, dd/MM/yyyy', { locale: this.locale });
    // Some locales write weekdays in lower case: "segunda-feira, ..." becomes "Segunda-feira,
    // ...".
    return texto.charAt(0).toUpperCase() + texto.slice(1);
  });
}
