/*
 * Sends the customer's suggestion for a product to the current store and thanks them for it. The
 * button lies outside the form, so it calls `submit()` on the form, whose `enviar` output hands
 * the suggestion to the container. `loading` is shared between the template and the request: it
 * disables the button and makes `enviar` ignore a further suggestion while one is on its way.
 * Success ends in a dialog, failure in `RecusaService`.
 */
import { Component, inject, signal } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { finalize } from 'rxjs';
import { SolicitacaoProdutoFormComponent } from '@app/catalogue/presentation/solicitacao-produto/solicitacao-produto-form.component';
import { type SolicitacaoProduto } from '@app/core/api/clients/produto-api.service';
import { RecusaService } from '@app/core/http/recusa.service';
import { type ApiError } from '@app/core/models/api';
import { RouterTransition } from '@app/core/models/tabelas/router-transition';
import { GoBackService } from '@app/core/navigation/go-back.service';
import { DialogService } from '@app/core/overlays/dialog.service';
import { FilialFacade } from '@app/state/catalogue-customer/filial/filial.facade';
import { ProdutoFacade } from '@app/state/catalogue-customer/produtos/produto.facade';
import { ButtonsModule } from '@app/ui-kit/buttons/buttons.module';
import { ScreenTitleModule } from '@app/ui-kit/screen-title/screen-title.module';

/** Lets the customer suggest a product that the store doesn't sell yet. */
@Component({
  selector: 'qor-nao-encontrado-container',
  imports: [ButtonsModule, ScreenTitleModule, SolicitacaoProdutoFormComponent],
  template: `
    <div class="qor-page-content">
      <qor-screen-title
        #bar
        title="Não encontrou o que procurava?"
        leftClose="icon"
        leftIconColor="secondary"
        (closeClicked)="fechar()"
      />
      <div class="conteudo">
        <qor-wide-title [bar]="bar" />
        <qor-solicitacao-produto-form #formulario (enviar)="enviar($event)" />
        <qor-button [disabled]="loading()" (btnClick)="formulario.submit()">Enviar Solicitação</qor-button>
      </div>
    </div>
  `,
  styles: `
    .conteudo {
      display: flex;
      max-width: 40rem;
      flex-direction: column;
      margin: 0 auto;
      padding: 1.25rem 0.938rem;
      gap: 1.25rem;
    }
  `,
  host: { 'router-transition-type': RouterTransition.BackInUp },
})
export class NaoEncontradoContainerComponent {
  private readonly goBackService = inject(GoBackService);
  private readonly dialogService = inject(DialogService);
  private readonly produtoFacade = inject(ProdutoFacade);
  private readonly recusaService = inject(RecusaService);
  /**
   * Undefined until the facade has emitted a store, which is why `enviar` has to check it.
   */
  private readonly filial = toSignal(inject(FilialFacade).filial$);

  protected readonly loading = signal(false);

  protected fechar(): void {
    this.goBackService.goBack();
  }

  protected enviar(solicitacao: SolicitacaoProduto): void {
    const filial = this.filial();
    // Without a store there is no id to send the suggestion to. The check of `loading` is needed
    // besides the disabled button, because the form's output can reach this method without a click
    // on that button.
    if (!filial || this.loading()) return;
    this.loading.set(true);
    // `finalize` runs after success as well as after failure, so the button becomes usable again
    // in both cases and the customer can retry after an error.
    this.produtoFacade
      .solicitarProduto(filial.id, solicitacao)
      .pipe(finalize(() => this.loading.set(false)))
      .subscribe({
        next: () => this.showDialogMessage(),
        error: (falha: ApiError) => this.recusaService.mostrar(falha),
      });
  }

  private showDialogMessage(): void {
    this.dialogService
      .perguntar({
        title: 'Obrigado pela sua sugestão!',
        subTitle:
          'Sua sugestão é muito importante para nós! Através dela podemos melhorar nossa variedade de produtos para você.',
        buttonConfirmText: 'Ver produtos similares',
      })
      .subscribe();
  }
}
