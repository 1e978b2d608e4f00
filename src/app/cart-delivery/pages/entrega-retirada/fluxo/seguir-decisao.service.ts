import { ElementRef, inject, Injectable } from '@angular/core';
import { Router } from '@angular/router';
import { defaultIfEmpty, type Observable, of, tap } from 'rxjs';
import { AplicarEntregaService } from '@app/cart-delivery/pages/entrega-retirada/fluxo/aplicar-entrega.service';
import { type DecisaoEntrega } from '@app/cart-delivery/pages/entrega-retirada/fluxo/decisao-entrega';
import { EscolhaStore, type Marcado } from '@app/cart-delivery/pages/entrega-retirada/fluxo/escolha.store';
import { LojaAutonomaService } from '@app/cart-delivery/pages/entrega-retirada/fluxo/loja-autonoma.service';
import { lugar, LojaRecusadaService } from '@app/cart-delivery/pages/entrega-retirada/fluxo/loja-recusada.service';
import { PERGUNTAS_ENTREGA } from '@app/cart-delivery/pages/entrega-retirada/fluxo/perguntas';
import { SairDaEscolhaService } from '@app/cart-delivery/pages/entrega-retirada/fluxo/sair-da-escolha.service';
import { EnderecoSemEntregaService } from '@app/cart-delivery/pages/entrega-retirada/tipos/endereco-sem-entrega.service';
import { LayoutUtilsService } from '@app/core/device/layout-utils.service';
import { type CentroDistribuicao } from '@app/core/models/centro-distribuicao';
import { type Endereco } from '@app/core/models/endereco';
import { FormaEntrega } from '@app/core/models/tabelas/forma-entrega';
import { DialogService } from '@app/core/overlays/dialog.service';
import { CompraEmProcessoService } from '@app/state/cart-checkout/compra-em-processo/compra-em-processo.service';
import { EnderecoFacade } from '@app/state/cart-checkout/endereco/endereco.facade';
import { SelecaoCdFacade } from '@app/state/cart-checkout/selecao-cd/selecao-cd.facade';
import { TipoEntregaFacade } from '@app/state/cart-checkout/tipo-entregas/tipo-entrega.facade';

/** Whoever marks the same once more, or nothing, has chosen nothing else. */
const isOutra = ({ forma, endereco, cd }: Marcado, antes: Marcado): boolean =>
  forma !== null && (forma !== antes.forma || lugar(endereco) !== lugar(antes.endereco) || cd?.id !== antes.cd?.id);

/** Carries a decision out, and asks first where it must. */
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

  private adiado: Marcado | null = null;

  /** The customer has closed the question about what is marked: nothing comes of it by itself. */
  get isAdiado(): boolean {
    return this.adiado === this.escolha.marcado();
  }

  seguir(decisao: Exclude<DecisaoEntrega, 'sair'>, mudaCarrinho: boolean): void {
    const { cdNovo, endereco, marcado, qtdItensCarrinho } = this.escolha;
    switch (decisao) {
      case 'escolher-endereco':
        // The one that is shown as chosen gets no delivery.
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

  /** In the place of the one in force, which gets no delivery; or a pick-up. */
  pedirOutroEndereco(): Observable<boolean> {
    const jaRespondeu = this.enderecoSemEntregaService.jaRespondeu(this.escolha.enderecoDeEntrega());
    const resposta$ = this.enderecoSemEntregaService.perguntar('Selecionar outro Endereço', false);
    return (jaRespondeu ? of(true) : resposta$).pipe(
      tap((outroEndereco) => {
        if (!outroEndereco) return this.escolha.marcar({ forma: FormaEntrega.TIPO_RETIRADA });
        if (this.enderecoSemEntregaService.devolverCompra()) return;
        this.escolha.marcar();
        // A phone asks again with "Confirmar".
        if (!this.isSite) return;
        this.tipoEntregaFacade.resetTiposEntrega();
        this.tipoEntregaFacade.setFormaEntrega(true);
        this.enderecoFacade.selectEnderecoEntrega(null);
      }),
    );
  }

  /** Whoever has none that would do goes on with the new one. */
  cadastrarEndereco(paraEntrega = !this.escolha.enderecoDeEntrega()): void {
    if (paraEntrega) this.enderecoFacade.novoEnderecoDeEntrega();
    else this.enderecoFacade.selectEndereco(null);
    void this.router.navigateByUrl('/minha-conta/endereco');
  }

  /** Only the form stays as it is shown, or the next press would ask again. */
  desistir(semMudanca = false): void {
    this.escolha.marcar({ forma: this.escolha.marcado().forma, semMudanca });
  }

  private trocarEndereco(endereco: Endereco | null): void {
    if (this.impedidoPelaCompra()) return;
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
      if (!this.impedidoPelaCompra()) mover();
    } else if (this.escolha.isLojaAutonoma()) this.perguntar(PERGUNTAS_ENTREGA.sairDaLojaAutonoma, mover);
    else if (mudaCarrinho || this.mudaPreco())
      this.perguntar(PERGUNTAS_ENTREGA.trocarCd, mover, () => this.ficarNaLoja(cd));
    else mover();
  }

  /** A product waits, with the price of the store in force on its card, and the customer has marked no other. */
  private mudaPreco(): boolean {
    const { cd, endereco } = this.escolha.marcado();
    return this.selecaoCdFacade.origem() !== null && !cd && !endereco;
  }

  private mover(cd: CentroDistribuicao): void {
    const { cdId, endereco, forma, marcado } = this.escolha;
    const escolhido = marcado();
    const destino = forma() === FormaEntrega.TIPO_ENTREGA ? endereco() : null;
    this.aplicarEntrega.mover(cdId(), cd, destino, (movido) => {
      if (isOutra(marcado(), escolhido)) return; // still to be settled
      if (movido) this.escolha.marcar();
      // A phone's next press tries again. A wide page has none: it shows what is in force.
      else if (this.isSite) this.desistir(true);
      // From an autonomous store's code the customer is led back already.
      if (movido && !cd.loja_autonoma) this.sairDaEscolha.sair();
    });
  }

  /** The one store that delivers to the address in force isn't offered again. */
  private ficarNaLoja(cd: CentroDistribuicao): void {
    const { cdId, cdsEntrega, enderecoDeEntrega, marcado } = this.escolha;
    const [unico, outro] = cdsEntrega();
    if (!marcado().endereco && unico?.id === cd.id && !outro) {
      this.lojaRecusadaService.recusar(enderecoDeEntrega(), cdId());
    }
    this.desistir();
  }

  /** A purchase in process keeps its address, form and store until the customer has decided about it. */
  private impedidoPelaCompra(): boolean {
    if (!this.compraEmProcessoService.temCompraEmProcesso) return false;
    this.escolha.marcar();
    return true;
  }

  /** What is marked meanwhile needs no answer any more. */
  private perguntar(pergunta: Parameters<DialogService['perguntar']>[0], sim?: () => void, nao?: () => void): void {
    const marcado = this.escolha.marcado();
    this.dialogService
      .perguntar(pergunta)
      .pipe(defaultIfEmpty(null))
      .subscribe((confirmado) => {
        this.adiado = confirmado === null ? marcado : null;
        if (confirmado === null) return;
        if (this.escolha.marcado() === marcado) (confirmado ? sim : nao)?.();
      });
  }
}
