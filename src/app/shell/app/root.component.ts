import { Component, inject } from '@angular/core';
import { LojaTokenService } from '@app/core/http/loja-token.service';

@Component({
  selector: 'qor-root',
  template: `<main class="qor-page-content">{{ conectada ? 'Loja conectada' : 'Loja sem conexão' }}</main>`,
})
export class RootComponent {
  protected readonly conectada = inject(LojaTokenService).getToken() !== '';
}
