/*
 * Connects the contact page to the state and the web service. Contacts, subjects and purchases go
 * down to the presentational component as signals; its events come back as a retry, a tab change
 * or a typed message. Opening the message tab makes an effect request the options for the form. A
 * typed message goes through `mensagens$` to `enviar`, and the answer ends in `mostrarResposta`.
 */
import { Component, computed, effect, inject, signal, untracked } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { catchError, EMPTY, exhaustMap, Subject, switchMap } from 'rxjs';
import { RecusaService } from '@app/core/http/recusa.service';
import { type ApiError, type WsResponse } from '@app/core/models/api';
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

@Component({
  selector: 'qor-fale-conosco-container',
  imports: [FaleConoscoComponent],
  template: `
    @if (relacionamentoCliente(); as contatos) {
      <qor-fale-conosco
        [relacionamentoCliente]="contatos"
        [assuntos]="assuntos() ?? []"
        [compras]="compras()"
        [usuarioLogado]="!!cliente()"
        [opcoesNaoLidas]="assuntos() === null || comprasNaoLidas()"
        (tentarDeNovo)="carregarOpcoesDosCampos()"
        (tabChange)="isMensagemAberta.set($event > 0)"
        (sendMessage)="mensagens$.next($event)"
      />
    }
  `,
})
export class FaleConoscoContainerComponent {
  private readonly faleConoscoService = inject(FaleConoscoService);
  private readonly compraFacade = inject(CompraFacade);
  private readonly recusaService = inject(RecusaService);
  private readonly dialogService = inject(DialogService);
  private readonly messageService = inject(MessageService);

  protected readonly cliente = toSignal(inject(ClienteFacade).cliente$);
  protected readonly compras = toSignal(this.compraFacade.comprasTrocasDevolucao$, { initialValue: [] });

  private readonly filialECd = toSignal(inject(CdFacade).filialECdSelecionado$);
  /** The contacts of the selected store (`cd`). Missing contacts are taken from the `filial`. */
  protected readonly relacionamentoCliente = computed(() => {
    // Until the facade has emitted, the pair is undefined and `filial` is too, so the result is
    // null and the template draws nothing.
    const [filial, cd] = this.filialECd() ?? [];
    if (!filial) return null;
    // The fallbacks below use `||`, so an empty text in the `cd` also gives way to the `filial`:
    // whatsapp '' with telefone_whatsapp '555' gives '555'. `mensagem_whatsapp` has no such
    // fallback and may stay undefined.
    const { whatsapp, telefone, email, mensagem_whatsapp } = cd?.relacionamento_cliente ?? {};
    return {
      whatsapp: whatsapp || filial.telefone_whatsapp,
      telefone: telefone || filial.telefone_sav,
      email: email || filial.email_sav,
      mensagem_whatsapp,
    };
  });

  protected readonly mensagens$ = new Subject<MensagemDigitada>();
  protected readonly isMensagemAberta = signal(false);
  /**
   * Derived so that the effect runs again only when the id changes, not whenever the customer's
   * record is replaced by a new object.
   */
  private readonly clienteId = computed(() => this.cliente()?.id);
  private readonly lerAssuntos$ = new Subject<void>();
  /** The subjects that a message can have; null if the subjects couldn't be read. */
  protected readonly assuntos = toSignal<Assunto[] | null>(
    this.lerAssuntos$.pipe(
      switchMap(() =>
        this.faleConoscoService
          .getAssuntos()
          .pipe(mapLeitura({ next: ({ assuntos = [] }): Assunto[] | null => assuntos, error: () => null })),
      ),
    ),
  );
  /**
   * Read status of the purchase lists. Visitors have no purchases to read, so `comprasNaoLidas`
   * stays false for them whatever the status is.
   */
  private readonly listas = toSignal(this.compraFacade.listas$);
  protected readonly comprasNaoLidas = computed(
    () => Boolean(this.cliente()) && this.listas()?.comprasTrocasDevolucao === RequestStatus.ERROR,
  );

  constructor() {
    // Load the form's subjects and purchases when the form opens, and again when the customer's record has loaded:
    // without that record, the customer's purchases can't be loaded.
    effect(() => {
      // Read only to make the id a dependency. `untracked` hides the reads inside
      // `carregarOpcoesDosCampos`; otherwise a new value of `assuntos` would run the effect again
      // and could repeat the request.
      this.clienteId();
      if (this.isMensagemAberta()) untracked(() => this.carregarOpcoesDosCampos());
    });
    // `exhaustMap` ignores further presses while a message is being sent. `takeUntilDestroyed` is left out on purpose:
    // the answer is shown even if the customer has left the page.
    this.mensagens$
      .pipe(exhaustMap((mensagem) => this.enviar(mensagem)))
      .subscribe((resposta) => this.mostrarResposta(resposta));
  }

  protected carregarOpcoesDosCampos(): void {
    // Subjects not requested yet (undefined), failed (null) or empty are requested; a filled list
    // is kept. `switchMap` drops an earlier request that is still running.
    if (!this.assuntos()?.length) this.lerAssuntos$.next();
    if (this.clienteId()) this.compraFacade.getComprasTrocasDevolucao();
  }

  private enviar(mensagem: MensagemDigitada) {
    // Read at the time of sending. The customer's data is spread after the form's, so it replaces
    // the name, e-mail and phone fields; for a visitor nothing is spread and the typed values
    // stay.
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
        catchError((falha: ApiError) => {
          // The failure is handled inside the inner stream. If it reached `mensagens$`, the
          // subscription would end and later presses would do nothing; `EMPTY` just completes this
          // attempt.
          this.recusaService.mostrar(falha);
          return EMPTY;
        }),
      );
  }

  private mostrarResposta({ error, success, message }: WsResponse): void {
    // A missing `success` counts as sent: only an `error` or an explicit false is a refusal.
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
