import { Location } from '@angular/common';
import { inject, Injectable } from '@angular/core';
import { Router } from '@angular/router';
import { NetworkService } from '@app/core/device/network.service';

/** Where a start leads that couldn't load what it needs: a missing connection isn't a closed store. */
@Injectable({ providedIn: 'root' })
export class InicioFalhouService {
  private readonly router = inject(Router);
  private readonly location = inject(Location);
  private readonly networkService = inject(NetworkService);

  async mostrar(rota: 'app' | 'filial', error: number | undefined): Promise<void> {
    const isOffline = await this.networkService.isNotConnection().catch(() => false);
    const endereco = this.location.path() || '/';
    if (isOffline) void this.router.navigateByUrl('sem-conexao', { state: { endereco } });
    else void this.router.navigateByUrl('manutencao', { state: { rota, error } });
  }
}
