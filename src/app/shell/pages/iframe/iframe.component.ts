import { booleanAttribute, Component, computed, DestroyRef, inject, input, output } from '@angular/core';
import { DomSanitizer } from '@angular/platform-browser';
import { CarrinhoFacade } from '@app/state/cart-checkout/carrinho/carrinho.facade';
import { NaoLidoComponent } from '@app/ui-kit/nao-lido/nao-lido.component';
import { ScreenTitleModule } from '@app/ui-kit/screen-title/screen-title.module';

/**
 * Shows an outside page within a page of the app. The customer may have put products into the cart on the outside page,
 * so the cart is read again when the page closes.
 */
@Component({
  selector: 'qor-iframe',
  imports: [NaoLidoComponent, ScreenTitleModule],
  template: `
    <qor-screen-title #bar leftIcon="icon-arrow_back" leftIconColor="secondary" [title]="titulo()" />
    <qor-wide-title [bar]="bar" />
    @if (address(); as address) {
      <iframe
        allow="camera; microphone; autoplay; accelerometer; gyroscope; magnetometer; fullscreen;"
        scrolling="auto"
        [title]="titulo()"
        [src]="address"
      ></iframe>
    } @else if (naoLido()) {
      <qor-nao-lido text="Não foi possível carregar a página." (tentarDeNovo)="tentarDeNovo.emit()" />
    }
  `,
  styles: `
    qor-wide-title {
      padding: 1rem 0.938rem;
    }

    iframe {
      width: 100%;
      height: 85vh;
      border: 0;
    }
  `,
})
export class IframeComponent {
  private readonly sanitizer = inject(DomSanitizer);

  /** Always http or https: `IframeContainerComponent` accepts no other URL. */
  readonly url = input('');
  readonly titulo = input('');
  readonly naoLido = input(false, { transform: booleanAttribute });

  readonly tentarDeNovo = output();

  protected readonly address = computed(() =>
    this.url() ? this.sanitizer.bypassSecurityTrustResourceUrl(this.url()) : null,
  );

  constructor() {
    const carrinhoFacade = inject(CarrinhoFacade);
    inject(DestroyRef).onDestroy(() => carrinhoFacade.getAllCarrinho());
  }
}
