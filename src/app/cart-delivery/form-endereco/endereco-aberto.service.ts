import { Location } from '@angular/common';
import { computed, inject, Injectable, signal } from '@angular/core';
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
  readonly visita = signal(0);
  private readonly naoLidos = toSignal(this.enderecoFacade.enderecosNaoLidos$, { initialValue: false });
  /** There is one, but it couldn't be read: an empty form would add another. */
  readonly falhou = computed(() => this.id() !== null && !this.endereco() && this.naoLidos());

  /** Whenever the page is shown. */
  entrar(): void {
    const { location } = this;
    const state = location.getState() as { enderecoId?: number | null; visita?: number } | null;
    const selecionadoId = this.endereco()?.id ?? null;
    const id = state?.enderecoId === undefined ? selecionadoId : state.enderecoId;
    this.id.set(id);
    if (id !== selecionadoId) this.enderecoFacade.selectEndereco(id);
    if (state?.visita && state.visita === this.visita()) this.cepDigitado.reconsultar();
    else {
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
