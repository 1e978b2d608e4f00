import { inject, Injectable } from '@angular/core';
import { type CanActivate, Router, type UrlTree } from '@angular/router';
import { map, type Observable, take } from 'rxjs';
import { LayoutUtilsService } from '@app/core/device/layout-utils.service';
import { FilialFacade } from '@app/state/catalogue-customer/filial/filial.facade';

/**
 * Opens the omnichannel home page (`/home`) only in the phone app, and only if the store uses this page. Otherwise
 * opens `/loja`.
 */
@Injectable({ providedIn: 'root' })
export class HomeOmniGuard implements CanActivate {
  private readonly router = inject(Router);
  private readonly filialFacade = inject(FilialFacade);
  private readonly layoutUtilsService = inject(LayoutUtilsService);

  private readonly hasHome$ = this.filialFacade.filial$.pipe(
    take(1),
    map(({ exibe_home_omni }) => !this.layoutUtilsService.isSite() && Boolean(exibe_home_omni)),
  );

  /**
   * The URL to which "/" leads: `/home` if this guard allows that page, otherwise `/loja`. A redirect by `canActivate`
   * would come too late, because the code of `/home` would be loaded first. Read this URL only after the `filial` has
   * loaded.
   */
  get firstPage(): string {
    let page = '/home';
    this.hasHome$.subscribe((hasHome) => (page = hasHome ? '/home' : '/loja')).unsubscribe();
    return page;
  }

  canActivate(): Observable<boolean | UrlTree> {
    return this.hasHome$.pipe(map((hasHome) => hasHome || this.router.parseUrl('/loja')));
  }
}
