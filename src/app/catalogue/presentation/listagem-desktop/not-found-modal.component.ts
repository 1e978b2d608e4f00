/*
 * Closes the suggestion modal at once, sends what the customer typed and reports the outcome in a
 * second dialog. `enviar` takes the form as an argument, because it empties the form before the
 * request and has to reach it again when an error arrives. `filialId` follows the selection in
 * `CdFacade`.
 */
import { Component, inject, model } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { map } from 'rxjs';
import {
  type SolicitacaoDigitada,
  SolicitacaoProdutoFormComponent,
} from '@app/catalogue/presentation/solicitacao-produto/solicitacao-produto-form.component';
import { DialogService } from '@app/core/overlays/dialog.service';
import { PageModule } from '@app/core/overlays/page.module';
import { CdFacade } from '@app/state/cart-checkout/centro-distribuicao/cd.facade';
import { ProdutoFacade } from '@app/state/catalogue-customer/produtos/produto.facade';
import { ButtonsModule } from '@app/ui-kit/buttons/buttons.module';

/** Lets the customer suggest a product that the store doesn't sell yet. */
@Component({
  selector: 'qor-not-found-modal',
  imports: [ButtonsModule, PageModule, SolicitacaoProdutoFormComponent],
  templateUrl: './not-found-modal.component.html',
  styleUrl: './not-found-modal.component.scss',
})
export class NotFoundModalComponent {
  private readonly produtoFacade = inject(ProdutoFacade);
  private readonly dialogService = inject(DialogService);

  readonly abrirModalProcurarProduto = model(false);

  /**
   * Undefined until the stream emits for the first time, while `enviar` needs a number, so the
   * value has to be checked before the call. Of the emitted pair, the id of the first element is
   * used.
   */
  protected readonly filialId = toSignal(inject(CdFacade).filialECdSelecionado$.pipe(map(([{ id }]) => id)));

  /** Sends the suggestion and closes the modal. If sending fails, the typed text is put back into the form. */
  protected enviar(
    filialId: number,
    solicitacao: SolicitacaoDigitada,
    formulario: SolicitacaoProdutoFormComponent,
  ): void {
    this.abrirModalProcurarProduto.set(false);
    formulario.reset();
    this.produtoFacade.solicitarProduto(filialId, solicitacao).subscribe({
      next: () => {
        this.avisar(
          'Obrigado pela sua sugestão!',
          'Sua sugestão é muito importante para nós! Através dela podemos melhorar nossa variedade de produtos para você.',
        );
      },
      error: () => {
        // The customer may have opened the modal again before the request failed. What is in the
        // form then is newer and must not be overwritten.
        if (!this.abrirModalProcurarProduto()) formulario.reset(solicitacao);
        this.avisar(
          'Erro ao enviar formulário',
          'Ocorreu um erro e não foi possível enviar seu formulário de sugestão no momento. Por favor, tente novamente mais tarde.',
        );
      },
    });
  }

  /**
   * The customer's answer to the dialog isn't used, hence `subscribe` without a handler.
   */
  private avisar(title: string, subTitle: string): void {
    this.dialogService.perguntar({ title, subTitle, buttonConfirmText: 'Ok, entendi' }).subscribe();
  }
}
