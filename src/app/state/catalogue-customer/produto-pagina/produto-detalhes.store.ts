/*
 * Loads what a product's page shows and sends the customer's reviews. Each reading effect takes a
 * product id, adds the current branch data and hands its request to `carregar`, which merges the
 * answer into the shared `data`. Details and combo also get the `bucket` needed for their
 * pictures. A failure is judged by `isIncerta`: an uncertain one leaves the page open, while a
 * definite one for the details closes it through `sair`.
 */
import { inject, Injectable } from '@angular/core';
import { Router } from '@angular/router';
import { tapResponse } from '@ngrx/operators';
import { concatMap, map, type Observable, switchMap, tap } from 'rxjs';
import { ProdutoApiService } from '@app/core/api/clients/produto-api.service';
import { mensagemDoServidor } from '@app/core/api/mensagem-do-servidor';
import { isIncerta } from '@app/core/api/resposta-incerta';
import { RecusaService } from '@app/core/http/recusa.service';
import { type ApiError } from '@app/core/models/api';
import { type AvaliacaoProduto, type AvaliacoesProduto } from '@app/core/models/avaliacao';
import { type BannerSlide } from '@app/core/models/banner';
import { type Combo } from '@app/core/models/combo';
import { type DetalhesProduto, type ProdutoDetalhes } from '@app/core/models/detalhes-produto';
import { type Produto } from '@app/core/models/produto';
import { GoBackService } from '@app/core/navigation/go-back.service';
import { DialogService } from '@app/core/overlays/dialog.service';
import { MessageService } from '@app/core/overlays/message.service';
import { ProdutoWsService } from '@app/core/ws/clients/produto-ws.service';
import { attachLatest } from '@app/state/base/attach-latest';
import { BaseComponentStore } from '@app/state/base/base-component.store';
import { mapLeitura } from '@app/state/base/map-leitura';
import { RequestStatus } from '@app/state/base/request-status';
import { BucketsService } from '@app/state/catalogue-customer/buckets/buckets.service';
import { FilialFacade } from '@app/state/catalogue-customer/filial/filial.facade';
import { injectLoja } from '@app/state/catalogue-customer/produtos/loja';

interface ProdutoDetalhesData {
  detalhes: ProdutoDetalhes | null;
  /**
   * True if `detalhes` couldn't be read because the store can't be reached or has a fault. The product may still exist.
   */
  semResposta?: boolean;
  combo: Combo | null;
  /** Null if the product has no reviews; absent until the reviews have been read. */
  avaliacao?: AvaliacoesProduto | null;
}

interface Args {
  produtoId: number;
}

/** The data of a product's page. The requests for the details, the combo and the reviews share one status. */
@Injectable()
export class ProdutoDetalhesStore extends BaseComponentStore<ProdutoDetalhesData> {
  private readonly router = inject(Router);
  private readonly goBackService = inject(GoBackService);
  private readonly produtoApiService = inject(ProdutoApiService);
  private readonly produtoWsService = inject(ProdutoWsService);
  private readonly bucketsService = inject(BucketsService);
  private readonly filialFacade = inject(FilialFacade);
  private readonly dialogService = inject(DialogService);
  private readonly messageService = inject(MessageService);
  private readonly recusaService = inject(RecusaService);
  private readonly loja$ = injectLoja();

  readonly detalhes$ = this.select(({ data }) => data.detalhes);
  readonly semResposta$ = this.select(({ data }) => data.semResposta);
  readonly combo$ = this.select(({ data }) => data.combo);
  readonly avaliacao$ = this.select(({ data }) => data.avaliacao);

  /**
   * `switchMap` drops a request still under way when a newer one starts, so a late answer can't
   * put an earlier product's details on the page.
   */
  readonly getDetalhes = this.effect<Args>((args$) =>
    args$.pipe(
      attachLatest(this.loja$),
      // Remove the old details while the new details are loading, because another `cd` has other prices.
      tap(() => this.guardar({ detalhes: null, semResposta: false })),
      switchMap(([{ produtoId }, { filialId, cdId, bucket }]) =>
        this.carregar(
          this.produtoApiService
            .getDetalhes(filialId, cdId, produtoId)
            .pipe(map(({ data }) => ({ detalhes: this.converter(data, bucket), semResposta: false }))),
          (falha) => {
            // A definite refusal means that the product can't be shown, so the page closes.
            // Otherwise the page stays, with `semResposta` set and the failure shown to the
            // customer.
            if (!isIncerta(falha)) return this.sair(produtoId);
            this.guardar({ semResposta: true });
            this.recusaService.mostrar(falha);
          },
        ),
      ),
    ),
  );

  /**
   * No failure handler is given, so a failed request only sets the error status and leaves the
   * previous `combo` in place.
   */
  readonly getCombo = this.effect<Args>((args$) =>
    args$.pipe(
      attachLatest(this.loja$),
      switchMap(([{ produtoId }, { filialId, cdId, bucket }]) =>
        this.carregar(
          this.produtoApiService
            .getCombo(filialId, cdId, produtoId)
            .pipe(map(({ data }) => ({ combo: data ? this.bucketsService.addBucketCombo(data, bucket) : null }))),
        ),
      ),
    ),
  );

  readonly getAvaliacao = this.effect<Args>((args$) =>
    args$.pipe(
      attachLatest(this.filialFacade.filial$),
      switchMap(([{ produtoId }, { id }]) =>
        this.carregar(
          this.produtoApiService.getAvaliacoes(id, produtoId).pipe(map(({ data }) => ({ avaliacao: data ?? null }))),
          (falha) => {
            // After an uncertain failure `avaliacao` keeps its value, so a failed connection isn't
            // taken for a product without reviews.
            if (!isIncerta(falha)) this.guardar({ avaliacao: null });
          },
        ),
      ),
    ),
  );

  /**
   * Sends a review. The reviews aren't read again after that, because the store checks a new review before publishing
   * it.
   */
  readonly addAvaliacao = this.effect<AvaliacaoProduto>((avaliacoes$) =>
    avaliacoes$.pipe(
      tap(() => this.updateStatus(RequestStatus.LOADING)),
      concatMap((avaliacao) =>
        this.produtoWsService.addAvaliacao(avaliacao).pipe(
          tapResponse({
            // `concatMap` sends reviews one after another, so a second one doesn't cancel the
            // first. An answer without a comment id counts as a refusal and shows the error
            // message, but the status becomes SUCCESS either way, because the request itself was
            // answered.
            next: ({ produtoComentario, message }) => {
              if (produtoComentario?.id) {
                this.messageService.openSuccessMessage(message || 'Comentário cadastrado com sucesso', 1.5);
              } else {
                this.messageService.openErrorMessage(message || 'Erro ao cadastrar comentário', 1.5);
              }
              this.updateStatus(RequestStatus.SUCCESS);
            },
            // Handled inside the inner stream, so the effect survives a failure and can send the
            // next review.
            error: (error: ApiError) => {
              this.recusaService.mostrar(error);
              this.updateError(mensagemDoServidor(error));
            },
          }),
        ),
      ),
    ),
  );

  /**
   * `avaliacao` is left out on purpose: absent means not read yet, whereas null would say that
   * there are no reviews.
   */
  constructor() {
    super({ detalhes: null, combo: null });
  }

  /**
   * Changes only the given fields of `data` and copies the rest of the state, so the current
   * status isn't touched.
   */
  private guardar(parte: Partial<ProdutoDetalhesData>): void {
    this.setState((state) => ({ ...state, data: { ...state.data, ...parte } }));
  }

  /**
   * Sets LOADING as soon as it is called, which happens inside each effect's `switchMap` and so
   * once per request.
   */
  private carregar(parte$: Observable<Partial<ProdutoDetalhesData>>, falhou?: (falha: ApiError) => void) {
    this.updateStatus(RequestStatus.LOADING);
    return parte$.pipe(
      mapLeitura({
        // Reads `data` when the answer arrives, not when the request starts. If the combo arrives
        // while the details are still loading, the details are later merged with that combo
        // instead of erasing it.
        next: (parte) => this.updateData({ ...this.get(({ data }) => data), ...parte }),
        error: (error: ApiError) => {
          // Runs before the error status is set, so whatever the handler stores is already in
          // `data` when the status changes.
          falhou?.(error);
          this.updateError(mensagemDoServidor(error));
        },
      }),
    );
  }

  private converter(detalhes: DetalhesProduto, bucket: string | undefined): ProdutoDetalhes {
    const { produto, imagens, videos, familia } = detalhes;
    // Either flag is enough: `disponivel` false with `produto_disponivel` true gives true, and if
    // both are missing the result is false rather than undefined.
    const completar = (registro: Produto): Produto => ({
      ...this.bucketsService.addBucketProduto(registro, bucket),
      disponivel: Boolean(registro.disponivel || registro.produto_disponivel),
    });
    const doCartao = completar(produto);
    // With the bucket 'b' and the file 'a.png', the address becomes 'b/250x250/a.png'.
    const fotos = (imagens ?? []).map(({ id, filename }) =>
      slide(id, produto.descricao, `${bucket}/250x250/${filename}`, false),
    );
    // The spread comes first so that the converted fields replace the raw ones. The product itself
    // is taken out of its family: for product 7, a family of 7, 8 and 9 leaves 8 and 9.
    return {
      ...detalhes,
      produto: doCartao,
      // If the product has no pictures for this page, show the picture of its product card.
      imagens: fotos.length || !doCartao.imagem ? fotos : [slide(0, produto.descricao, doCartao.imagem, false)],
      videos: (videos ?? []).map(({ id, descricao, url }) => slide(id, descricao || '', url || '', true)),
      familia: (familia ?? []).filter(({ produto_id }) => produto_id !== produto.produto_id).map(completar),
    };
  }

  /**
   * Tells the customer that the product isn't available, and closes the product's page. Does nothing if the customer
   * has gone on to another page.
   */
  private sair(produtoId: number): void {
    // The address starts with a slash, so the first part is empty and is skipped:
    // '/produto/3/arroz' gives 'produto' and '3'.
    const [, pagina, id] = this.router.url.split('/');
    // `Object.is` also matches NaN with NaN, which `===` would not, so a page whose id isn't a
    // number can be closed too.
    if (pagina !== 'produto' || !Object.is(Number(id), produtoId)) return;
    this.dialogService
      .perguntar({
        title: 'Produto Indisponível',
        subTitle: 'Infelizmente este produto não está disponível no momento.',
      })
      .subscribe();
    // Goes back at once, without waiting for the customer to answer the dialog.
    this.goBackService.goBack();
  }
}

/**
 * Fills the fields of a banner slide that product pictures and videos don't use with neutral
 * values; only `is_video` tells the two apart.
 */
const slide = (id: number, description: string, src: string, is_video: boolean): BannerSlide => ({
  id,
  description,
  src,
  details: { is_video },
  seconds: 0,
  nova_janela: false,
  model: '',
});
