import { Component, computed, DestroyRef, inject, linkedSignal, signal } from '@angular/core';
import { takeUntilDestroyed, toSignal } from '@angular/core/rxjs-interop';
import { Router } from '@angular/router';
import { combineLatest, filter, map } from 'rxjs';
import { FormEnderecoModule } from '@app/cart-delivery/form-endereco/form-endereco.module';
import { GoBackService } from '@app/core/device/go-back.service';
import { type Endereco } from '@app/core/models/endereco';
import { DialogService } from '@app/core/overlays/dialog.service';
import { CepFacade } from '@app/state/cart-checkout/cep/cep.facade';
import { type CepData } from '@app/state/cart-checkout/cep/cep.reducer';
import { EnderecoFacade } from '@app/state/cart-checkout/endereco/endereco.facade';

/** A new address, or the one that was selected before the page opened. */
@Component({
  selector: 'qor-endereco-container',
  imports: [FormEnderecoModule],
  template: `
    <!-- Each visit has a card of its own. -->
    @for (visita of [visita()]; track visita) {
      <qor-endereco
        class="qor-page-content"
        [endereco]="endereco()"
        [cepAtendido]="cepAtendido()"
        [cepValido]="cepAtendido()"
        [isNew]="!selecionado()"
        [possuiEnderecoCadastrado]="possuiEnderecoCadastrado()"
        [loading]="loading()"
        (changeCep)="changeCep($event)"
        (confirm)="salvar($event)"
        (delete)="excluir($event)"
        (closeClicked)="goBackService.goBack()"
      />
    }
  `,
})
export class EnderecoContainerComponent {
  private readonly destroyRef = inject(DestroyRef);
  private readonly router = inject(Router);
  private readonly cepFacade = inject(CepFacade);
  private readonly enderecoFacade = inject(EnderecoFacade);
  private readonly dialogService = inject(DialogService);
  protected readonly goBackService = inject(GoBackService);

  protected readonly visita = signal(0);
  protected readonly selecionado = toSignal(this.enderecoFacade.enderecoSelecionado$);
  protected readonly possuiEnderecoCadastrado = toSignal(this.enderecoFacade.possuiEnderecoCadastrado$, {
    initialValue: false,
  });
  protected readonly loading = toSignal(
    combineLatest([this.cepFacade.loading$, this.enderecoFacade.loading$]).pipe(
      map((loadings) => loadings.some(Boolean)),
    ),
    { initialValue: false },
  );

  /** Typed here: loading the addresses may have another one looked up. */
  private readonly cepDigitado = signal('');
  private readonly consulta = toSignal(this.cepFacade.getData$);
  private readonly resposta = linkedSignal<[string, CepData | undefined], CepData | undefined>({
    source: () => [this.cepDigitado(), this.consulta()],
    computation: ([cep, consulta], anterior) =>
      [consulta, anterior?.value].find((uma) => uma?.cep === cep && uma.cepAtendido !== null),
  });
  protected readonly endereco = computed(() => this.selecionado() ?? this.resposta()?.enderecoDoCep ?? null);
  protected readonly cepAtendido = computed(() => this.resposta()?.cepAtendido === true);

  ionViewWillEnter(): void {
    this.cepDigitado.set('');
    this.cepFacade.cepReset();
    this.enderecoFacade.getEnderecos();
    this.visita.update((visita) => visita + 1);
  }

  ionViewWillLeave(): void {
    this.cepFacade.cepReset();
    void this.dialogService.clearDialog();
  }

  protected changeCep(cep: string): void {
    this.cepDigitado.set(cep);
    this.cepFacade.validarCepAtendidoPelaFilial(cep);
  }

  /** Who came to complete the registration goes on to the purchase. */
  protected salvar(endereco: Endereco): void {
    const isCadastro = this.router.parseUrl(this.router.url).queryParamMap.get('completar-cadastro');
    this.enderecoFacade.saveEndereco(endereco, isCadastro ? '/resumo-compra' : '');
  }

  protected excluir({ id }: Partial<Endereco>): void {
    this.dialogService
      .perguntar({
        title: 'Tem certeza que deseja excluir este endereço?',
        buttonConfirmText: 'Sim',
        buttonCancelText: 'Não',
      })
      .pipe(
        filter((excluir) => excluir),
        takeUntilDestroyed(this.destroyRef),
      )
      .subscribe(() => {
        if (id !== undefined) this.enderecoFacade.deleteEndereco(id);
      });
  }
}
