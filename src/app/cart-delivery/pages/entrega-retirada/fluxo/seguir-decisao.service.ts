import { ElementRef, inject, Injectable } from '@angular/core';
import { Router } from '@angular/router';
import { filter, type Observable, tap } from 'rxjs';
import { AplicarEntregaService } from '@app/cart-delivery/pages/entrega-retirada/fluxo/aplicar-entrega.service';
import { type DecisaoEntrega } from '@app/cart-delivery/pages/entrega-retirada/fluxo/decisao-entrega';
import { EscolhaStore } from '@app/cart-delivery/pages/entrega-retirada/fluxo/escolha.store';
import { LojaAutonomaService } from '@app/cart-delivery/pages/entrega-retirada/fluxo/loja-autonoma.service';
import { LojaRecusadaService } from '@app/cart-delivery/pages/entrega-retirada/fluxo/loja-recusada.service';
import { PERGUNTAS_ENTREGA } from '@app/cart-delivery/pages/entrega-retirada/fluxo/perguntas';
import { SairDaEscolhaService } from '@app/cart-delivery/pages/entrega-retirada/fluxo/sair-da-escolha.service';
import { EnderecoSemEntregaService } from '@app/cart-delivery/pages/entrega-retirada/tipos/endereco-sem-entrega.service';
import { LayoutUtilsService } from '@app/core/device/layout-utils.service';
import { type CentroDistribuicao } from '@app/core/models/centro-distribuicao';
import { type Endereco } from '@app/core/models/endereco';
import { FormaEntrega } from '@app/core/models/tabelas/forma-entrega';
import { type DialogOptions, DialogService } from '@app/core/overlays/dialog.service';
import { CompraEmProcessoService } from '@app/state/cart-checkout/compra-em-processo/compra-em-processo.service';
import { EnderecoFacade } from '@app/state/cart-checkout/endereco/endereco.facade';
import { SelecaoCdFacade } from '@app/state/cart-checkout/selecao-cd/selecao-cd.facade';
import { TipoEntregaFacade } from '@app/state/cart-checkout/tipo-entregas/tipo-entrega.facade';

/** Carries out what `ConfirmarEscolhaService` has decided: asks the customer, or changes address or store. */
@Injectable()
export class SeguirDecisaoService {
  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly router = inject(Router);
  private readonly aplicarEntrega = inject(AplicarEntregaService);
  private readonly compraEmProcessoService = inject(CompraEmProcessoService);
  private readonly dialogService = inject(DialogService);
  private readonly enderecoFacade = inject(EnderecoFacade);
  private readonly enderecoSemEntregaService = inject(EnderecoSemEntregaService);
  private readonly escolha = inject(EscolhaStore);
  private readonly lojaAutonomaService = inject(LojaAutonomaService);
  private readonly lojaRecusadaService = inject(LojaRecusadaService);
  private readonly sairDaEscolha = inject(SairDaEscolhaService);
  private readonly selecaoCdFacade = inject(SelecaoCdFacade);
  private readonly tipoEntregaFacade = inject(TipoEntregaFacade);
  private readonly isSite = inject(LayoutUtilsService).isSite();

  seguir(decisao: Exclude<DecisaoEntrega, 'sair'>, mudaCarrinho: boolean): void {
    const { cdNovo, endereco, marcado, qtdItensCarrinho } = this.escolha;
    switch (decisao) {
      case 'escolher-endereco':
        // The current address is still chosen, but nothing is delivered there: ask for another address.
        if (endereco() && !marcado().endereco) return void this.pedirOutroEndereco().subscribe();
        return this.perguntar(PERGUNTAS_ENTREGA.escolherEndereco, () => {
          if (marcado().endereco) this.desistir();
        });
      case 'escolher-loja':
        return this.perguntar(PERGUNTAS_ENTREGA.escolherLoja, () =>
          this.host.querySelector('#cds-entrega')?.scrollIntoView({ behavior: 'smooth' }),
        );
      case 'escolher-loja-retirada':
        return this.perguntar(PERGUNTAS_ENTREGA.escolherLojaRetirada, undefined, () =>
          this.escolha.marcar({ forma: FormaEntrega.TIPO_ENTREGA }),
        );
      case 'ler-qr-code':
        return this.perguntar(
          PERGUNTAS_ENTREGA.lerQrCode,
          () => void this.lojaAutonomaService.lerQrCode(qtdItensCarrinho() > 0),
          () => this.escolha.marcar(),
        );
      case 'trocar-endereco':
        return this.trocarEndereco(endereco());
      case 'trocar-cd':
        return this.trocarCd(cdNovo(), mudaCarrinho);
    }
  }

  cepNaoAtendido(): void {
    this.desistir();
    this.perguntar(PERGUNTAS_ENTREGA.cepNaoAtendido);
  }

  oferecerOutroEndereco(): void {
    this.escolha.marcar({ forma: FormaEntrega.TIPO_ENTREGA });
    const marcado = this.escolha.marcado();
    this.enderecoSemEntregaService.perguntar('Adicionar Novo Endereço').subscribe((novoEndereco) => {
      if (this.escolha.marcado() !== marcado) return;
      if (novoEndereco) this.cadastrarEndereco(true);
      else this.escolha.marcar({ forma: FormaEntrega.TIPO_RETIRADA });
    });
  }

  /** Asks for another address, or a pick-up, because nothing is delivered to the current address. */
  pedirOutroEndereco(): Observable<boolean> {
    return this.enderecoSemEntregaService.perguntar('Selecionar outro Endereço', false).pipe(
      tap((outroEndereco) => {
        if (!outroEndereco) return this.escolha.marcar({ forma: FormaEntrega.TIPO_RETIRADA });
        if (this.enderecoSemEntregaService.devolverCompra()) return;
        this.escolha.marcar();
        // On the website, deselect the address, so that no purchase is made with it. The phone app checks before a
        // purchase whether the store delivers to the address.
        if (!this.isSite) return;
        this.tipoEntregaFacade.resetTiposEntrega();
        this.tipoEntregaFacade.setFormaEntrega(true);
        this.enderecoFacade.selectEnderecoEntrega(null);
      }),
    );
  }

  /** Opens the form for a new address. `paraEntrega`: the address becomes the delivery address once it is saved. */
  cadastrarEndereco(paraEntrega = !this.escolha.enderecoDeEntrega()): void {
    if (paraEntrega) this.enderecoFacade.novoEnderecoDeEntrega();
    else this.enderecoFacade.selectEndereco(null);
    void this.router.navigateByUrl('/minha-conta/endereco');
  }

  /** Drops the marked address and store, but not the marked `forma`, whose options the page is showing. */
  desistir(): void {
    this.escolha.marcar({ forma: this.escolha.marcado().forma });
  }

  private trocarEndereco(endereco: Endereco | null): void {
    if (this.perguntarDaCompraAberta()) return;
    this.perguntar(
      PERGUNTAS_ENTREGA.trocarEndereco,
      () => {
        this.aplicarEntrega.aplicar(endereco);
        this.escolha.marcar();
        this.sairDaEscolha.confirmar();
      },
      () => this.desistir(),
    );
  }

  private trocarCd(cd: CentroDistribuicao | null, mudaCarrinho: boolean): void {
    if (!cd) return;
    const mover = () => this.mover(cd);
    if (cd.id === this.escolha.cdId()) {
      if (!this.perguntarDaCompraAberta()) mover();
    } else if (this.escolha.isLojaAutonoma()) this.perguntar(PERGUNTAS_ENTREGA.sairDaLojaAutonoma, mover);
    else if (mudaCarrinho || this.mudaPreco())
      this.perguntar(PERGUNTAS_ENTREGA.trocarCd, mover, () => this.ficarNaLoja(cd));
    else mover();
  }

  /**
   * True if the customer opened this page by pressing "+" on a product, and the app now proposes another store: the
   * product may have another price there.
   */
  private mudaPreco(): boolean {
    const { cd, endereco } = this.escolha.marcado();
    return this.selecaoCdFacade.origem() !== null && !cd && !endereco;
  }

  private mover(cd: CentroDistribuicao): void {
    const { cdId, endereco, forma } = this.escolha;
    const destino = forma() === FormaEntrega.TIPO_ENTREGA ? endereco() : null;
    this.aplicarEntrega.mover(cdId(), cd, destino, (movido) => {
      if (movido) this.escolha.marcar();
      // If the move fails, the phone app keeps the marked choice, so that "Confirmar" can try again. The website has no
      // "Confirmar": drop the marked choice.
      else if (this.isSite) this.desistir();
      if (movido) this.sairDaEscolha.sair();
    });
  }

  /**
   * The customer refuses to change to the store `cd`. If the app itself has proposed this store for the current
   * address, remembers the refusal, so that the store isn't proposed again.
   */
  private ficarNaLoja(cd: CentroDistribuicao): void {
    const { cdId, cdsEntrega, enderecoDeEntrega, marcado } = this.escolha;
    const [unico, outro] = cdsEntrega();
    if (!marcado().endereco && unico?.id === cd.id && !outro) {
      this.lojaRecusadaService.recusar(enderecoDeEntrega(), cdId());
    }
    this.desistir();
  }

  /**
   * Returns whether the customer has an open purchase, whose delivery can't be changed here. If so, drops the marked
   * choice. Reading `temCompraEmProcesso` also opens a dialog about the purchase.
   */
  private perguntarDaCompraAberta(): boolean {
    if (!this.compraEmProcessoService.temCompraEmProcesso) return false;
    this.escolha.marcar();
    return true;
  }

  /** Asks the customer a question. Ignores the answer if the customer has marked something else since the question. */
  private perguntar(pergunta: DialogOptions, sim?: () => void, nao?: () => void): void {
    const marcado = this.escolha.marcado();
    this.dialogService
      .perguntar(pergunta)
      .pipe(filter(() => this.escolha.marcado() === marcado))
      .subscribe((confirmado) => (confirmado ? sim : nao)?.());
  }
}
