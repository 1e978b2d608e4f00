import { Location } from '@angular/common';
import { inject, Injectable } from '@angular/core';
import { NavigationError, NavigationStart, Router } from '@angular/router';
import { delay, EMPTY, filter, map, type Observable, of, switchMap } from 'rxjs';
import { FreshStartService } from '@app/core/device/fresh-start.service';
import { GoBackService } from '@app/core/device/go-back.service';
import { semPagina } from '@app/core/device/sem-pagina';
import { RecusaService } from '@app/core/http/recusa.service';

/** A page whose code can't be fetched is loaded anew, once: the connection was lost, or there is a new release. */
@Injectable({ providedIn: 'root' })
export class MissingPagesService {
  private readonly router = inject(Router);
  private readonly location = inject(Location);
  private readonly goBackService = inject(GoBackService);
  private readonly freshStartService = inject(FreshStartService);
  private readonly recusaService = inject(RecusaService);

  watch(): void {
    this.router.events
      .pipe(
        filter((event) => event instanceof NavigationStart || event instanceof NavigationError),
        // Whoever has gone elsewhere meanwhile stays there.
        switchMap((event) => (event instanceof NavigationError ? this.openAnew(event).pipe(delay(0)) : EMPTY)),
      )
      .subscribe((open) => open());
  }

  private openAnew({ url, error }: NavigationError): Observable<() => void> {
    const isFirstPage = semPagina(this.router);
    const { trigger, extras } = this.router.currentNavigation() ?? {};
    const added = !isFirstPage && trigger !== 'popstate' && !extras?.replaceUrl;
    const stepsToPage = trigger === 'popstate' ? this.goBackService.stepsToPage : 0;
    const tell = () => {
      // In the place of the "/" to which the router has set the address back: nobody has been there.
      if (isFirstPage) void this.router.navigateByUrl('/sem-conexao', { replaceUrl: true, state: { endereco: url } });
      else {
        if (stepsToPage && this.location.isCurrentPathEqualTo(url)) this.location.historyGo(stepsToPage);
        this.recusaService.mostrar({ status: 0, error: null });
      }
    };

    if (!isMissingCode(error)) return isFirstPage ? of(tell) : EMPTY;
    if (isFirstPage && this.freshStartService.opening.isReload) return of(tell);
    // After a failed step in the history the router has put the present page's address in the place of this one.
    if (stepsToPage) this.location.replaceState(url, '', extras?.state);
    return this.freshStartService
      .podeSubstituir(url)
      .pipe(map((pode) => (pode ? () => this.freshStartService.open(url, { added }) : tell)));
  }
}

/** Each browser words it differently, and all speak of the module. */
const isMissingCode = (error: unknown): boolean => error instanceof Error && /module/i.test(error.message);
