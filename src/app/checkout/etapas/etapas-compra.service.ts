import { inject, Injectable } from '@angular/core';
import { combineLatest, filter, map } from 'rxjs';
import { ENVIRONMENT } from '@app/core/environment/environment';
import { StepStatus } from '@app/core/models/tabelas/step-status';
import { BucketsFacade } from '@app/state/catalogue-customer/buckets/buckets.facade';
import { FilialFacade } from '@app/state/catalogue-customer/filial/filial.facade';
import { type StepDesktop } from '@app/ui-kit/stepper-desktop/stepper-desktop.component';

const ETAPAS = ['Entrega', 'Pagamento', 'Revisão'] as const;

/**
 * Provides the content of the bar above the wide checkout pages: the steps, the logo, and a link to a security check.
 */
@Injectable({ providedIn: 'root' })
export class EtapasCompraService {
  private readonly seloUrl = inject(ENVIRONMENT).seloUrl;
  private readonly filial$ = inject(FilialFacade).filial$;
  private readonly bucket$ = inject(BucketsFacade).bucketS3$.pipe(filter((bucket) => bucket !== undefined));

  readonly logo$ = combineLatest([this.bucket$, this.filial$]).pipe(
    map(([bucket, { id }]) => `${bucket}/files/tema/filial-${id}/logo-home-omni.png?${Date.now()}`),
  );
  readonly logoFallback$ = this.bucket$.pipe(map((bucket) => `${bucket}/files/tema/logo-home-omni.png?${Date.now()}`));
  /** The link to a security check of the shop's website. Empty if the app's environment has no `seloUrl`. */
  readonly urlGoogle$ = this.filial$.pipe(map(({ site_url }) => this.getURLGoogleSafe(site_url)));

  getURLGoogleSafe(site: string | null | undefined): string {
    return this.seloUrl && `${this.seloUrl}/safebrowsing/diagnostic?site=${site ?? ''}`;
  }

  etapas(atual: (typeof ETAPAS)[number]): StepDesktop[] {
    const posicao = ETAPAS.indexOf(atual);
    return ETAPAS.map((title, n) => ({
      title,
      link: '',
      status: n < posicao ? StepStatus.COMPLETED : n === posicao ? StepStatus.ACTIVE : StepStatus.PENDING,
    }));
  }
}
