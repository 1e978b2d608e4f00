import { inject, Injectable } from '@angular/core';
import { type CanActivate, Router, type UrlTree } from '@angular/router';
import { map, type Observable, take } from 'rxjs';
import { LayoutUtilsService } from '@app/core/device/layout-utils.service';
import { FilialFacade } from '@app/state/catalogue-customer/filial/filial.facade';

/** The omnichannel home is the phone app's, and not every store has it. */
@Injectable({ providedIn: 'root' })
export class HomeOmniGuard implements CanActivate {
  private readonly router = inject(Router);
  private readonly filialFacade = inject(FilialFacade);
  private readonly layoutUtilsService = inject(LayoutUtilsService);

  private readonly hasHome$ = this.filialFacade.filial$.pipe(
    take(1),
    map(({ exibe_home_omni }) => !this.layoutUtilsService.isSite() && Boolean(exibe_home_omni)),
  );

  /** Where the app opens: a store without this home doesn't wait for its code. The start has brought the branch. */
  get firstPage(): string {
    let page = '/home';
    this.hasHome$.subscribe((hasHome) => (page = hasHome ? '/home' : '/loja')).unsubscribe();
    return page;
  }

  canActivate(): Observable<boolean | UrlTree> {
    // In the place of the entry that led here.
    return this.hasHome$.pipe(map((hasHome) => hasHome || this.router.parseUrl('/loja')));
  }
}
