import { inject, Injectable, signal } from '@angular/core';
import { Actions, ofType } from '@ngrx/effects';
import { Store } from '@ngrx/store';
import { combineLatest, filter, map, merge, type Observable, take } from 'rxjs';
import { CentroDistribuicaoService } from '@app/core/api/clients/centro-distribuicao.service';
import { type CentroDistribuicao } from '@app/core/models/centro-distribuicao';
import { type Endereco } from '@app/core/models/endereco';
import { TipoExibicaoRetirada } from '@app/core/models/tabelas/tipo-exibicao-retirada';
import { linhaDeEndereco } from '@app/core/shared/linha-de-endereco';
import { pedindo } from '@app/state/base/pedindo';
import { CentroDistribuicaoActions } from '@app/state/cart-checkout/centro-distribuicao/centro-distribuicao.actions';
import { centroDistribuicaoSelectors } from '@app/state/cart-checkout/centro-distribuicao/centro-distribuicao.selectors';
import { filialSelectors } from '@app/state/catalogue-customer/filial/filial.selectors';

/** The store or centre that the customer shops at. */
@Injectable({ providedIn: 'root' })
export class CdFacade {
  private readonly store = inject(Store);
  private readonly centroDistribuicaoService = inject(CentroDistribuicaoService);

  readonly loading$ = this.store.select(centroDistribuicaoSelectors.isLoading());
  /** The store where the customer wanted the cart moved, unless another has been selected since. */
  readonly destino = this.store.selectSignal(centroDistribuicaoSelectors.getDestino());
  /** Gives nothing until a centre is selected. */
  readonly cd$ = this.store.select(centroDistribuicaoSelectors.getCdSelecionado()).pipe(filter((cd) => cd !== null));
  readonly todosCds$ = this.store
    .select(centroDistribuicaoSelectors.getCentrosDistribuicao())
    .pipe(map((cds) => cds.filter(({ exclusivo_televendas }) => !exclusivo_televendas)));
  readonly cdConfirmado$ = this.store.select(centroDistribuicaoSelectors.isConfirmado());
  readonly possuiLojaAutonoma$ = this.store.select(centroDistribuicaoSelectors.possuiLojaAutonoma());
  readonly isLojaAutonoma$ = this.store.select(centroDistribuicaoSelectors.isLojaAutonoma());
  /** The pair under which most resources of the store lie. */
  readonly filialECdSelecionado$ = combineLatest([
    this.store.select(filialSelectors.getData()).pipe(filter((filial) => filial !== null)),
    this.cd$,
  ]);
  /** Where the customer picks up at the selected centre. */
  readonly enderecoRetiradaCdSelecionado$ = this.cd$.pipe(map((cd) => enderecoRetirada(cd)));
  readonly migrarCDResponseSuccess$ = inject(Actions).pipe(ofType(CentroDistribuicaoActions.migrarCdSuccess));
  readonly migrarCDResponseFailure$ = inject(Actions).pipe(ofType(CentroDistribuicaoActions.migrarCdFailure));
  /** From the code of an autonomous store to the last answer: nothing else can be chosen. */
  readonly entrandoNaLoja = signal(false);

  getCentroDistribuicaoRetirada(cep?: string | null): void {
    this.store.dispatch(CentroDistribuicaoActions.getCdsRetirada({ cep }));
  }

  /** The centres that deliver to a CEP; changes no state. */
  getCentroDistribuicaoEntrega(filialId: number, cep: string, calada = false) {
    return this.centroDistribuicaoService.getCdsEntrega(filialId, cep, calada);
  }

  migrarCentroDistribuicao(cdAtualId: number, novoCd: CentroDistribuicao): void {
    this.store.dispatch(CentroDistribuicaoActions.migrarCd({ cdAtualId, novoCd }));
  }

  /** The same, and tells whether it was done. */
  moverPara(cdAtualId: number, novoCd: CentroDistribuicao): Observable<boolean> {
    const pedido = { ...novoCd }; // by which the answer is known as this one's
    return merge(this.migrarCDResponseSuccess$, this.migrarCDResponseFailure$).pipe(
      pedindo(() => this.migrarCentroDistribuicao(cdAtualId, pedido)),
      filter(({ cd }) => cd === pedido),
      take(1),
      map((resposta) => !('error' in resposta)),
    );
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

  validarCentroDistribuicaoAutonomo(cdId: number): void {
    this.store.dispatch(CentroDistribuicaoActions.validarCdAutonomo({ cdId }));
  }

  /** Selects the centre of a cart that the customer has elsewhere. */
  setCentroDistribuicaoDoCarrinho(cdId: number): void {
    this.store.dispatch(CentroDistribuicaoActions.setCdDoCarrinho({ cdId }));
  }
}

/** A centre that doesn't say where is known by its name: without any, nothing would lead to another choice. */
const enderecoRetirada = (cd: CentroDistribuicao) => {
  const { tipo_exibicao_retirada: tipo, observacao_retirada, endereco, nome_site } = cd;
  const dito =
    endereco &&
    {
      [TipoExibicaoRetirada.ENDERECO]: linhaDeEndereco`${endereco.logradouro}, ${endereco.numero}`,
      [TipoExibicaoRetirada.OBSERVACAO]: observacao_retirada,
      [TipoExibicaoRetirada.NENHUM]: '',
    }[tipo];
  const titulo = dito || nome_site;
  return {
    ...(dito && { ...endereco, sigla: endereco.estado }),
    titulo,
    endereco_formatado: titulo,
    desativado: false,
    id: 0,
    principal: false,
  } as Endereco;
};
