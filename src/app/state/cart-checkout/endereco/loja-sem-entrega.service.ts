import { inject, Injectable } from '@angular/core';
import { dequal } from 'dequal/lite';
import { combineLatest, distinctUntilChanged, map, of, shareReplay, startWith, switchMap } from 'rxjs';
import { mapLeitura } from '@app/state/base/map-leitura';
import { CarrinhoFacade } from '@app/state/cart-checkout/carrinho/carrinho.facade';
import { CdFacade } from '@app/state/cart-checkout/centro-distribuicao/cd.facade';
import { EnderecoFacade } from '@app/state/cart-checkout/endereco/endereco.facade';
import { TipoEntregaFacade } from '@app/state/cart-checkout/tipo-entregas/tipo-entrega.facade';

/** Finds out whether the selected store delivers to the delivery address. */
@Injectable({ providedIn: 'root' })
export class LojaSemEntregaService {
  private readonly cdFacade = inject(CdFacade);

  /** The stores that deliver to the delivery address. Null until they are read, and always null for a pick-up. */
  private readonly comEntrega$ = combineLatest([
    this.cdFacade.filialECdSelecionado$,
    inject(EnderecoFacade).enderecoEntrega$,
    inject(TipoEntregaFacade).isEntrega$,
  ]).pipe(
    map(([[filial, cd], endereco, isEntrega]) =>
      endereco && isEntrega && !cd.loja_autonoma ? { filialId: filial.id, cep: endereco.cep } : null,
    ),
    distinctUntilChanged(dequal),
    switchMap((entrega) =>
      entrega
        ? this.cdFacade
            .getCentroDistribuicaoEntrega(entrega.filialId, entrega.cep, true)
            .pipe(mapLeitura({ next: (cds) => cds, error: () => null }), startWith(null))
        : of(null),
    ),
    shareReplay({ bufferSize: 1, refCount: true }),
  );

  /** The stores that deliver to the delivery address, if the selected store doesn't. Null in all other cases. */
  readonly outras$ = combineLatest([this.comEntrega$, this.cdFacade.cd$]).pipe(
    map(([cds, cd]) => (cds?.every(({ id }) => id !== cd.id) ? cds : null)),
  );

  /** True once it is known that only the selected store delivers to the delivery address. */
  readonly soEsta$ = combineLatest([this.cdFacade.cd$, this.comEntrega$]).pipe(
    map(([cd, cds]) => cds?.length === 1 && cds[0]?.id === cd.id),
  );

  /**
   * The name of the selected store if the cart has products, but the store doesn't deliver to the delivery address.
   * Otherwise an empty string.
   */
  readonly nome$ = combineLatest([this.outras$, this.cdFacade.cd$, inject(CarrinhoFacade).qtdItensCarrinho$]).pipe(
    map(([outras, cd, qtdItens]) => (outras && qtdItens ? cd.nome_site : '')),
    distinctUntilChanged(),
  );
}
