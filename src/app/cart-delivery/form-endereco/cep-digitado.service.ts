import { computed, inject, Injectable, linkedSignal, signal } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { type CepData, CepFacade } from '@app/state/cart-checkout/cep/cep.facade';

/** Looks up the CEP that is typed into a page's address form. Other parts of the app may have theirs looked up. */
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
  /** The CEP that the store has said no to. A check that got no answer refuses nobody. */
  readonly recusado = computed(() => (this.resposta()?.cepAtendido === false ? this.cep() : null));

  /** Takes up what was looked up on the way to the page. */
  retomar(): void {
    this.cep.set(this.consulta()?.cep ?? '');
  }

  consultar(cep: string): void {
    this.cep.set(cep);
    this.cepFacade.validarCepAtendidoPelaFilial(cep);
  }

  /** Back on the page, with the same form: what got no answer is asked for again. */
  reconsultar(): void {
    if (this.cep() && !this.resposta()) this.consultar(this.cep());
  }

  /** What was looked up here is nothing to the next page. */
  soltar(): void {
    this.cepFacade.cepReset();
  }

  esquecer(): void {
    this.cep.set('');
    this.soltar();
  }
}
