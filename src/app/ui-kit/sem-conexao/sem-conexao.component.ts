/*
 * Tells the customer that loading has failed and asks for another try. It takes no inputs and
 * doesn't check the connection itself: the page decides when to show it, and projects any
 * elements, such as a button, below the text.
 */
import { Component } from '@angular/core';
import { PlaceholderImage } from '@app/core/models/tabelas/placeholder-image';

@Component({
  selector: 'qor-sem-conexao',
  template: `
    <div class="qor-common-backdrop show white">
      <div class="column">
        <img [src]="picture" width="128" height="128" alt="imagem representando sem conexão com a internet" />
        <div class="text">
          <h1 class="text-xl qor-color-primary-main">Algo deu errado</h1>
          <p class="text-base qor-color-third-default-main">
            Não conseguimos carregar as informações. Verifique sua conexão e tente novamente
          </p>
        </div>
        <ng-content />
      </div>
    </div>
  `,
  styles: `
    .column {
      display: flex;
      flex-direction: column;
      align-items: center;
    }

    .text {
      display: grid;
      margin: 1rem 1.5rem 0;
      font-weight: 500;
      gap: 0.5rem;
      text-align: center;
      text-wrap: balance;
    }
  `,
})
export class SemConexaoComponent {
  /**
   * A template reads only members of its class, so the imported picture needs this field.
   */
  protected readonly picture = PlaceholderImage;
}
