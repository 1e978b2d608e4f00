import { inject, Injectable } from '@angular/core';
import { Router } from '@angular/router';
import { firstValueFrom } from 'rxjs';
import { FreshStartService } from '@app/core/device/fresh-start.service';
import { RecusaService } from '@app/core/http/recusa.service';
import { OpenOverlays } from '@app/core/overlays/open-overlays';

/** Fetches what a window needs when the customer first opens it. */
@Injectable({ providedIn: 'root' })
export class WindowCodeService {
  private readonly router = inject(Router);
  private readonly freshStartService = inject(FreshStartService);
  private readonly recusaService = inject(RecusaService);
  private readonly openOverlays = inject(OpenOverlays);
  private hasFailed = false;

  /** Nothing when it doesn't come: the customer is told, and the next press that fails loads the page anew. */
  async load<Code>(fetchCode: () => Promise<Code>): Promise<Code | undefined> {
    try {
      return await fetchCode();
    } catch (error) {
      console.error(error);
      const { url } = this.router;
      const uppermost = this.openOverlays.shown.at(-1);
      const pode = this.hasFailed && (await firstValueFrom(this.freshStartService.podeSubstituir(url)));
      this.hasFailed = true;
      // Whoever has gone elsewhere meanwhile stays there.
      const isHere = this.router.url === url && !this.router.currentNavigation();
      if (!isHere || this.openOverlays.shown.at(-1) !== uppermost) return undefined;
      if (pode) this.freshStartService.open(url);
      else this.recusaService.mostrar({ status: 0, error: null });
      return undefined;
    }
  }
}
