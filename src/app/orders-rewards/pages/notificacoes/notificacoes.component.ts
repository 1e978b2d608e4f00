/*
 * Lists the customer's notifications, or shows a retry message, a spinner or an empty state in
 * their place. All data come from the parent, and both the retry and the pressed notification go
 * back to it. What a press does, such as marking as read or opening a page, is decided there.
 */
import { booleanAttribute, Component, inject, input, output } from '@angular/core';
import { ImagesPath } from '@app/core/environment/tokens';
import { type Notificacao } from '@app/core/models/notificacao';
import { NotificacaoCardComponent } from '@app/orders-rewards/pages/notificacoes/notificacao-card.component';
import { EmptyModule } from '@app/ui-kit/empty/empty.module';
import { LoadingSpinnerComponent } from '@app/ui-kit/loading/loading-spinner.component';
import { NaoLidoComponent } from '@app/ui-kit/nao-lido/nao-lido.component';
import { ScreenTitleModule } from '@app/ui-kit/screen-title/screen-title.module';

/**
 * The first branch that applies wins. Existing notifications stay visible during a reload or after
 * a failure. The failure is tested before `loading`, because both can be true at once and the
 * spinner would then hide the retry. The empty text comes last, when nothing failed and nothing is
 * loading.
 */
@Component({
  selector: 'qor-notificacoes',
  imports: [EmptyModule, LoadingSpinnerComponent, NaoLidoComponent, NotificacaoCardComponent, ScreenTitleModule],
  template: `
    <qor-screen-title #bar title="Notificações" leftIcon="icon-arrow_back" leftIconColor="secondary" />
    <qor-wide-title [bar]="bar" />
    @if (notificacoes().length) {
      <ul>
        @for (notificacao of notificacoes(); track notificacao.id) {
          <li><qor-notificacao-card [notificacao]="notificacao" (click)="cardClick.emit(notificacao)" /></li>
        }
      </ul>
    } @else if (naoLidas()) {
      <qor-nao-lido text="Não foi possível carregar as notificações." (tentarDeNovo)="tentarDeNovo.emit()" />
    } @else if (loading()) {
      <qor-loading-spinner />
    } @else {
      <qor-empty text="Você ainda não tem notificações." [image]="imageUrl" />
    }
  `,
  styles: `
    :host {
      display: flex;
      flex-direction: column;
    }

    qor-wide-title,
    ul {
      width: 100%;
      max-width: 50rem;
      margin: 0 auto;
      padding: 0.938rem;
    }

    qor-wide-title {
      padding-bottom: 0;
    }

    ul {
      display: grid;
      gap: 0.5rem;
    }

    qor-loading-spinner {
      align-self: center;
    }
  `,
})
export class NotificacoesComponent {
  readonly notificacoes = input<Notificacao[]>([]);
  readonly loading = input(false, { transform: booleanAttribute });
  readonly naoLidas = input(false, { transform: booleanAttribute });

  readonly tentarDeNovo = output();
  /**
   * Emits for read and expired notifications too. The press is the native `click` event, which
   * bubbles from the button inside the card to its host element.
   */
  readonly cardClick = output<Notificacao>();

  protected readonly imageUrl = `${inject(ImagesPath)}bell.svg`;
}
