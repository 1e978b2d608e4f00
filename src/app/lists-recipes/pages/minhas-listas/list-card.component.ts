import { Component, computed, input } from '@angular/core';
import { type Lista } from '@app/core/models/lista';
import { colunasDaLista } from '@app/lists-recipes/colunas-da-lista';
import { NomeDaListaPipe } from '@app/lists-recipes/nome-da-lista.pipe';
import { RippleModule } from '@app/ui-kit/ripple/ripple.module';

/** A shopping list as a card. The card's link doesn't navigate: the parent component handles the press. */
@Component({
  selector: 'qor-list-card',
  imports: [NomeDaListaPipe, RippleModule],
  template: `
    @if (list(); as lista) {
      <a
        qorRipple
        class="qor-border"
        [href]="'/minhas-listas/detalhes/' + lista.lista_id"
        (click)="$event.preventDefault()"
      >
        <span class="nome">
          <b>{{ lista | nomeDaLista }}</b>
          @if (lista.compartilhada) {
            <small>{{ lista.nome_criador }}</small>
          }
        </span>
        @for (coluna of colunas(); track coluna.icone) {
          <span class="coluna"><i [class]="coluna.icone" aria-hidden="true"></i>{{ coluna.texto }}</span>
        }
      </a>
    }
  `,
  styles: `
    :host {
      display: block;
    }

    a {
      display: flex;
      flex-wrap: wrap;
      justify-content: space-between;
      padding: 0.75rem;
      gap: 0.75rem 0.5rem;
    }

    .nome {
      display: flex;
      width: 100%;
      align-items: baseline;
      justify-content: space-between;
      gap: 0.75rem;
      overflow-wrap: anywhere;
    }

    b {
      min-width: 0;
      font-weight: 500;
    }

    small {
      max-width: 50%;
      color: var(--qor-color-secondary-default-main);
      font-size: 0.75rem;
    }

    .coluna {
      display: flex;
      align-items: center;
      font-size: 0.75rem;
      gap: 0.25rem;
    }

    i {
      color: var(--qor-color-primary-main);
      font-size: 1rem;
    }

    /* Small enough for all three columns on one line. */
    @media (max-width: 359px) {
      .coluna {
        font-size: 0.6875rem;
      }
    }
  `,
})
export class ListCardComponent {
  readonly list = input<Lista>();

  protected readonly colunas = computed(() => {
    const { quantidade_participantes, quantidade, preco } = this.list() ?? {};
    return colunasDaLista(quantidade_participantes, quantidade, preco, 'participante', 'participantes');
  });
}
