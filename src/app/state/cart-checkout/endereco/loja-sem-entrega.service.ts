import { inject, Injectable } from '@angular/core';
import { dequal } from 'dequal/lite';
import { combineLatest, distinctUntilChanged, map, of, shareReplay, startWith, switchMap } from 'rxjs';
import { mapLeitura } from '@app/state/base/map-leitura';
import { CarrinhoFacade } from '@app/state/cart-checkout/carrinho/carrinho.facade';
import { CdFacade } from '@app/state/cart-checkout/centro-distribuicao/cd.facade';
import { EnderecoFacade } from '@app/state/cart-checkout/endereco/endereco.facade';
import { TipoEntregaFacade } from '@app/state/cart-checkout/tipo-entregas/tipo-entrega.facade';

/** A cart stays in its store, though that may not deliver to the address in force. Without one, the address decides. */
@Injectable({ providedIn: 'root' })
export class LojaSemEntregaService {
  private readonly cdFacade = inject(CdFacade);

  /** That store's name; empty where it delivers, or as long as nobody knows. */
  readonly nome$ = combineLatest([
    this.cdFacade.filialECdSelecionado$,
    inject(EnderecoFacade).enderecoEntrega$,
    inject(TipoEntregaFacade).isEntrega$,
    inject(CarrinhoFacade).qtdItensCarrinho$,
  ]).pipe(
    map(([[filial, cd], endereco, isEntrega, qtdItens]) =>
      endereco && isEntrega && qtdItens > 0 && !cd.loja_autonoma
        ? { filialId: filial.id, cdId: cd.id, nome: cd.nome_site, cep: endereco.cep }
        : null,
    ),
    distinctUntilChanged(dequal),
    switchMap((entrega) => {
      if (!entrega) return of('');
      const { filialId, cdId, nome, cep } = entrega;
      return this.cdFacade
        .getCentroDistribuicaoEntrega(filialId, cep, true)
        .pipe(
          mapLeitura({ next: (cds) => (cds.some(({ id }) => id === cdId) ? '' : nome), error: () => '' }),
          startWith(''),
        );
    }),
    shareReplay({ bufferSize: 1, refCount: true }),
  );
}
