import { booleanAttribute, Component, computed, input, output } from '@angular/core';
import { dinheiro } from '@app/core/shared/pipes/dinheiro';
import { ButtonsModule } from '@app/ui-kit/buttons/buttons.module';
import { CardModule } from '@app/ui-kit/card/card.module';

const pessoas = (quantas: number): string => `${quantas} ${quantas === 1 ? 'pessoa' : 'pessoas'}`;

const itens = (quantos: number): string => (quantos ? `${quantos} ${quantos === 1 ? 'item' : 'itens'}` : 'Sem itens');

/** What a list is called, and what is known of it. */
@Component({
  selector: 'qor-card-lista-detalhes',
  imports: [ButtonsModule, CardModule],
  template: `
    <qor-card-basico
      icon="icon-info"
      title="Detalhes"
      [disableRipple]="Boolean(nome())"
      (cardClick)="handleCardClick()"
    >
      <div expandedContent>
        @if (nome()) {
          <div class="linha">
            <span class="nome"><small>Nome</small>{{ nome() }}</span>
            @if (podeEditar()) {
              <qor-button type="normal" size="small" (btnClick)="editarNome.emit()">Editar</qor-button>
            }
          </div>
        } @else {
          <button type="button">Definir nome para a lista</button>
        }
        @if (exibirDetalhes()) {
          <div class="qor-divider"></div>
          <div class="linha colunas">
            @for (coluna of colunas(); track coluna.icone) {
              <span><i [class]="coluna.icone" aria-hidden="true"></i>{{ coluna.texto }}</span>
            }
          </div>
        }
      </div>
    </qor-card-basico>
  `,
  styles: `
    .linha {
      display: flex;
      align-items: center;
      justify-content: space-between;
      gap: 0.5rem;
    }

    .nome {
      display: grid;
      min-width: 0;
      overflow-wrap: anywhere;
    }

    small {
      color: var(--qor-color-secondary-default-main);
      font-size: 0.75rem;
    }

    .qor-divider {
      margin: 0.75rem 0;
    }

    .colunas {
      font-size: 0.75rem;

      span {
        display: flex;
        align-items: center;
        gap: 0.375rem;
      }

      i {
        color: var(--qor-color-primary-main);
        font-size: 1.125rem;
      }
    }
  `,
})
export class CardListaDetalhesComponent {
  readonly nome = input('');
  readonly quantidade_participantes = input<number | null>(null);
  readonly quantidade_itens = input<number | null>(null);
  readonly preco = input<number | null>(null);
  readonly exibirDetalhes = input(false, { transform: booleanAttribute });
  readonly podeEditar = input(false, { transform: booleanAttribute });

  readonly editarNome = output();

  protected readonly Boolean = Boolean;
  protected readonly colunas = computed(() => [
    { icone: 'icon-share', texto: textoDe(this.quantidade_participantes(), pessoas) },
    { icone: 'icon-shopping_basket', texto: textoDe(this.quantidade_itens(), itens) },
    { icone: 'icon-monetization_on', texto: textoDe(this.preco(), dinheiro) },
  ]);

  /** A list without a name gets one by a tap anywhere. */
  protected handleCardClick(): void {
    if (!this.nome()) this.editarNome.emit();
  }
}

const textoDe = (valor: number | null | undefined, formato: (valor: number) => string): string =>
  typeof valor === 'number' ? formato(valor) : '';
