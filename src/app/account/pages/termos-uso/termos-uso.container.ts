/*
 * Connects the view of the terms of use to the facade and to the navigation. The constructor
 * requests the terms, and the facade's streams, turned into signals, feed the template together
 * with the `page` query parameter. Accepting only calls the facade: the page closes later, when
 * the effect sees that no approval is pending.
 */
import { Component, computed, effect, inject, untracked } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { ActivatedRoute } from '@angular/router';
import { map } from 'rxjs';
import { TermosUsoComponent } from '@app/account/pages/termos-uso/termos-uso.component';
import { RouterTransition } from '@app/core/models/tabelas/router-transition';
import { GoBackService } from '@app/core/navigation/go-back.service';
import { DialogService } from '@app/core/overlays/dialog.service';
import { TermosUsoFacade } from '@app/state/catalogue-customer/termos-de-uso/termos-uso.facade';

/** The store's terms of use. With `page=atualizacao` the customer must accept them before leaving the page. */
@Component({
  selector: 'qor-termos-uso-container',
  imports: [TermosUsoComponent],
  template: `
    <qor-termos-uso
      class="qor-page-content"
      [loading]="loading()"
      [termosUso]="termosUso()"
      [naoLidos]="naoLidos()"
      [openAsModal]="openAsModal()"
      [aprovacaoPendente]="aprovacaoPendente()"
      (confirm)="handleAccept()"
      (goBack)="goBack()"
      (tentarDeNovo)="termosUsoFacade.getTermosUso()"
    />
  `,
  host: { '[attr.router-transition-type]': 'routerTransition()' },
})
export class TermosUsoContainerComponent {
  private readonly goBackService = inject(GoBackService);
  private readonly dialogService = inject(DialogService);
  protected readonly termosUsoFacade = inject(TermosUsoFacade);

  private readonly page = toSignal(inject(ActivatedRoute).queryParamMap.pipe(map((params) => params.get('page'))));
  /**
   * With `page=cadastro` the view gets a close button and the `BackInUp` transition. Without
   * `page` the value becomes '', which isn't in the list, so the view gets a back arrow and
   * `BackInRight`.
   */
  protected readonly openAsModal = computed(() => ['cadastro', 'completar', 'atualizacao'].includes(this.page() ?? ''));
  protected readonly routerTransition = computed(() =>
    this.openAsModal() ? RouterTransition.BackInUp : RouterTransition.BackInRight,
  );
  protected readonly loading = toSignal(this.termosUsoFacade.loading$);
  protected readonly termosUso = toSignal(this.termosUsoFacade.termosUso$);
  protected readonly naoLidos = toSignal(this.termosUsoFacade.hasError$, { initialValue: false });
  private readonly isPendente = toSignal(this.termosUsoFacade.aprovacaoPendente$);
  /**
   * Both conditions are needed: a pending approval is ignored if the page was opened without
   * `page=atualizacao`. `isPendente` is undefined before its stream has emitted, and this counts
   * as not pending.
   */
  protected readonly aprovacaoPendente = computed(() => this.page() === 'atualizacao' && this.isPendente() === true);

  constructor() {
    this.termosUsoFacade.getTermosUso();
    effect(() => {
      // `untracked` keeps the signals that `goBack` may read from becoming dependencies of this
      // effect, which would otherwise run again and navigate a second time.
      if (this.page() === 'atualizacao' && !this.aprovacaoPendente()) untracked(() => this.goBackService.goBack());
    });
  }

  protected handleAccept(): void {
    // Doesn't navigate, so that the customer stays here, with the terms still on the page, if the
    // approval fails.
    this.termosUsoFacade.aprovarTermosUso();
  }

  protected goBack(): void {
    // If the terms couldn't be loaded, the customer can't accept them: let the customer leave.
    if (!this.aprovacaoPendente() || !this.termosUso()) {
      this.goBackService.goBack();
      return;
    }
    // The answer isn't used: the dialog only explains why the page stays open.
    this.dialogService
      .perguntar({
        title: 'Por favor, aceite os termos de uso!',
        subTitle: 'É necessário aceitar os termos de uso para continuar a usar o aplicativo.',
        buttonConfirmText: 'Ok, entendi',
        disabled: true,
      })
      .subscribe();
  }
}
