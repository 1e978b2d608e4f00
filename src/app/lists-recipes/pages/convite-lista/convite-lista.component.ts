/*
 * Draws the invitation to a list and hands each press to the parent as an output. A list in
 * `lista` wins over the rest: the failure message appears only without a list, and the empty state
 * needs a null `lista` with `naoLido` false. While `lista` is undefined and no reading has failed,
 * only the title is drawn. `estaParticipando` switches both the text and what the button does.
 */
import { booleanAttribute, Component, input, output } from '@angular/core';
import { type Lista } from '@app/core/models/lista';
import { ButtonsModule } from '@app/ui-kit/buttons/buttons.module';
import { EmptyModule } from '@app/ui-kit/empty/empty.module';
import { NaoLidoComponent } from '@app/ui-kit/nao-lido/nao-lido.component';
import { ScreenTitleModule } from '@app/ui-kit/screen-title/screen-title.module';

@Component({
  selector: 'qor-convite-lista',
  imports: [ButtonsModule, EmptyModule, NaoLidoComponent, ScreenTitleModule],
  template: `
    @let convite = lista();
    <qor-screen-title #bar title="Convite de Lista" leftIcon="icon-arrow_back" leftIconColor="secondary" />
    <qor-wide-title [bar]="bar" />
    @if (convite) {
      <div class="texto">
        <i class="icon-list_alt" aria-hidden="true"></i>
        @if (estaParticipando()) {
          <p class="grande">Convite aceito com sucesso!</p>
          <p>
            Você já está participando da lista <b>{{ convite.nome }}</b> de {{ convite.cliente?.nome }}.
          </p>
        } @else {
          <p class="grande">Você recebeu um convite de {{ convite.cliente?.nome }} para participar de uma lista!</p>
          <p>Clique no botão abaixo para começar a participar da lista!</p>
        }
      </div>
      <qor-button data-cy="btn-convite-lista" (btnClick)="handleConviteClick()">
        {{ estaParticipando() ? 'Acessar Lista' : 'Participar da Lista' }}
      </qor-button>
    } @else if (naoLido()) {
      <qor-nao-lido text="Não foi possível carregar o convite." (tentarDeNovo)="tentarDeNovo.emit()" />
    } @else if (convite === null) {
      <qor-empty />
    }
  `,
  styles: `
    :host {
      display: flex;
      flex-direction: column;
    }

    qor-wide-title {
      width: 100%;
      max-width: 42rem;
      margin: 0 auto;
      padding: 1rem 0.938rem 0;
    }

    .texto {
      display: flex;
      flex: 1 0 auto;
      flex-direction: column;
      justify-content: center;
      padding: 1.5rem 0.938rem;
      color: var(--qor-color-secondary-default-main);
      font-size: 0.875rem;
      gap: 0.75rem;
      overflow-wrap: anywhere;
      text-align: center;
      text-wrap: balance;
    }

    i {
      align-self: center;
      padding: 1.25rem;
      border-radius: 50%;
      background: var(--qor-color-complementary-main);
      color: var(--qor-color-primary-main);
      font-size: 2.5rem;
      line-height: 1;
    }

    .grande {
      color: var(--qor-color-first-default-main);
      font-size: 1.125rem;
      font-weight: 500;
    }

    qor-button {
      width: calc(100% - 1.876rem);
      max-width: 40rem;
      flex: none;
      margin: 0 auto 1rem;
    }

    @media (min-width: 1024px) {
      .texto {
        flex: none;
        padding: 15vh 0 2rem;
      }
    }
  `,
})
export class ConviteListaComponent {
  /** Undefined while the list loads. Null if there is no such list. */
  readonly lista = input<Lista | null>();
  /**
   * Has no effect once there is a list, because the template tests `convite` first.
   */
  readonly naoLido = input(false, { transform: booleanAttribute });
  /**
   * Chooses the text, the button's label and the output of a press, so the three agree.
   */
  readonly estaParticipando = input(false, { transform: booleanAttribute });

  /**
   * Only asks for another reading: the message stays until the parent changes the inputs.
   */
  readonly tentarDeNovo = output();
  readonly participarLista = output();
  readonly acessarLista = output();

  /**
   * One button serves both steps. A press emits `participarLista` until the parent sets
   * `estaParticipando`, and `acessarLista` from then on.
   */
  protected handleConviteClick(): void {
    if (this.estaParticipando()) this.acessarLista.emit();
    else this.participarLista.emit();
  }
}
