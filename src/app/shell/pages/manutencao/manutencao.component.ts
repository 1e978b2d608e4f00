/*
 * Shows the maintenance picture and a headline. The headline is the given message or, if that is
 * empty or null, a default text with a code made from the failed request.
 */
import { Component, computed, inject, input } from '@angular/core';
import { ImagesPath } from '@app/core/environment/tokens';
import { type Falha } from '@app/state/catalogue-customer/aplicativo/inicio-falhou.service';
import { ImageModule } from '@app/ui-kit/image/image.module';

@Component({
  selector: 'qor-manutencao',
  imports: [ImageModule],
  template: `
    <qor-image [imageUrl]="maintenanceImageUrl" [alt]="mensagem() || ''" />
    <h1 class="qor-color-primary-main">{{ headline() }}</h1>
    <p class="qor-color-third-default">Mas fique tranquilo, em breve estaremos de volta!</p>
  `,
  styleUrl: './manutencao.component.scss',
})
export class ManutencaoComponent {
  protected readonly maintenanceImageUrl = `${inject(ImagesPath)}maintenance.svg`;

  readonly mensagem = input<string | null>('');
  readonly error = input<Falha>();

  protected readonly headline = computed(() => this.mensagem() || this.getDefaultMessage());

  /** Returns a message that ends with a short code. The code tells support which request failed, and how. */
  getDefaultMessage(): string {
    const { rota, error } = this.error() ?? {};
    // Route "app" with status 503 gives "(SE5)", and another route with status 0 gives "(FI0)".
    // Without a route, or with an undefined or negative status, there is no code.
    const code = rota && error !== undefined && error >= 0 ? `(${rota === 'app' ? 'SE' : 'FI'}${kind(error)})` : '';
    return `No momento nossa loja está em manutenção ${code}`;
  }
}

/**
 * Tests from the highest limit down, because 503 would pass the lower limits too. 200 to 399 gives
 * "SF", and 1 to 199 gives "NR".
 */
const kind = (status: number): string => {
  if (status >= 500) return '5';
  if (status >= 400) return '4';
  if (status >= 200) return 'SF';
  return status === 0 ? '0' : 'NR';
};
