/*
 * Shows one of two views: the customer's lists to choose from, or a form that names a new one. The
 * button switches to the form locally, and the typed name goes to the parent. The way back runs
 * through the parent: `modalList` is a `linkedSignal`, so it can be set by hand but is computed as
 * true again when `criada` changes. If no list gets created, the form therefore stays open.
 */
import { booleanAttribute, Component, inject, input, linkedSignal, output } from '@angular/core';
import { ImagesPath } from '@app/core/environment/tokens';
import { type Lista } from '@app/core/models/lista';
import { NomeDaListaPipe } from '@app/lists-recipes/nome-da-lista.pipe';
import { ButtonsModule } from '@app/ui-kit/buttons/buttons.module';
import { EmptyModule } from '@app/ui-kit/empty/empty.module';
import { NaoLidoComponent } from '@app/ui-kit/nao-lido/nao-lido.component';
import { RippleModule } from '@app/ui-kit/ripple/ripple.module';
import { SimpleTextFormModule } from '@app/ui-kit/simple-text-form/simple-text-form.module';

@Component({
  selector: 'qor-add-to-list',
  imports: [ButtonsModule, EmptyModule, NaoLidoComponent, NomeDaListaPipe, RippleModule, SimpleTextFormModule],
  template: `
    @if (modalList()) {
      <h2>Adicionar à Lista</h2>
      <ul>
        @for (lista of listas(); track lista.lista_id) {
          <li>
            <button type="button" qorRipple [attr.data-cy]="'lista_' + lista.lista_id" (click)="listaClick.emit(lista)">
              <i class="icon icon-list_alt" aria-hidden="true"></i>{{ lista | nomeDaLista }}
            </button>
          </li>
        } @empty {
          @if (carregadas() && !naoLidas()) {
            <li>
              <qor-empty text="Você ainda não criou nenhuma lista de compras." [image]="imagesPath + 'list.svg'" />
            </li>
          }
        }
      </ul>
      @if (naoLidas()) {
        <qor-nao-lido pequena text="Não foi possível carregar todas as listas." (tentarDeNovo)="tentarDeNovo.emit()" />
      }
      <qor-button hasIcon type="normal" (btnClick)="modalList.set(false)">
        <i class="icon-add" aria-hidden="true"></i>Criar nova lista
      </qor-button>
    } @else {
      <qor-simple-text-form
        autofocus
        title="Nomear lista"
        fieldPlaceholder="Nome"
        (confirmClick)="novaListaClick.emit($event)"
      />
    }
  `,
  styles: `
    :host {
      display: flex;
      max-height: 75vh;
      flex-direction: column;
      padding: 1.5rem 1rem 1rem;
      overflow-y: auto;
      text-align: center;
    }

    h2 {
      margin-bottom: 0.75rem;
      font-size: 1.125rem;
      font-weight: 600;
    }

    li:not(:last-child) {
      border-bottom: 1px solid var(--qor-color-fourth-default-main);
    }

    li button {
      display: flex;
      width: 100%;
      min-height: 3rem;
      align-items: center;
      gap: 0.75rem;
      text-align: left;
    }

    .icon {
      color: var(--qor-color-primary-main);
      font-size: 1.25rem;
    }

    qor-empty {
      padding: 1rem 0;
    }

    qor-button {
      margin-top: 0.75rem;
    }
  `,
})
export class AddToListComponent {
  /**
   * Lists that are present are shown even if `naoLidas` is true; the message with the retry button
   * then stands below them.
   */
  readonly listas = input<Lista[]>([]);

  /**
   * Tells an empty answer from one that is still on its way. Without it, the text about having no
   * lists would show while they load.
   */
  readonly carregadas = input(false, { transform: booleanAttribute });

  /** The id of the list that was created last. */
  readonly criada = input<number>();

  /**
   * Also suppresses the text about having no lists, since after a failed load an empty array
   * doesn't prove that there are none.
   */
  readonly naoLidas = input(false, { transform: booleanAttribute });

  readonly tentarDeNovo = output();
  /**
   * Choosing a list changes nothing in this component; what follows, such as closing the window,
   * is up to the parent.
   */
  readonly listaClick = output<Lista>();
  /**
   * The form stays until `criada` gets a different id. Going from undefined to 7, and later from 7
   * to 8, shows the lists each time; setting 7 twice would not.
   */
  readonly novaListaClick = output<string>();

  /**
   * The template appends the file name directly, so this path must bring its own closing slash.
   */
  protected readonly imagesPath = inject(ImagesPath);
  /**
   * True while the customer's lists are shown, false while the customer names a new list. Creating a list shows the
   * lists again.
   */
  protected readonly modalList = linkedSignal({ source: () => this.criada(), computation: () => true });
}
