import { inject, Injectable } from '@angular/core';
import { NavigationError, NavigationStart, Router } from '@angular/router';
import { EMPTY, filter, from, map, switchMap } from 'rxjs';
import { RecusaService } from '@app/core/http/recusa.service';
import { FreshStartService } from '@app/core/navigation/fresh-start.service';
import { semPagina } from '@app/core/navigation/sem-pagina';

/** Loads the app anew where a page's code can't be fetched: the network has failed, or a new release has replaced it. */
@Injectable({ providedIn: 'root' })
export class MissingPagesService {
  private readonly router = inject(Router);
  private readonly freshStartService = inject(FreshStartService);
  private readonly recusaService = inject(RecusaService);

  watch(): void {
    this.router.events
      .pipe(
        filter((event) => event instanceof NavigationStart || event instanceof NavigationError),
        // The customer may go elsewhere while this waits.
        switchMap((event) => (event instanceof NavigationError ? this.find(event) : EMPTY)),
      )
      .subscribe((open) => open());
  }

  /** Emits how to go on after the failure: reload the app, or tell the customer. */
  private find({ url, error }: NavigationError) {
    const isFirstPage = semPagina(this.router);
    const added = !isFirstPage && !this.router.currentNavigation()?.extras.replaceUrl;
    const openAnew = () => this.freshStartService.open(url, { added });
    const tell = () => {
      if (!isFirstPage) this.recusaService.mostrar({ status: 0, error: null });
      else void this.router.navigateByUrl('/sem-conexao', { replaceUrl: true, state: { endereco: url } });
    };
    // Each browser words this error differently, but every text contains "module".
    const isMissingCode = error instanceof Error && /module/i.test(error.message);
    if (!isMissingCode && !isFirstPage) return EMPTY;
    const podeAbrir = isMissingCode && !(isFirstPage && this.freshStartService.isReload);
    return from(podeAbrir ? this.freshStartService.isReady(url) : Promise.resolve(false)).pipe(
      map((isReady) => (isReady ? openAnew : tell)),
    );
  }
}
