/*
 * Draws a heading row with an icon, a title and a subtitle, which can also lead somewhere.
 * `showLinkTitle` decides whether there is a row, and `hasTarget` whether it can be pressed and
 * has an arrow. `titleClick` then opens the iframe or goes to the route. With nothing to show, the
 * host stays empty and its `:empty` rule hides it.
 */
import { booleanAttribute, Component, computed, inject, input } from '@angular/core';
import { Router } from '@angular/router';
import { type ConfiguracaoOmnichannel } from '@app/core/models/configuracao-omnichannel';
import { IframeService } from '@app/shell/iframe/iframe.service';
import { ImageModule } from '@app/ui-kit/image/image.module';
import { SkeletonModule } from '@app/ui-kit/skeleton/skeleton.module';

@Component({
  selector: 'qor-link-title',
  imports: [ImageModule, SkeletonModule],
  template: `
    @if (isLoading()) {
      <div class="linha">
        <ng-container *qorSkeleton="true; width: '28px'; height: '28px'" />
        <span class="texto">
          <ng-container *qorSkeleton="true; width: '130px'; height: '20px'" />
          <ng-container *qorSkeleton="true; width: '130px'; height: '10px'" />
        </span>
        <ng-container *qorSkeleton="true; width: '24px'; height: '24px'" />
      </div>
    } @else if (showLinkTitle()) {
      <button type="button" class="linha" [disabled]="!hasTarget()" (click)="titleClick()">
        @if (icon()) {
          <qor-image customSize alt="icone" [imageUrl]="icon()" />
        }
        <span class="texto">
          <b>{{ title() }}</b>
          <span class="text-xs">{{ subtitle() }}</span>
        </span>
        @if (hasTarget()) {
          <i class="icon-chevron_right" aria-hidden="true"></i>
        }
      </button>
    }
  `,
  styles: `
    :host {
      --qor-img-width: 28px;
      --qor-img-height: 28px;

      display: block;

      &:empty {
        display: none;
      }
    }

    .linha {
      display: flex;
      width: 100%;
      min-height: 2.75rem;
      align-items: center;
      gap: 0.75rem;

      &:disabled {
        cursor: default;
      }
    }

    qor-image {
      width: 28px;
      height: 28px;
      flex: none;
    }

    .texto {
      display: flex;
      min-width: 0;
      flex: 1;
      flex-direction: column;
      gap: 0.125rem;
    }

    i {
      color: var(--qor-color-first-default-main);
      font-size: 1.5rem;
    }
  `,
  host: { '[attr.title]': 'null' }, // otherwise the browser shows `title` as a tooltip
})
export class LinkTitleComponent {
  private readonly router = inject(Router);
  private readonly iframeService = inject(IframeService);

  readonly title = input<string | null>();
  readonly subtitle = input<string | null>();
  readonly icon = input<string | null>();
  /**
   * Passed to `navigateByUrl`, which reads it from the root of the app, not relative to the
   * current page.
   */
  readonly route = input<string | null>();
  readonly iframe = input<ConfiguracaoOmnichannel['iframe']>();
  readonly isLoading = input(false, { transform: booleanAttribute });

  /**
   * One of the three is enough; null, undefined and '' count as missing. The loading state is
   * tested before this, so the placeholder appears without any texts.
   */
  protected readonly showLinkTitle = computed(() => Boolean(this.title() || this.subtitle() || this.icon()));
  /**
   * Without a target the button is disabled, so the row looks the same but a press does nothing.
   */
  protected readonly hasTarget = computed(() => Boolean(this.route() || this.iframe()));

  protected titleClick(): void {
    // Local constants let TypeScript keep the result of the checks below, which it can't do for
    // repeated signal calls.
    const iframe = this.iframe();
    const route = this.route();
    // The iframe wins if both targets are set. One whose `url` is empty is passed over, so a route
    // of '/ofertas' would be opened instead.
    if (iframe?.url) {
      void this.iframeService.open(iframe.url, { isLoginRequired: iframe.necessita_login, iframeId: iframe.id });
    } else if (route) void this.router.navigateByUrl(route);
  }
}
