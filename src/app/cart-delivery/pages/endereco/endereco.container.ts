/*
 * Connects the address form with the saved address, the lookup of a typed CEP and the navigation.
 * `EnderecoAbertoService` supplies the forms and the address and does the saving and deleting;
 * `CepDigitadoService` answers for the CEP. Entering the page starts the first service, and
 * leaving it releases the second. The form only emits events, which this class turns into calls to
 * the services.
 */
import { Component, computed, DestroyRef, inject } from '@angular/core';
import { takeUntilDestroyed, toSignal } from '@angular/core/rxjs-interop';
import { Router } from '@angular/router';
import { filter } from 'rxjs';
import { CepDigitadoService } from '@app/cart-delivery/form-endereco/cep-digitado.service';
import { EnderecoAbertoService } from '@app/cart-delivery/form-endereco/endereco-aberto.service';
import { FormEnderecoModule } from '@app/cart-delivery/form-endereco/form-endereco.module';
import { type Endereco } from '@app/core/models/endereco';
import { GoBackService } from '@app/core/navigation/go-back.service';
import { DialogService } from '@app/core/overlays/dialog.service';
import { CompraEmProcessoService } from '@app/state/cart-checkout/compra-em-processo/compra-em-processo.service';
import { EnderecoFacade } from '@app/state/cart-checkout/endereco/endereco.facade';
import { ScreenTitleModule } from '@app/ui-kit/screen-title/screen-title.module';

/**
 * Providing both services here gives each instance of the page its own pair, so no typed CEP is
 * shared with another page. The form is tracked by `visita`: a new value makes Angular build a new
 * form, without the input of the previous one. While there is no form, the title and a placeholder
 * stand in.
 */
@Component({
  selector: 'qor-endereco-container',
  imports: [FormEnderecoModule, ScreenTitleModule],
  providers: [CepDigitadoService, EnderecoAbertoService],
  template: `
    @for (formulario of aberto.formularios(); track formulario.visita) {
      <qor-endereco
        class="qor-page-content"
        [endereco]="endereco()"
        [cepAtendido]="cepDigitado.atendido()"
        [cepValido]="cepDigitado.atendido()"
        [cepRecusado]="cepDigitado.recusado()"
        [isNew]="!aberto.endereco()"
        [possuiEnderecoCadastrado]="possuiEnderecoCadastrado()"
        [loading]="loading()"
        (changeCep)="cepDigitado.consultar($event)"
        (confirm)="salvar($event)"
        (delete)="excluir($event)"
        (closeClicked)="goBackService.goBack()"
      />
    } @empty {
      <qor-screen-title leftIcon="icon-arrow_back" leftIconColor="secondary" title="Editar Endereço" />
      <qor-endereco-por-vir class="qor-page-content" />
    }
  `,
})
export class EnderecoContainerComponent {
  /**
   * Kept in a field because `salvar` and `excluir` run outside the injection context, where
   * `takeUntilDestroyed` needs the reference passed to it.
   */
  private readonly destroyRef = inject(DestroyRef);
  private readonly router = inject(Router);
  private readonly compraEmProcessoService = inject(CompraEmProcessoService);
  private readonly enderecoFacade = inject(EnderecoFacade);
  protected readonly aberto = inject(EnderecoAbertoService);
  protected readonly cepDigitado = inject(CepDigitadoService);
  private readonly dialogService = inject(DialogService);
  protected readonly goBackService = inject(GoBackService);

  protected readonly possuiEnderecoCadastrado = toSignal(this.enderecoFacade.possuiEnderecoCadastrado$, {
    initialValue: false,
  });
  private readonly loadingEndereco = toSignal(this.enderecoFacade.loading$, { initialValue: false });
  /**
   * Either source is enough: the lookup of a CEP or the work on the addresses.
   */
  protected readonly loading = computed(() => this.cepDigitado.loading() || this.loadingEndereco());

  /**
   * A saved address wins, whatever CEP has been typed. The looked-up address fills the form only
   * if there is no saved one.
   */
  protected readonly endereco = computed(() => this.aberto.endereco() ?? this.cepDigitado.endereco());

  /**
   * Ionic can keep a page alive and show it again without creating it anew, so this work belongs
   * here and not in the constructor, which would run only once.
   */
  ionViewWillEnter(): void {
    this.aberto.entrar();
  }

  ionViewWillLeave(): void {
    this.cepDigitado.soltar();
  }

  /**
   * Saves the address. A customer who came to this page to complete the registration then goes on to the summary of the
   * purchase.
   */
  protected salvar(endereco: Endereco): void {
    // Any non-empty value counts, even "false". With `?completar-cadastro=1` the path passed on is
    // `/resumo-compra`; without the parameter no path is given.
    const isCadastro = this.router.parseUrl(this.router.url).queryParamMap.get('completar-cadastro');
    this.aberto.salvar(endereco, isCadastro ? '/resumo-compra' : '');
  }

  /**
   * Asks whether to delete the address, then deletes it. While a purchase is open, no address can be deleted, because
   * the purchase needs its address: reading `temCompraEmProcesso` opens a dialog about the purchase instead.
   */
  protected excluir({ id }: Partial<Endereco>): void {
    if (this.compraEmProcessoService.temCompraEmProcesso) return;
    // A "no" ends at the filter. If the page is destroyed while the question is open, the
    // subscription ends with it and a late "yes" deletes nothing.
    this.dialogService
      .perguntar({
        title: 'Tem certeza que deseja excluir este endereço?',
        buttonConfirmText: 'Sim',
        buttonCancelText: 'Não',
      })
      .pipe(
        filter((excluir) => excluir),
        takeUntilDestroyed(this.destroyRef),
      )
      .subscribe(() => {
        // Compares with undefined instead of testing for truth, so an id of 0 would still count as
        // an id.
        if (id !== undefined) this.aberto.excluir(id);
      });
  }
}
