import { Location } from '@angular/common';
import { inject, Injectable } from '@angular/core';
import { NavigationEnd, Router } from '@angular/router';
import {
  distinctUntilChanged,
  filter,
  firstValueFrom,
  lastValueFrom,
  map,
  merge,
  Subject,
  takeUntil,
  tap,
  timer,
} from 'rxjs';
import { LojaTokenService } from '@app/core/http/loja-token.service';
import { type ApiError } from '@app/core/models/api';
import { mapLeitura } from '@app/state/base/map-leitura';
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

/** In ms from the start of the app. If no page is open after this time, "/sem-conexao" opens. */
const PACIENCIA = 15_000;

/** Loads what the first page needs. */
@Injectable({ providedIn: 'root' })
export class StartupService {
  private readonly router = inject(Router);
  private readonly location = inject(Location);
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

  /** The analytics account that `gaTag$` has emitted last; an empty text if the supermarket has none. */
  gaTag?: string;
  readonly gaTag$ = this.tags.asObservable();

  /**
   * Resolves as soon as a page can be shown: the requested page, or a page that says why the app can't start. Never
   * fails.
   */
  async asyncStartup(): Promise<void> {
    const { recusa$, semResposta$ } = this.inicioFalhouService;
    // Emits if the first page takes too long to open: the store, a guard or the page's code may be slow.
    const demora$ = merge(semResposta$, timer(PACIENCIA)).pipe(
      takeUntil(this.router.events.pipe(filter((event) => event instanceof NavigationEnd))),
      tap(() => void this.esperarSemConexao()),
    );
    await Promise.race([this.iniciar(), firstValueFrom(merge(recusa$, demora$))]);
  }

  /** Resolves when the supermarket's record (`Filial`) is loaded, however long that takes. */
  private async iniciar(): Promise<void> {
    const conectar$ = this.lojaTokenService
      .conectar()
      .pipe(mapLeitura({ next: () => true, error: (falha) => this.registrarFalha(falha) }));
    if (!(await lastValueFrom(conectar$, { defaultValue: true }))) return;

    // If the stored login has expired, the customer is logged out, which cancels these first requests: send them again.
    this.endedLogins$.pipe(takeUntil(this.cdFacade.cd$)).subscribe(() => this.aplicativoFacade.init());
    this.aplicativoFacade.init();
    this.clienteFacade.init();
    this.sessaoFacade.init();
    this.selecaoCdFacade.init();

    await firstValueFrom(this.filialFacade.filial$);
    this.publicarTags();
    this.tipoEntregaFacade.init();
    this.enderecoFacade.init();
    this.compraEmProcessoFacade.init();
  }

  private registrarFalha(falha: ApiError): false {
    console.error(falha);
    this.inicioFalhouService.registrarFalha('filial', falha.status);
    return false;
  }

  /**
   * Opens "/sem-conexao", which goes on to the requested page as soon as the store answers. Another navigation may
   * cancel the first attempt, so a second one follows. Don't retry without a limit: that could go on for ever.
   */
  private async esperarSemConexao(): Promise<void> {
    if (!(await this.abrirSemConexao())) await this.abrirSemConexao();
  }

  private abrirSemConexao(): Promise<boolean> {
    const endereco = this.router.currentNavigation()?.extractedUrl.toString() ?? (this.location.path() || '/');
    return this.router.navigateByUrl('/sem-conexao', { replaceUrl: true, state: { endereco } });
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
