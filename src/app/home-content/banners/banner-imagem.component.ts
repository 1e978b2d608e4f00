/*
 * Shows one banner as a button with a picture and leads the customer to what the banner
 * advertises. A press goes through `open`, which picks a target from the slide's `model` and
 * `details`, then reports the click to `BannerFacade`. Targets inside the app become router URLs,
 * while external links and embedded pages go through `IframeService`. Without a `banner` nothing
 * is drawn.
 */
import { Component, inject, input } from '@angular/core';
import { Router } from '@angular/router';
import { type BannerDetails, type BannerSlide } from '@app/core/models/banner';
import { DialogService } from '@app/core/overlays/dialog.service';
import { produtoUrl } from '@app/core/shared/slugify-utils';
import { IframeService } from '@app/shell/iframe/iframe.service';
import { BannerFacade } from '@app/state/catalogue-customer/banner/banner.facade';
import { ImageModule } from '@app/ui-kit/image/image.module';

@Component({
  selector: 'qor-banner-imagem',
  imports: [ImageModule],
  template: `
    @if (banner(); as item) {
      <button type="button" (click)="open(item)">
        <qor-image customSize [imageUrl]="item.src" [alt]="item.description" />
      </button>
    }
  `,
  styles: `
    :host {
      --qor-img-width: 100%;
      --qor-img-height: 100%;

      display: block;
    }

    button,
    qor-image {
      display: flex;
      width: 100%;
      height: 100%;
    }

    qor-image {
      overflow: hidden;
      border-radius: var(--banner-radius, 8px);

      ::ng-deep img {
        object-fit: cover;
      }
    }

    /* If a picture can't be loaded, a grey area with the usual shape of a banner takes its place. */
    .stand-in ::ng-deep img {
      background: #f5f6f8;
      aspect-ratio: 3;
      object-fit: contain;
    }
  `,
})
export class BannerImagemComponent {
  private readonly router = inject(Router);
  private readonly iframeService = inject(IframeService);
  private readonly dialogService = inject(DialogService);
  private readonly bannerFacade = inject(BannerFacade);

  readonly banner = input<BannerSlide>();
  /** True on the phone app's page `/home`, and at the top of `/loja`. The server counts these clicks separately. */
  readonly isHomeOmni = input(false);
  readonly clienteLogado = input(false);

  /**
   * The click is counted in either case, even if the slide has no `details` and only the dialog
   * appears. Navigation isn't awaited, so the count doesn't depend on its outcome.
   */
  protected open({ id, model, details }: BannerSlide): void {
    if (details) this.openDetails(model, details);
    else this.showUnavailable(model);

    if (this.isHomeOmni()) this.bannerFacade.addCliqueHomeOmni(id);
    else this.bannerFacade.addClique(id);
  }

  /**
   * Maps the slide's `model` to a page. For example, 'Receita' with id 501 and slug
   * 'arroz-de-domingo' leads to `/receita/501/arroz-de-domingo`. A `model` without a case opens
   * nothing, and neither does a 'Manual' whose link doesn't start with "http".
   */
  private openDetails(model: string, details: BannerDetails): void {
    // The defaults keep the word "undefined" out of the URLs built below.
    const { id, slug = '', produto_id = 0, descricao = '', link, url, necessita_login = false } = details;
    switch (model) {
      case 'Receita':
        return this.navigate(`/receita/${id}/${slug}`);
      case 'Colecao':
        return this.navigate(`/colecoes/${id}/${slug}`);
      case 'Pagina':
        return this.navigate(`/institucional/pagina/${slug}`);
      case 'Produto':
        return this.navigate(produtoUrl({ produto_id, descricao }));
      case 'Oferta':
        return this.navigate(`/ofertas-detalhes/${id}`);
      case 'Manual':
        if (link?.startsWith('http')) void this.iframeService.open(link);
        return;
      case 'InjecaoIframe':
        void this.iframeService.open(url, { isLoginRequired: necessita_login, iframeId: id ?? null });
    }
  }

  private navigate(url: string): void {
    void this.router.navigateByUrl(url);
  }

  /**
   * The dialog only informs, so its answer is ignored, but the call still needs `subscribe`.
   */
  private showUnavailable(model: string): void {
    this.dialogService
      .perguntar({
        title: `${model} Indisponível`,
        subTitle: `Infelizmente essa ${model} não está mais disponível no sistema!`,
      })
      .subscribe();
  }
}
