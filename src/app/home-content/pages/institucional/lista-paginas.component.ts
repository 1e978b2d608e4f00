/*
 * Draws the store's pages as a list of buttons and reports the pressed page to the parent. The
 * pages first pass a filter that depends on where the program runs. Nothing is loaded or kept
 * here: a failed load is only displayed, and the retry goes out as an event.
 */
import { booleanAttribute, Component, computed, inject, input, output } from '@angular/core';
import { IsApp } from '@app/core/environment/tokens';
import { type PaginaInstitucional } from '@app/core/models/pagina-institucional';
import { NaoLidoComponent } from '@app/ui-kit/nao-lido/nao-lido.component';
import { RippleModule } from '@app/ui-kit/ripple/ripple.module';
import { ScreenTitleModule } from '@app/ui-kit/screen-title/screen-title.module';

@Component({
  selector: 'qor-lista-paginas',
  imports: [NaoLidoComponent, RippleModule, ScreenTitleModule],
  template: `
    <qor-screen-title #bar title="Institucional" leftIcon="icon-arrow_back" leftIconColor="secondary" />
    <qor-wide-title [bar]="bar" />
    @if (naoLidas() && !paginas().length) {
      <qor-nao-lido text="Não foi possível carregar as páginas." (tentarDeNovo)="tentarDeNovo.emit()" />
    }
    <ul>
      @for (pagina of oferecidas(); track pagina.id) {
        <li>
          <button type="button" qorRipple rippleBorderRadius="0px" (click)="cardClick.emit(pagina)">
            <span>{{ pagina.titulo }}</span>
            <i class="icon-chevron_right" aria-hidden="true"></i>
          </button>
          <div class="qor-divider"></div>
        </li>
      }
    </ul>
  `,
  styles: `
    :host {
      display: block;
    }

    qor-wide-title,
    ul {
      max-width: 50rem;
      margin: 0 auto;
    }

    qor-wide-title {
      padding: 1rem 0.938rem 0.5rem;
    }

    button {
      display: flex;
      width: 100%;
      min-height: 3.5rem;
      align-items: center;
      justify-content: space-between;
      padding: 0.75rem 0.938rem;
      gap: 1rem;

      &:focus-visible {
        outline-offset: -2px;
      }
    }

    span {
      min-width: 0;
      overflow-wrap: anywhere;
    }

    i {
      color: var(--qor-color-secondary-main);
      font-size: 1.5rem;
    }
  `,
})
export class ListaPaginasComponent {
  /**
   * A plain value, read once, not a signal: the filter below runs again only when `paginas`
   * changes.
   */
  private readonly isApp = inject(IsApp);

  readonly paginas = input<PaginaInstitucional[]>([]);
  /**
   * Shows the error only if there are no pages at all, so pages that were loaded earlier stay
   * usable after a failed reload. The template tests `paginas` and not the filtered list, so pages
   * that are merely hidden don't look like a failure.
   */
  readonly naoLidas = input(false, { transform: booleanAttribute });

  readonly cardClick = output<PaginaInstitucional>();
  readonly tentarDeNovo = output();

  /**
   * With `isApp` false every page passes; with `isApp` true, only those with `exibir_aplicativo`.
   * Of three pages with true, false and true, the first case lists three and the second two.
   */
  protected readonly oferecidas = computed(() =>
    this.paginas().filter(({ exibir_aplicativo }) => !this.isApp || exibir_aplicativo),
  );
}
