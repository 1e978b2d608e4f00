import { computed, inject, Injectable, linkedSignal, signal } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { type CepData, CepFacade } from '@app/state/cart-checkout/cep/cep.facade';

/**
 * Looks up the CEP that the customer types into this page's address form. Ignores the look-ups of other pages, which
 * also use `CepFacade`.
 */
@Injectable()
export class CepDigitadoService {
  private readonly cepFacade = inject(CepFacade);

  readonly loading = toSignal(this.cepFacade.loading$, { initialValue: false });
  private readonly cep = signal('');
  private readonly consulta = toSignal(this.cepFacade.getData$);
  private readonly resposta = linkedSignal<[string, CepData | undefined], CepData | undefined>({
    source: () => [this.cep(), this.consulta()],
    computation: ([cep, consulta], anterior) =>
      [consulta, anterior?.value].find((uma) => uma?.cep === cep && uma.cepAtendido !== null),
  });
  readonly endereco = computed(() => this.resposta()?.enderecoDoCep ?? null);
  readonly atendido = computed(() => this.resposta()?.cepAtendido === true);
  readonly recusado = computed(() => (this.resposta()?.cepAtendido === false ? this.cep() : null));

  /** Starts with the CEP that the customer has typed on an earlier page. */
  retomar(): void {
    this.cep.set(this.consulta()?.cep ?? '');
  }

  consultar(cep: string): void {
    this.cep.set(cep);
    this.cepFacade.validarCepAtendidoPelaFilial(cep);
  }

  /** Call this when the customer comes back to the form. Looks the typed CEP up if the store hasn't answered yet. */
  reconsultar(): void {
    if (this.cep() && !this.resposta()) this.consultar(this.cep());
  }

  /** Clears the result of the look-up in `CepFacade`: otherwise the next page with an address form would use it. */
  soltar(): void {
    this.cepFacade.cepReset();
  }

  esquecer(): void {
    this.cep.set('');
    this.soltar();
  }
}
