import { Component, computed, inject, signal } from '@angular/core';
import { takeUntilDestroyed, toSignal } from '@angular/core/rxjs-interop';
import { catchError, distinctUntilChanged, EMPTY, exhaustMap, map, Subject, switchMap } from 'rxjs';
import { whileInFront } from '@app/core/device/while-in-front';
import { RecusaService } from '@app/core/http/recusa.service';
import { type ApiError } from '@app/core/models/api';
import { type WsResponse } from '@app/core/models/api';
import { DialogService } from '@app/core/overlays/dialog.service';
import { MessageService } from '@app/core/overlays/message.service';
import { type Assunto, FaleConoscoService } from '@app/core/ws/clients/fale-conosco.service';
import { FaleConoscoComponent } from '@app/home-content/pages/fale-conosco/fale-conosco.component';
import { type MensagemDigitada } from '@app/home-content/pages/fale-conosco/form-mensagem.component';
import { mapLeitura } from '@app/state/base/map-leitura';
import { RequestStatus } from '@app/state/base/request-status';
import { CdFacade } from '@app/state/cart-checkout/centro-distribuicao/cd.facade';
import { ClienteFacade } from '@app/state/catalogue-customer/cliente/cliente.facade';
import { CompraFacade } from '@app/state/catalogue-customer/compra/compra.facade';

/** How to reach the store, and a message to it. */
@Component({
  selector: 'qor-fale-conosco-container',
  imports: [FaleConoscoComponent],
  template: `
    @if (relacionamentoCliente(); as contatos) {
      <qor-fale-conosco
        [relacionamentoCliente]="contatos"
        [assuntos]="assuntos()"
        [compras]="compras()"
        [usuarioLogado]="!!cliente()"
        [semOpcoes]="assuntosFalharam() || comprasFalharam()"
        (tentarDeNovo)="carregarOpcoesDosCampos()"
        (tabChange)="onTabChange($event)"
        (sendMessage)="mensagens$.next($event)"
      />
    }
  `,
})
export class FaleConoscoContainerComponent {
  private readonly faleConoscoService = inject(FaleConoscoService);
  private readonly compraFacade = inject(CompraFacade);
  private readonly recusaService = inject(RecusaService);
  private readonly clienteFacade = inject(ClienteFacade);
  private readonly dialogService = inject(DialogService);
  private readonly messageService = inject(MessageService);

  protected readonly cliente = toSignal(this.clienteFacade.cliente$);
  protected readonly assuntos = signal<Assunto[]>([]);
  protected readonly compras = toSignal(this.compraFacade.comprasTrocasDevolucao$, { initialValue: [] });

  private readonly filialECd = toSignal(inject(CdFacade).filialECdSelecionado$);
  /** The centre's own contacts; where it has none, the branch's. */
  protected readonly relacionamentoCliente = computed(() => {
    const [filial, cd] = this.filialECd() ?? [];
    if (!filial) return null;
    const { whatsapp, telefone, email, mensagem_whatsapp } = cd?.relacionamento_cliente ?? {};
    return {
      whatsapp: whatsapp || filial.telefone_whatsapp,
      telefone: telefone || filial.telefone_sav,
      email: email || filial.email_sav,
      mensagem_whatsapp,
    };
  });

  protected readonly mensagens$ = new Subject<MensagemDigitada>();
  private isMensagemAberta = false;
  private readonly lerAssuntos$ = new Subject<void>();
  private assuntosPedidos = false;
  private comprasPedidas = false;
  protected readonly assuntosFalharam = signal(false);
  private readonly listas = toSignal(this.compraFacade.listas$);
  protected readonly comprasFalharam = computed(
    () => Boolean(this.cliente()) && this.listas()?.comprasTrocasDevolucao === RequestStatus.ERROR,
  );

  constructor() {
    this.clienteFacade.cliente$
      .pipe(
        map((cliente) => cliente?.id),
        distinctUntilChanged(),
        whileInFront(),
        takeUntilDestroyed(),
      )
      .subscribe(() => {
        this.comprasPedidas = false;
        if (this.isMensagemAberta) this.carregarOpcoesDosCampos();
      });
    this.lerAssuntos$
      .pipe(
        switchMap(() => this.lerAssuntos()),
        takeUntilDestroyed(),
      )
      .subscribe();
    // A second press while the first is on its way is the same message. Whoever has left the page hears of it too.
    this.mensagens$
      .pipe(exhaustMap((mensagem) => this.enviar(mensagem)))
      .subscribe((resposta) => this.mostrarResposta(resposta));
  }

  protected onTabChange(index: number): void {
    this.isMensagemAberta = index > 0;
    if (this.isMensagemAberta) this.carregarOpcoesDosCampos();
  }

  protected carregarOpcoesDosCampos(): void {
    if (!this.assuntosPedidos) {
      this.assuntosPedidos = true;
      this.assuntosFalharam.set(false);
      this.lerAssuntos$.next();
    }
    if ((!this.comprasPedidas || this.comprasFalharam()) && this.cliente()) {
      this.comprasPedidas = true;
      this.compraFacade.getComprasTrocasDevolucao();
    }
  }

  private lerAssuntos() {
    return this.faleConoscoService.getAssuntos().pipe(
      mapLeitura({
        next: ({ assuntos = [] }) => {
          this.assuntos.set(assuntos);
          this.assuntosPedidos = assuntos.length > 0;
          this.assuntosFalharam.set(false);
        },
        error: () => {
          this.assuntosPedidos = false;
          this.assuntosFalharam.set(true);
        },
      }),
    );
  }

  private enviar(mensagem: MensagemDigitada) {
    const cliente = this.cliente();
    return this.faleConoscoService
      .enviarMensagem({
        ...mensagem,
        ...(cliente && {
          cliente_id: cliente.id,
          email: cliente.email ?? '',
          nome: cliente.nome,
          telefone: cliente.telefone_celular ?? '',
        }),
        realizado: 'C',
        tipo_painel_mensagem_id: 1,
      })
      .pipe(
        catchError((recusa: ApiError) => {
          this.recusaService.mostrar(recusa);
          return EMPTY;
        }),
      );
  }

  private mostrarResposta({ error, success, message }: WsResponse): void {
    if (error || success === false) {
      this.messageService.openErrorMessage(message || 'Não foi possível enviar sua mensagem.', 1.5);
      return;
    }
    this.dialogService
      .perguntar({
        title: 'Sua mensagem foi enviada com sucesso!',
        subTitle: 'Aguarde que em breve entraremos em contato.',
        buttonConfirmText: 'Ok',
      })
      .subscribe();
  }
}
