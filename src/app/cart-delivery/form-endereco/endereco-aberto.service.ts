import { Location } from '@angular/common';
import { computed, inject, Injectable, linkedSignal, signal } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { CepDigitadoService } from '@app/cart-delivery/form-endereco/cep-digitado.service';
import { EnderecoFacade } from '@app/state/cart-checkout/endereco/endereco.facade';

/** The saved address that a page is about. Its place in the history tells it again after a reload. */
@Injectable()
export class EnderecoAbertoService {
  private readonly location = inject(Location);
  private readonly cepDigitado = inject(CepDigitadoService);
  private readonly enderecoFacade = inject(EnderecoFacade);

  readonly endereco = toSignal(this.enderecoFacade.enderecoSelecionado$, { initialValue: null });
  private readonly id = signal<number | null>(null);
  /** Each has a form of its own. Whoever comes back from a page that was opened over it finds what they typed. */
  private readonly visita = signal(0);
  private readonly naoLidos = toSignal(this.enderecoFacade.enderecosNaoLidos$, { initialValue: false });
  private readonly isNovoParaEntrega = toSignal(this.enderecoFacade.isNovoParaEntrega$, { initialValue: false });
  /** Purchases will go to what is added on this visit. */
  private paraEntrega = false;
  private readonly lidos = toSignal(this.enderecoFacade.enderecosLidos$);
  /** None until its address is there: what is typed into an empty form would be saved over it, or as another one. */
  readonly formularios = linkedSignal<[isPronto: boolean, visita: number], number[]>({
    source: () => [this.id() === null || Boolean(this.endereco()), this.visita()],
    computation: ([isPronto, visita], anterior) => (isPronto || anterior?.value[0] === visita ? [visita] : []),
  });
  readonly saveRespondido = toSignal(this.enderecoFacade.saveRespondido$);
  /** It couldn't be read, or another device has deleted it. */
  readonly falhou = computed(() => this.naoLidos() || this.lidos() !== undefined);

  /** Whenever the page is shown; `isEdicao` where it isn't for new ones. */
  entrar(isEdicao = false): void {
    const { location } = this;
    const state = location.getState() as { enderecoId?: number | null; visita?: number } | null;
    const selecionadoId = this.endereco()?.id ?? null;
    const id = (state?.enderecoId === undefined ? selecionadoId : state.enderecoId) ?? (isEdicao ? 0 : null);
    this.id.set(id);
    if (id !== selecionadoId) this.enderecoFacade.selectEndereco(id);
    if (state?.visita && state.visita === this.visita()) {
      this.cepDigitado.reconsultar();
      if (this.paraEntrega) this.enderecoFacade.novoEnderecoDeEntrega();
    } else {
      this.paraEntrega = this.isNovoParaEntrega();
      const visita = Math.random();
      this.visita.set(visita);
      this.cepDigitado.esquecer();
      location.replaceState(location.path(), '', { ...state, enderecoId: id, visita });
    }
    this.ler();
  }

  ler(): void {
    this.enderecoFacade.getEnderecos();
  }
}
