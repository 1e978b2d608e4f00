import { Component, inject, model } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { FormControl, FormGroup, ReactiveFormsModule, Validators } from '@angular/forms';
import { map } from 'rxjs';
import { DialogService } from '@app/core/overlays/dialog.service';
import { PageModule } from '@app/core/overlays/page.module';
import { perguntar } from '@app/core/overlays/perguntar';
import { CdFacade } from '@app/state/cart-checkout/centro-distribuicao/cd.facade';
import { ProdutoFacade } from '@app/state/catalogue-customer/produtos/produto.facade';
import { ButtonsModule } from '@app/ui-kit/buttons/buttons.module';
import { FieldModule } from '@app/ui-kit/field/field.module';

/** Tells the store of a product that it lacks. */
@Component({
  selector: 'qor-not-found-modal',
  imports: [ButtonsModule, FieldModule, PageModule, ReactiveFormsModule],
  templateUrl: './not-found-modal.component.html',
  styleUrl: './not-found-modal.component.scss',
})
export class NotFoundModalComponent {
  private readonly produtoFacade = inject(ProdutoFacade);
  private readonly dialogService = inject(DialogService);

  readonly abrirModalProcurarProduto = model(false);

  protected readonly filialId = toSignal(inject(CdFacade).filialECdSelecionado$.pipe(map(([{ id }]) => id)));
  protected readonly form = new FormGroup({
    produto: new FormControl('', { nonNullable: true, validators: [Validators.required] }),
    codigo_barras: new FormControl('', { nonNullable: true }),
    observacao: new FormControl('', { nonNullable: true }),
  });

  protected enviar(filialId: number): void {
    this.form.markAllAsTouched();
    if (this.form.invalid) return;

    this.produtoFacade.solicitarProduto(filialId, this.form.getRawValue()).subscribe({
      next: ({ success }) => {
        if (success) {
          this.avisar(
            'Obrigado pela sua sugestão!',
            'Sua sugestão é muito importante para nós! Através dela podemos melhorar nossa variedade de produtos para você.',
          );
        }
      },
      error: () =>
        this.avisar(
          'Erro ao enviar formulário',
          'Ocorreu um erro e não foi possível enviar seu formulário de sugestão no momento. Por favor, tente novamente mais tarde.',
        ),
    });
    this.abrirModalProcurarProduto.set(false);
    this.form.reset();
  }

  private avisar(title: string, subTitle: string): void {
    perguntar(this.dialogService, { title, subTitle, buttonConfirmText: 'Ok, entendi' }).subscribe();
  }
}
