import { Location } from '@angular/common';
import { computed, inject, Injectable, linkedSignal, signal } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { Router } from '@angular/router';
import { type Observable } from 'rxjs';
import { CepDigitadoService } from '@app/cart-delivery/form-endereco/cep-digitado.service';
import { type Endereco } from '@app/core/models/endereco';
import { GoBackService } from '@app/core/navigation/go-back.service';
import { EnderecoFacade } from '@app/state/cart-checkout/endereco/endereco.facade';

/** What the browser's history stores for this page, so that a reload opens the same address again. */
interface Visita {
  enderecoId?: number | null;
  /**
   * A random id for the customer's visit to the form. As long as it stays the same, the form keeps what the customer
   * has typed.
   */
  visita?: number;
}

/** Decides which address a page's form shows, and leaves the page once the address is saved or deleted. */
@Injectable()
export class EnderecoAbertoService {
  private readonly location = inject(Location);
  private readonly router = inject(Router);
  private readonly cepDigitado = inject(CepDigitadoService);
  private readonly enderecoFacade = inject(EnderecoFacade);
  private readonly goBackService = inject(GoBackService);

  private readonly selecionado = toSignal(this.enderecoFacade.enderecoSelecionado$, { initialValue: null });
  private readonly isNovoParaEntrega = toSignal(this.enderecoFacade.isNovoParaEntrega$, { initialValue: false });
  private readonly lidos = toSignal(this.enderecoFacade.enderecosLidos$);
  private readonly naoLidos = toSignal(this.enderecoFacade.enderecosNaoLidos$, { initialValue: false });

  /** The id of the address in the form; null for a new address. */
  private readonly id = signal<number | null>(null);
  private paraEntrega = false;
  /** The address in the form. A deleted address stays in the form until the page has closed. */
  readonly endereco = linkedSignal<{ id: number | null; selecionado: Endereco | null }, Endereco | null>({
    source: () => ({ id: this.id(), selecionado: this.selecionado() }),
    computation: ({ id, selecionado }, anterior) =>
      [selecionado, anterior?.value].find((endereco) => endereco?.id === id) ?? null,
  });

  private readonly visita = signal(0);
  /**
   * The forms that the page draws with `@for`: one, or none while the address to be edited is still being read. Without
   * that address, the form would save a new one. When `visita` changes, `@for` draws a new form.
   */
  readonly formularios = computed(() => (this.id() === null || this.endereco() ? [{ visita: this.visita() }] : []));
  /** True once the saved addresses have been read, or the attempt to read them has failed. */
  readonly leituraAcabou = computed(() => this.naoLidos() || this.lidos() !== undefined);
  /** True while the address is being saved or deleted. After a success, stays true until the page has closed. */
  readonly salvando = signal(false);

  /** Prepares the form. Must be called whenever the page is shown. */
  entrar(isNovo = false): void {
    const { enderecoId, visita } = this.noHistorico;
    if (visita && visita === this.visita()) this.cepDigitado.reconsultar();
    else {
      const selecionadoId = isNovo ? null : (this.selecionado()?.id ?? null);
      this.id.set(enderecoId === undefined ? selecionadoId : enderecoId);
      this.paraEntrega = this.isNovoParaEntrega();
      this.visita.set(Math.random());
      this.salvando.set(false);
      this.cepDigitado.esquecer();
      const novaVisita: Visita = { enderecoId: this.id(), visita: this.visita() };
      this.location.replaceState(this.location.path(), '', { ...this.noHistorico, ...novaVisita });
    }
    this.enderecoFacade.selectEndereco(this.id());
    this.ler();
  }

  ler(): void {
    this.enderecoFacade.getEnderecos();
  }

  /** Saves the address, and then opens `url`. If `url` is empty, goes back to the previous page. */
  salvar(endereco: Endereco, url = ''): void {
    this.sairDepois(this.enderecoFacade.saveEndereco(endereco, this.paraEntrega), url);
  }

  excluir(id: number): void {
    this.sairDepois(this.enderecoFacade.deleteEndereco(id));
  }

  private sairDepois(feito$: Observable<boolean>, url = ''): void {
    const visita = this.visita();
    this.salvando.set(true);
    feito$.subscribe((feito) => {
      if (visita !== this.visita()) return;
      // Navigate only if the customer is still on this page.
      if (feito && visita === this.noHistorico.visita) this.sair(url);
      else this.salvando.set(false);
    });
  }

  private sair(url: string): void {
    if (url) void this.router.navigate([url], { queryParamsHandling: 'merge', replaceUrl: true });
    else this.goBackService.goBack();
  }

  private get noHistorico(): Visita {
    return (this.location.getState() ?? {}) as Visita;
  }
}
