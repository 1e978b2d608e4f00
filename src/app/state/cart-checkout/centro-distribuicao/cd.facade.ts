import { inject, Injectable } from '@angular/core';
import { Store } from '@ngrx/store';
import { combineLatest, filter, map, switchMap, take } from 'rxjs';
import { CentroDistribuicaoService } from '@app/core/api/clients/centro-distribuicao.service';
import { type CentroDistribuicao } from '@app/core/models/centro-distribuicao';
import { type Endereco } from '@app/core/models/endereco';
import { TipoExibicaoRetirada } from '@app/core/models/tabelas/tipo-exibicao-retirada';
import { linhaDeEndereco } from '@app/core/shared/linha-de-endereco';
import { CentroDistribuicaoActions } from '@app/state/cart-checkout/centro-distribuicao/centro-distribuicao.actions';
import { centroDistribuicaoSelectors } from '@app/state/cart-checkout/centro-distribuicao/centro-distribuicao.selectors';
import { filialSelectors } from '@app/state/catalogue-customer/filial/filial.selectors';

/** The store where the customer shops, and the other stores that they can choose. */
@Injectable({ providedIn: 'root' })
export class CdFacade {
  private readonly store = inject(Store);
  private readonly centroDistribuicaoService = inject(CentroDistribuicaoService);

  readonly loading$ = this.store.select(centroDistribuicaoSelectors.isLoading);
  /**
   * The id of the store that the cart is being moved to. Isn't reset after a failure, because the cart may have been
   * moved nevertheless.
   */
  readonly destino = this.store.selectSignal(centroDistribuicaoSelectors.getDestino);
  readonly cd$ = this.store.select(centroDistribuicaoSelectors.getCdSelecionado).pipe(filter((cd) => cd !== null));
  readonly todosCds$ = this.store
    .select(centroDistribuicaoSelectors.getCentrosDistribuicao)
    .pipe(map((cds) => cds.filter(({ exclusivo_televendas }) => !exclusivo_televendas)));
  readonly cdConfirmado$ = this.store.select(centroDistribuicaoSelectors.isConfirmado);
  readonly possuiLojaAutonoma$ = this.store.select(centroDistribuicaoSelectors.possuiLojaAutonoma);
  readonly isLojaAutonoma$ = this.store.select(centroDistribuicaoSelectors.isLojaAutonoma);
  readonly filialECdSelecionado$ = combineLatest([
    this.store.select(filialSelectors.getData).pipe(filter((filial) => filial !== null)),
    this.cd$,
  ]);
  readonly enderecoRetiradaCdSelecionado$ = this.cd$.pipe(map((cd) => enderecoRetirada(cd)));

  getCentroDistribuicaoRetirada(cep?: string | null): void {
    this.store.dispatch(CentroDistribuicaoActions.getCdsRetirada({ cep }));
  }

  /** Reads the stores that deliver to this CEP, without putting them into the state. */
  getCentroDistribuicaoEntrega(filialId: number, cep: string, calada = false) {
    return this.centroDistribuicaoService.getCdsEntrega(filialId, cep, calada);
  }

  getCentroDistribuicaoById(cdId: number): void {
    this.store.dispatch(CentroDistribuicaoActions.getCdPorId({ cdId }));
  }

  setCentroDistribuicaoSelecionado(cd: CentroDistribuicao): void {
    this.store.dispatch(CentroDistribuicaoActions.setCdSelecionado({ cd }));
  }

  confirmarCd(): void {
    this.store.dispatch(CentroDistribuicaoActions.confirmarCd());
  }

  /** Reads the autonomous store with this id, and whether the customer has an open purchase. Changes no state. */
  validarCentroDistribuicaoAutonomo(cdId: number) {
    return this.filialECdSelecionado$.pipe(
      take(1),
      switchMap(([filial]) => this.centroDistribuicaoService.validarCentroDistribuicaoAutonomo(filial.id, cdId)),
    );
  }

  setCentroDistribuicaoDoCarrinho(cdId: number): void {
    this.store.dispatch(CentroDistribuicaoActions.setCdDoCarrinho({ cdId }));
  }
}

/**
 * Returns the text that stands for a store when the customer picks up: the store's address or note, or else its name.
 * Never returns an empty text, because the customer presses the text to choose another store.
 */
const enderecoRetirada = (cd: CentroDistribuicao) => {
  const { tipo_exibicao_retirada: tipo, observacao_retirada, endereco, nome_site } = cd;
  const texto =
    endereco &&
    {
      [TipoExibicaoRetirada.ENDERECO]: linhaDeEndereco`${endereco.logradouro}, ${endereco.numero}`,
      [TipoExibicaoRetirada.OBSERVACAO]: observacao_retirada,
      [TipoExibicaoRetirada.NENHUM]: '',
    }[tipo];
  const titulo = texto || nome_site;
  return {
    ...(texto && { ...endereco, sigla: endereco.estado }),
    titulo,
    endereco_formatado: titulo,
    desativado: false,
    id: 0,
    principal: false,
  } as Endereco;
};
