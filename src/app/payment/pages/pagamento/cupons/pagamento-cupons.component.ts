/*
 * Lets the customer mark coupons and enter one promotional code for the purchase. The selection
 * and the active code live in `CupomFacade` and `DescontoFacade`: the methods here only send
 * changes to them, and the signals bring the result back to the template. Replacing or removing a
 * code goes through a confirmation dialog first, while marking a coupon takes effect at once.
 */
import { booleanAttribute, Component, inject, input } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { FormControl, ReactiveFormsModule } from '@angular/forms';
import { escape } from 'es-toolkit';
import { filter } from 'rxjs';
import { ImagesPath } from '@app/core/environment/tokens';
import { type Cupom } from '@app/core/models/cupom';
import { DialogService } from '@app/core/overlays/dialog.service';
import { MessageService } from '@app/core/overlays/message.service';
import { dinheiro } from '@app/core/shared/pipes/dinheiro';
import { CupomFacade } from '@app/state/cart-checkout/cupons/cupom.facade';
import { DescontoFacade } from '@app/state/cart-checkout/descontos/desconto.facade';
import { ButtonsModule } from '@app/ui-kit/buttons/buttons.module';
import { CupomTileModule } from '@app/ui-kit/cupom/cupom-tile.module';
import { EmptyModule } from '@app/ui-kit/empty/empty.module';
import { FieldModule } from '@app/ui-kit/field/field.module';
import { NaoLidoComponent } from '@app/ui-kit/nao-lido/nao-lido.component';
import { SkeletonModule } from '@app/ui-kit/skeleton/skeleton.module';

@Component({
  selector: 'qor-pagamento-cupons',
  imports: [
    ButtonsModule,
    CupomTileModule,
    EmptyModule,
    FieldModule,
    NaoLidoComponent,
    ReactiveFormsModule,
    SkeletonModule,
  ],
  templateUrl: './pagamento-cupons.component.html',
  styleUrl: './pagamento-cupons.component.scss',
})
export class PagamentoCuponsComponent {
  protected readonly cupomFacade = inject(CupomFacade);
  private readonly descontoFacade = inject(DescontoFacade);
  private readonly dialogService = inject(DialogService);
  private readonly messageService = inject(MessageService);

  /** True on the wide payment page, which shows this component in several tabs. */
  readonly isDesktop = input(false, { transform: booleanAttribute });

  protected readonly hoje = new Date();
  protected readonly dinheiro = dinheiro;
  protected readonly imageUrl = `${inject(ImagesPath)}price-tag.svg`;
  protected readonly cupons = toSignal(this.cupomFacade.meusCupons$, { initialValue: [] });
  protected readonly carregouCupons = toSignal(this.cupomFacade.loaded$);
  protected readonly cuponsNaoLidos = toSignal(this.cupomFacade.hasError$);
  protected readonly codigoPromocional = toSignal(this.descontoFacade.codigoPromocional$);
  private readonly cuponsSelecionados = toSignal(this.cupomFacade.cuponsSelecionados$, { initialValue: [] });
  /**
   * Non-nullable, so that `reset()` goes back to the initial string instead of null, and
   * `ativarCodigo` can call `trim()` on the value.
   */
  protected readonly codigoPromocionalControl = new FormControl('', { nonNullable: true });

  /**
   * Compares ids, not objects: `onClickCupom` stores a copy of the coupon, so the selected object
   * differs from the one in the list.
   */
  protected getChecked({ id }: Cupom): boolean {
    return this.cuponsSelecionados().some((selecionado) => selecionado.id === id);
  }

  /**
   * Does nothing if the coupon is already in the requested state, so a repeated event neither
   * changes the selection nor shows the message again. With coupons 3 and 7 selected, marking 9
   * stores 3, 7 and 9, and unmarking 3 stores only 7.
   */
  protected onClickCupom(marcado: boolean, cupom: Cupom): void {
    if (marcado === this.getChecked(cupom)) return;
    const outros = this.cuponsSelecionados().filter(({ id }) => id !== cupom.id);
    this.cupomFacade.setCuponsSelecionados(marcado ? [...outros, { ...cupom, utilizado: true }] : outros);
    if (marcado) this.messageService.openSuccessMessage('Cupom ativado com sucesso!', 1.5);
  }

  /**
   * Compares and sends the code trimmed and in capitals: " promo10 " becomes "PROMO10". A field
   * with only spaces is ignored.
   */
  protected ativarCodigo(): void {
    const ativo = this.codigoPromocional()?.codigo;
    const novo = this.codigoPromocionalControl.value.trim().toUpperCase();
    if (!novo) return;
    // Asks nothing when no other code would be lost: either none is active, or the customer typed
    // the active one again, which is then validated once more.
    if (!ativo || ativo === novo) return this.descontoFacade.validarCodigo(novo);
    // Both codes are escaped because the subtitle contains markup, and the new one is free text
    // from the customer. Any answer but a confirmation keeps the active code and leaves the typed
    // one in the field.
    this.dialogService
      .perguntar({
        title: 'Você já está utilizando um código promocional!',
        subTitle: `Só é possível utilizar um código promocional por compra. Deseja trocar o código <b>${escape(ativo)}</b> pelo <b>${escape(novo)}</b>?`,
        buttonConfirmText: 'Trocar',
        buttonCancelText: 'Não trocar',
      })
      .pipe(filter(Boolean))
      .subscribe(() => this.descontoFacade.validarCodigo(novo));
  }

  protected excluirCodigoPromocional(codigo: string): void {
    this.dialogService
      .perguntar({
        title: 'Excluir código promocional?',
        subTitle: `Deseja realmente excluir o codigo promocional ${escape(codigo)}?`,
        buttonConfirmText: 'Excluir',
        buttonCancelText: 'Não excluir',
      })
      .pipe(filter(Boolean))
      .subscribe(() => {
        // Runs only after the customer confirms. Clearing the field as well keeps the removed code
        // from staying there, ready to be sent again.
        this.descontoFacade.removerCodigo();
        this.codigoPromocionalControl.reset();
      });
  }
}
