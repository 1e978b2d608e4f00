/*
 * Shows one way to contact the store as a card with an icon and projected text. With a `link` the
 * whole card is an anchor that opens in a new tab and ends in an arrow; otherwise it is a plain
 * box. Both forms draw the same `conteudo` template, so the single `ng-content` serves either.
 */
import { NgTemplateOutlet } from '@angular/common';
import { Component, input } from '@angular/core';
import { RippleModule } from '@app/ui-kit/ripple/ripple.module';

@Component({
  selector: 'qor-contato-card',
  imports: [NgTemplateOutlet, RippleModule],
  template: `
    @if (link(); as endereco) {
      <a class="card" target="_blank" rel="noopener" qorRipple [href]="endereco">
        <ng-container *ngTemplateOutlet="conteudo" />
        <i class="icon-chevron_right" aria-hidden="true"></i>
      </a>
    } @else {
      <div class="card"><ng-container *ngTemplateOutlet="conteudo" /></div>
    }
    <ng-template #conteudo>
      <i [class]="icon()" aria-hidden="true"></i>
      <span class="visually-hidden">{{ nome() }}</span>
      <span class="texto"><ng-content /></span>
    </ng-template>
  `,
  styles: `
    :host {
      display: block;
    }

    .card {
      display: flex;
      min-height: 3.75rem;
      align-items: center;
      padding: 0.75rem 1rem;
      border-radius: 5px;
      box-shadow: var(--qor-shadow-card);
      gap: 1rem;
    }

    .texto {
      min-width: 0;
      flex: 1;
      overflow-wrap: anywhere;
    }

    i {
      color: var(--qor-color-secondary-main);
      font-size: 1.5rem;
    }
  `,
})
export class ContatoCardComponent {
  readonly icon = input('icon-phone');
  /** The text that screen readers read instead of the icon. */
  readonly nome = input('');
  /**
   * Null, undefined and an empty text all give the plain box, so callers can pass a missing
   * contact's value directly.
   */
  readonly link = input<string | null>();
}
