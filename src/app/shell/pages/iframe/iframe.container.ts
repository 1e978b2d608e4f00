/*
 * Loads the embedded page named in the route and hands its address and title to `qor-iframe`. The
 * constructor's stream asks the store for the item, and `openIframe` then shows it, sends the
 * visitor to the login, or gives up and goes to the start page.
 */
import { Component, inject, signal } from '@angular/core';
import { takeUntilDestroyed, toSignal } from '@angular/core/rxjs-interop';
import { ActivatedRoute, Router } from '@angular/router';
import { merge, Observable, skip } from 'rxjs';
import { ClienteTokenService } from '@app/core/http/cliente-token.service';
import { type InjecaoIframe } from '@app/core/models/injecao-iframe';
import { whileInFront } from '@app/core/navigation/in-front';
import { MessageService } from '@app/core/overlays/message.service';
import { isWebAddress } from '@app/shell/iframe/iframe.service';
import { IframeComponent } from '@app/shell/pages/iframe/iframe.component';
import { IframeStore } from '@app/state/catalogue-customer/injecao-iframe/iframe.store';

@Component({
  selector: 'qor-iframe-container',
  imports: [IframeComponent],
  providers: [IframeStore],
  template: `<qor-iframe [url]="url()" [titulo]="titulo()" [naoLido]="naoLido()" (tentarDeNovo)="carregar()" />`,
})
export class IframeContainerComponent {
  private readonly router = inject(Router);
  private readonly messageService = inject(MessageService);
  private readonly clienteTokenService = inject(ClienteTokenService);
  private readonly iframeStore = inject(IframeStore);

  protected readonly url = signal('');
  protected readonly titulo = signal('');
  protected readonly naoLido = toSignal(this.iframeStore.naoLido$, { initialValue: false });
  /**
   * Read once from the snapshot, so a later change of the parameter has no effect on this
   * instance.
   */
  private readonly iframeId = Number(inject(ActivatedRoute).snapshot.params['iframeId']);

  constructor() {
    // The order matters: `slide$` is subscribed to before `carregar` runs, so even an immediate
    // answer is seen. `skip(1)` drops the first value of each subscription; a null there would
    // count as a failed load and lead away from the page.
    merge(
      this.iframeStore.slide$.pipe(skip(1)),
      new Observable<never>(() => {
        this.carregar();
        // Runs on each unsubscription and asks the store for no item.
        return () => this.iframeStore.getIframeById({ iframeId: null });
      }),
    )
      .pipe(whileInFront(), takeUntilDestroyed())
      .subscribe((iframe) => this.openIframe(iframe));
  }

  protected carregar(): void {
    this.iframeStore.getIframeById({ iframeId: this.iframeId });
  }

  private openIframe(iframe: InjecaoIframe | null | undefined): void {
    // Also covers a null or undefined item, and narrows the type for the lines below.
    if (!isWebAddress(iframe?.url)) {
      this.handleError();
      return;
    }
    if (iframe.necessita_login && !this.clienteTokenService.getToken()) {
      // The login replaces this page in the history, so going back doesn't land here and redirect
      // again.
      void this.router.navigate(['/login'], { queryParams: { redirectTo: this.router.url }, replaceUrl: true });
      return;
    }
    this.url.set(iframe.url);
    this.titulo.set(iframe.descricao_botao ?? '');
  }

  private handleError(): void {
    this.messageService.openErrorMessage('Falha ao carregar iframe', 1.5);
    void this.router.navigateByUrl('/');
  }
}
