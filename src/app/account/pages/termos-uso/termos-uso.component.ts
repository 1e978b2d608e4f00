/*
 * Displays the terms of use and, while an approval is pending, the checkbox and the button to
 * accept them. The inputs select one of three views below the title bar: the terms, a message with
 * a retry if they couldn't be read, or nothing while neither is known. Loading, accepting and
 * leaving are left to the parent, which is told of them through the outputs. The tick of the
 * checkbox is the only state kept here.
 */
import { booleanAttribute, Component, input, output, signal } from '@angular/core';
import { type TermosUso } from '@app/core/models/termos-uso';
import { ButtonsModule } from '@app/ui-kit/buttons/buttons.module';
import { CheckboxModule } from '@app/ui-kit/checkbox/checkbox.module';
import { NaoLidoComponent } from '@app/ui-kit/nao-lido/nao-lido.component';
import { ScreenTitleModule } from '@app/ui-kit/screen-title/screen-title.module';

@Component({
  selector: 'qor-termos-uso',
  imports: [ButtonsModule, CheckboxModule, NaoLidoComponent, ScreenTitleModule],
  template: `
    <!-- Shown even if the terms couldn't be loaded, because the customer needs this button to leave the page. -->
    <qor-screen-title #bar customActions title="Termos de Uso">
      <qor-button-icon-rounded
        type="outline"
        [aria-label]="openAsModal() ? 'Fechar' : 'Voltar'"
        (btnClick)="goBack.emit()"
      >
        <i aria-hidden="true" [class]="'qor-color-secondary ' + (openAsModal() ? 'icon-close' : 'icon-arrow_back')"></i>
      </qor-button-icon-rounded>
    </qor-screen-title>
    <qor-wide-title [bar]="bar" />
    @if (termosUso(); as termos) {
      <article>
        <b>Versão dos termos de uso: {{ termos.id }}</b>
        <div class="qor-formatted-text" [innerHTML]="termos.texto"></div>
        @if (aprovacaoPendente()) {
          <qor-checkbox
            label="Li e aceito os termos de uso"
            [disabled]="loading()"
            [checkboxValue]="aceiteTermosUso()"
            (checkboxValueChange)="aceiteTermosUso.set($event)"
          />
          <qor-button [disabled]="!aceiteTermosUso() || loading()" (btnClick)="confirm.emit()">Confirmar</qor-button>
        }
      </article>
    } @else if (naoLidos()) {
      <qor-nao-lido text="Não foi possível carregar os termos de uso." (tentarDeNovo)="tentarDeNovo.emit()" />
    }
  `,
  styles: `
    :host {
      display: block;
    }

    qor-wide-title,
    article {
      max-width: 50rem;
      margin: 0 auto;
    }

    qor-wide-title {
      padding: 1rem 0.938rem 0;
    }

    article {
      display: flex;
      flex-direction: column;
      padding: 1rem 0.938rem 2rem;
      gap: 1rem;
    }
  `,
})
export class TermosUsoComponent {
  /** True if the page shows a close button instead of a back arrow. */
  readonly openAsModal = input(false, { transform: booleanAttribute });
  /**
   * While this is true, the checkbox and the button are disabled, so that a second press can't
   * emit `confirm` again.
   */
  readonly loading = input(false, { transform: booleanAttribute });
  readonly aprovacaoPendente = input(false, { transform: booleanAttribute });
  readonly termosUso = input<TermosUso | null>();
  /**
   * Counts only while `termosUso` is empty: terms that are already present stay on the page, even
   * if a later reading fails.
   */
  readonly naoLidos = input(false, { transform: booleanAttribute });

  readonly goBack = output();
  readonly tentarDeNovo = output();
  readonly confirm = output();

  /**
   * Only unlocks the button. The approval itself starts with `confirm`, so a tick without a press
   * on the button has no effect outside this component.
   */
  protected readonly aceiteTermosUso = signal(false);
}
