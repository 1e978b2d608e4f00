import { inject, Injectable } from '@angular/core';
import { firstValueFrom } from 'rxjs';
import { LojaApiService } from '@app/core/api/clients/loja-api.service';
import { ENVIRONMENT } from '@app/core/environment/environment';
import { Storage } from '@app/core/environment/tokens';

@Injectable({ providedIn: 'root' })
export class StartupService {
  private readonly storage = inject(Storage);
  private readonly lojaApiService = inject(LojaApiService);
  private readonly environment = inject(ENVIRONMENT);

  /** What has to be there before the first page. */
  async asyncStartup(): Promise<void> {
    const { domainKey } = this.environment;
    if (this.storage.getItem('qor-token') || !domainKey) return;
    const { data } = await firstValueFrom(this.lojaApiService.getInitialJWT(domainKey));
    this.storage.setItem('qor-token', data || '');
  }
}
