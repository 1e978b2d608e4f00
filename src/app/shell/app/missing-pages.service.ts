import { inject, Injectable } from '@angular/core';
import { NavigationError, NavigationStart, Router } from '@angular/router';
import { EMPTY, filter, from, map, switchMap } from 'rxjs';
import { RecusaService } from '@app/core/http/recusa.service';
import { FreshStartService } from '@app/core/navigation/fresh-start.service';
import { semPagina } from '@app/core/navigation/sem-pagina';

/**
 * In ms: for this long after `beforeunload`, missing code is ignored. When the customer leaves for another site,
 * Firefox stops all downloads at once. A reload of the app would then keep the customer here.
 */
const LEAVING = 1000;

/** Reloads the app if a page's code can't be loaded: the network has failed, or a new release has replaced the file. */
@Injectable({ providedIn: 'root' })
export class MissingPagesService {
  private readonly router = inject(Router);
  private readonly freshStartService = inject(FreshStartService);
  private readonly recusaService = inject(RecusaService);
  private leftAt = 0;

  watch(): void {
    addEventListener('beforeunload', () => (this.leftAt = Date.now()));
    this.router.events
      .pipe(
        filter((event) => event instanceof NavigationStart || event instanceof NavigationError),
        // Use `switchMap`: if the customer opens another page, the earlier failure no longer matters.
        switchMap((event) => (event instanceof NavigationError ? this.decide(event) : EMPTY)),
      )
      .subscribe((open) => open());
  }

  /** Emits the function to call after a failed navigation: it reloads the app, or tells the customer of the failure. */
  private decide({ url, error }: NavigationError) {
    if (Date.now() - this.leftAt < LEAVING) return EMPTY;
    const isFirstPage = semPagina(this.router);
    const added = !isFirstPage && !this.router.currentNavigation()?.extras.replaceUrl;
    const openAnew = () => this.freshStartService.open(url, { added });
    const tell = () => {
      if (!isFirstPage) this.recusaService.mostrar({ status: 0, error: null });
      else void this.router.navigateByUrl('/sem-conexao', { replaceUrl: true, state: { endereco: url } });
    };
    // All browsers name a "module" if code is missing, except Safari if the host answers with a page instead of the
    // script: "'text/html' is not a valid JavaScript MIME type."
    const isMissingCode = error instanceof Error && /module|MIME type/i.test(error.message);
    if (!isMissingCode && !isFirstPage) return EMPTY;
    const podeAbrir = isMissingCode && !(isFirstPage && this.freshStartService.isReload);
    return from(podeAbrir ? this.freshStartService.isReady(url) : Promise.resolve(false)).pipe(
      map((isReady) => (isReady ? openAnew : tell)),
    );
  }
}
