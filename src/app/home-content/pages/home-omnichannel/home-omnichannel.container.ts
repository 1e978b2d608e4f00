import { Component, computed, inject } from '@angular/core';
import { takeUntilDestroyed, toSignal } from '@angular/core/rxjs-interop';
import { combineLatest, distinctUntilChanged, filter, map, skipWhile } from 'rxjs';
import { whileInFront } from '@app/core/navigation/in-front';
import { HomeOmnichannelComponent } from '@app/home-content/pages/home-omnichannel/home-omnichannel.component';
import { CdFacade } from '@app/state/cart-checkout/centro-distribuicao/cd.facade';
import { BucketsFacade } from '@app/state/catalogue-customer/buckets/buckets.facade';
import { CashbackFacade } from '@app/state/catalogue-customer/cashback/cashback.facade';
import { ClienteFacade } from '@app/state/catalogue-customer/cliente/cliente.facade';
import { ConfiguracaoOmnichannelFacade } from '@app/state/catalogue-customer/configuracao-omnichannel/configuracao-omnichannel.facade';
import { FilialFacade } from '@app/state/catalogue-customer/filial/filial.facade';

/** The phone app's first page. The store decides which sections it has. */
@Component({
  selector: 'qor-home-omnichannel-container',
  imports: [HomeOmnichannelComponent],
  template: `
    <qor-home-omnichannel
      class="qor-page-content"
      [configuracoes]="configuracoes()"
      [exibeCashback]="exibeCashback()"
      [valorCashback]="valorCashback()"
      [isCashbackLoading]="isCashbackLoading()"
      [headerLogo]="headerLogo()"
      [fallbackImageUrl]="fallbackImageUrl()"
      [clienteLogado]="!!cliente()"
      [isLoading]="isLoading()"
      [naoLida]="naoLida()"
      (tentarDeNovo)="configuracaoFacade.loadConfiguracaoOmnichannel()"
    />
  `,
})
export class HomeOmnichannelContainerComponent {
  private readonly cashbackFacade = inject(CashbackFacade);
  private readonly clienteFacade = inject(ClienteFacade);
  protected readonly configuracaoFacade = inject(ConfiguracaoOmnichannelFacade);

  protected readonly configuracoes = toSignal(this.configuracaoFacade.configuracoes$);
  protected readonly naoLida = toSignal(this.configuracaoFacade.hasError$, { initialValue: false });
  protected readonly exibeCashback = toSignal(this.cashbackFacade.exibeCashback$, { initialValue: false });
  protected readonly valorCashback = toSignal(this.cashbackFacade.saldoCashback$, { initialValue: 0 });
  /**
   * True while the cashback balance loads for the first time. Later, a new balance replaces the old one without a
   * placeholder.
   */
  protected readonly isCashbackLoading = toSignal(
    combineLatest([this.cashbackFacade.loading$, this.cashbackFacade.ultimaAtualizacaoSaldo$]).pipe(
      map(([isLoading, ultimaAtualizacao]) => isLoading && !ultimaAtualizacao),
    ),
    { initialValue: false },
  );
  protected readonly cliente = toSignal(this.clienteFacade.cliente$);

  /**
   * True until the sections have loaded. They are requested only when the selected store is known, so `loading$` is
   * false at first.
   */
  protected readonly isLoading = toSignal(
    this.configuracaoFacade.loading$.pipe(
      skipWhile((isLoading) => !isLoading),
      whileInFront(),
    ),
    { initialValue: true },
  );

  private readonly filial = toSignal(inject(FilialFacade).filial$);
  private readonly bucketS3 = toSignal(inject(BucketsFacade).bucketS3$);
  /** The logo of this `filial`. If it can't be loaded, the header shows the general logo (`fallbackImageUrl`). */
  protected readonly headerLogo = computed(() => this.logo(`filial-${this.filial()?.id}/`));
  protected readonly fallbackImageUrl = computed(() => this.logo(''));

  constructor() {
    // Load the cashback balance whenever the page is shown, and as soon as the customer's record has loaded.
    this.clienteFacade.cliente$
      .pipe(
        map((cliente) => cliente?.id),
        distinctUntilChanged(),
        filter(Boolean),
        whileInFront(),
        takeUntilDestroyed(),
      )
      .subscribe(() => this.cashbackFacade.getSaldoCashback());
    inject(CdFacade)
      .cd$.pipe(
        map(({ id }) => id),
        distinctUntilChanged(),
        whileInFront(),
        takeUntilDestroyed(),
      )
      .subscribe(() => this.configuracaoFacade.loadConfiguracaoOmnichannel());
  }

  private logo(pasta: string): string {
    const bucket = this.bucketS3();
    return this.filial() && bucket ? `${bucket}/files/tema/${pasta}logo-home-omni.png?${Date.now()}` : '';
  }
}
