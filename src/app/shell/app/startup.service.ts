import { inject, Injectable } from '@angular/core';
import {
  combineLatest,
  distinctUntilChanged,
  first,
  firstValueFrom,
  lastValueFrom,
  map,
  Subject,
  takeUntil,
} from 'rxjs';
import { LojaTokenService } from '@app/core/http/loja-token.service';
import { type ApiError } from '@app/core/models/api';
import { CdFacade } from '@app/state/cart-checkout/centro-distribuicao/cd.facade';
import { CompraEmProcessoFacade } from '@app/state/cart-checkout/compra-em-processo/compra-em-processo.facade';
import { EnderecoFacade } from '@app/state/cart-checkout/endereco/endereco.facade';
import { SelecaoCdFacade } from '@app/state/cart-checkout/selecao-cd/selecao-cd.facade';
import { TipoEntregaFacade } from '@app/state/cart-checkout/tipo-entregas/tipo-entrega.facade';
import { AplicativoFacade } from '@app/state/catalogue-customer/aplicativo/aplicativo.facade';
import { InicioFalhouService } from '@app/state/catalogue-customer/aplicativo/inicio-falhou.service';
import { ClienteFacade } from '@app/state/catalogue-customer/cliente/cliente.facade';
import { FilialFacade } from '@app/state/catalogue-customer/filial/filial.facade';
import { SessaoFacade } from '@app/state/catalogue-customer/sessao/sessao.facade';
import { endedLogins } from '@app/state/ended-logins';

/** What has to be there before the first page. */
@Injectable({ providedIn: 'root' })
export class StartupService {
  private readonly inicioFalhouService = inject(InicioFalhouService);
  private readonly lojaTokenService = inject(LojaTokenService);
  private readonly aplicativoFacade = inject(AplicativoFacade);
  private readonly cdFacade = inject(CdFacade);
  private readonly clienteFacade = inject(ClienteFacade);
  private readonly compraEmProcessoFacade = inject(CompraEmProcessoFacade);
  private readonly enderecoFacade = inject(EnderecoFacade);
  private readonly filialFacade = inject(FilialFacade);
  private readonly selecaoCdFacade = inject(SelecaoCdFacade);
  private readonly sessaoFacade = inject(SessaoFacade);
  private readonly tipoEntregaFacade = inject(TipoEntregaFacade);
  private readonly endedLogins$ = endedLogins();
  private readonly tags = new Subject<string>();

  /** The branch's analytics account, published last. */
  gaTag?: string;
  readonly gaTag$ = this.tags.asObservable();

  /** Never fails: where the store is out of reach, a page says so. */
  async asyncStartup(): Promise<void> {
    try {
      await lastValueFrom(this.lojaTokenService.conectar(), { defaultValue: '' });
      // An expired login takes the start's own requests down with it, or has them refused.
      this.endedLogins$.pipe(takeUntil(this.cdFacade.cd$)).subscribe(() => this.aplicativoFacade.init());
      this.aplicativoFacade.init();
      this.clienteFacade.init();
      this.sessaoFacade.init();
      this.selecaoCdFacade.init();

      await this.aguardarFilial();
      this.publicarTags();
      this.tipoEntregaFacade.init();
      this.enderecoFacade.init();
      this.compraEmProcessoFacade.init();
    } catch (failure) {
      const { status: error } = failure as Partial<ApiError>;
      console.error(failure);
      await this.inicioFalhouService.mostrar('filial', error);
    }
  }

  /** Ends with the branch, or with the failure of what leads to it. */
  private async aguardarFilial(): Promise<void> {
    await firstValueFrom(
      combineLatest([this.filialFacade.isLoaded$, this.aplicativoFacade.hasError$]).pipe(
        first(([filialIsLoaded, aplicativoHasError]) => filialIsLoaded || aplicativoHasError),
      ),
    );
  }

  private publicarTags(): void {
    this.filialFacade.filial$
      .pipe(
        map(({ ga4 }) => ga4 || ''),
        distinctUntilChanged(),
      )
      .subscribe((tag) => {
        this.gaTag = tag;
        this.tags.next(tag);
      });
  }
}
