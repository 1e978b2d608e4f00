/*
 * Asks the customer for the first thing that still keeps a purchase from being made. `pedir` gets
 * the step that `proximoPasso` has chosen and starts the matching dialog or modal. It doesn't wait
 * for the customer: the press on "Realizar Pagamento" ends without a purchase, and the reaction
 * comes later, for example as a navigation or as answers passed to `PerguntasFacade`.
 */
import { inject, Injectable } from '@angular/core';
import { Router } from '@angular/router';
import { type Pergunta, type RespostasPerguntas } from '@app/core/models/pergunta';
import { DialogService } from '@app/core/overlays/dialog.service';
import { CompraEmProcessoFacade } from '@app/state/cart-checkout/compra-em-processo/compra-em-processo.facade';
import { PerguntasModalService } from '@app/state/cart-checkout/compra-em-processo/criar/perguntas-modal.service';
import { type ProximoPasso } from '@app/state/cart-checkout/compra-em-processo/criar/proximo-passo';
import { EnderecoNecessarioService } from '@app/state/cart-checkout/endereco/endereco-necessario.service';
import { PerguntasFacade } from '@app/state/cart-checkout/perguntas/perguntas.facade';

interface Situacao {
  isDesktop: boolean;
  perguntas: Pergunta[];
  /** Tells the customer how much is missing to the minimum purchase. */
  avisoMinimo: string;
}

@Injectable({ providedIn: 'root' })
export class PedirOQueFaltaService {
  private readonly router = inject(Router);
  private readonly compraEmProcessoFacade = inject(CompraEmProcessoFacade);
  private readonly dialogService = inject(DialogService);
  private readonly enderecoNecessarioService = inject(EnderecoNecessarioService);
  private readonly perguntasFacade = inject(PerguntasFacade);
  private readonly perguntasModalService = inject(PerguntasModalService);

  pedir(passo: Exclude<ProximoPasso, 'criar' | 'pagar'>, { isDesktop, perguntas, avisoMinimo }: Situacao): void {
    switch (passo) {
      case 'comprar-mais':
        return this.pedirMaisProdutos(avisoMinimo);
      case 'escolher-endereco':
        return this.enderecoNecessarioService.pedir();
      case 'escolher-entrega':
        return this.pedirEntrega(isDesktop);
      // On a narrow screen, `proximoPasso` gives this step only if a required answer is missing,
      // which is what the dialog says. On a wide screen, optional questions alone can lead here,
      // so the modal shows the questions themselves.
      case 'responder-perguntas':
        if (isDesktop) void this.perguntar(perguntas);
        else this.pedirRespostas();
    }
  }

  private pedirMaisProdutos(avisoMinimo: string): void {
    this.dialogService
      .perguntar({ title: avisoMinimo, buttonConfirmText: 'Continuar Comprando' })
      .subscribe(() => void this.router.navigateByUrl('/loja'));
  }

  /**
   * Also reached with a delivery type but no time chosen: `proximoPasso` wants both.
   */
  pedirEntrega(isDesktop: boolean): void {
    this.dialogService
      .perguntar({
        title: 'Você não escolheu e nem agendou sua entrega!',
        subTitle:
          'Para prosseguir com o pagamento é necessário que você escolha um tipo de entrega e agende o melhor dia e horário para receber a sua compra.',
        buttonConfirmText: 'Escolher e agendar entrega',
      })
      .subscribe(() => {
        // On a wide screen, the customer is already on the page `/entrega-retirada`: scroll to the types of delivery.
        if (isDesktop) this.compraEmProcessoFacade.escolherEntrega();
        else void this.router.navigateByUrl('entrega-retirada/alterar-entrega-retirada');
      });
  }

  private pedirRespostas(): void {
    this.dialogService
      .perguntar({
        title: 'Você deixou de responder uma pergunta obrigatória!',
        subTitle:
          'Para realizar o pagamento da compra, você precisa responder todas as perguntas marcadas como obrigatórias.',
        buttonConfirmText: 'Responder Perguntas',
      })
      .subscribe(() => void this.router.navigateByUrl('resumo-compra/perguntas/pagamento'));
  }

  private async perguntar(perguntas: Pergunta[]): Promise<void> {
    const resposta = await this.perguntasModalService.perguntar(perguntas);
    // Stores neither answers nor a skip, so the next press can ask the same questions again.
    if (resposta === 'fechou') return;
    // Saving without a single filled answer counts as skipping. The `criarCompraEmpty` that ends
    // the press sets the skip back to false; `pularPerguntas(true)` runs after the wait for the
    // customer, so it isn't undone by that.
    if (resposta !== 'pulou' && temResposta(resposta)) this.perguntasFacade.responderPerguntas(resposta);
    else this.perguntasFacade.pularPerguntas(true);
  }
}

/**
 * One filled answer is enough: the values '' and 'Sim' give true, '' and '' give false.
 */
const temResposta = (respostas: RespostasPerguntas) => Object.values(respostas).some(Boolean);
