/*
 * Feeds the desktop stepper with the checkout steps, the shop's logo and the link to a security
 * check. The image addresses and the link come from the state facades as streams and are turned
 * into signals for the template. The steps depend just on the required input that names the
 * current one.
 */
import { Component, computed, inject, input } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { combineLatest, filter, map } from 'rxjs';
import { ENVIRONMENT } from '@app/core/environment/environment';
import { StepStatus } from '@app/core/models/tabelas/step-status';
import { BucketsFacade } from '@app/state/catalogue-customer/buckets/buckets.facade';
import { FilialFacade } from '@app/state/catalogue-customer/filial/filial.facade';
import { StepperDesktopModule } from '@app/ui-kit/stepper-desktop/stepper-desktop.module';

/**
 * The order matters: a step's position relative to the current one decides its status.
 */
const ETAPAS = ['Entrega', 'Pagamento', 'Revisão'] as const;

/** The bar above the wide checkout pages: the steps, the logo, and a link to a security check. */
@Component({
  selector: 'qor-etapas-compra',
  imports: [StepperDesktopModule],
  template: `
    <qor-stepper-desktop
      [logoSrc]="logo()"
      [fallbackImageUrl]="logoFallback()"
      [steps]="etapas()"
      [url_google]="urlGoogle()"
    />
  `,
  styles: ':host { display: contents; }',
})
export class EtapasCompraComponent {
  private readonly seloUrl = inject(ENVIRONMENT).seloUrl;
  private readonly filial$ = inject(FilialFacade).filial$;
  /**
   * Holds back the logo addresses until the bucket is known; otherwise they would begin with
   * "undefined".
   */
  private readonly bucket$ = inject(BucketsFacade).bucketS3$.pipe(filter((bucket) => bucket !== undefined));

  readonly atual = input.required<(typeof ETAPAS)[number]>();

  /**
   * Emits once both bucket and branch are there. The time is taken anew at each emission, so the
   * address changes and the browser doesn't reuse a cached image.
   */
  private readonly logo$ = combineLatest([this.bucket$, this.filial$]).pipe(
    map(([bucket, { id }]) => `${bucket}/files/tema/filial-${id}/logo-home-omni.png?${Date.now()}`),
  );
  private readonly logoFallback$ = this.bucket$.pipe(
    map((bucket) => `${bucket}/files/tema/logo-home-omni.png?${Date.now()}`),
  );
  protected readonly logo = toSignal(this.logo$);
  protected readonly logoFallback = toSignal(this.logoFallback$);
  /**
   * Subscribes while the component is being built, so `seloUrl` has to be set further up. The
   * signal is undefined until the branch arrives.
   */
  protected readonly urlGoogle = toSignal(this.filial$.pipe(map(({ site_url }) => this.getURLGoogleSafe(site_url))));
  /**
   * For "Pagamento" the position is 1: "Entrega" at 0 is completed, "Pagamento" active, and
   * "Revisão" at 2 pending.
   */
  protected readonly etapas = computed(() => {
    const posicao = ETAPAS.indexOf(this.atual());
    return ETAPAS.map((title, n) => ({
      title,
      link: '',
      status: n < posicao ? StepStatus.COMPLETED : n === posicao ? StepStatus.ACTIVE : StepStatus.PENDING,
    }));
  });

  /** The link to a security check of the shop's website. Empty if the app's environment has no `seloUrl`. */
  private getURLGoogleSafe(site: string | null | undefined): string {
    return this.seloUrl && `${this.seloUrl}/safebrowsing/diagnostic?site=${site ?? ''}`;
  }
}
