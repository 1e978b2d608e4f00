/*
 * Serves three addresses with one editing page: the URL and the type of customer decide which
 * forms appear, and the URL and the list of addresses decide where to go after saving. Customer,
 * branch and addresses come from the facades as signals, and the edited data goes back through
 * `editCliente`. Until there is a customer the page stays empty, unless `cadastroNaoLido` calls
 * for the substitute.
 */
import { Component, computed, inject, linkedSignal } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { Router } from '@angular/router';
import { MeusDadosComponent } from '@app/account/pages/meus-dados/meus-dados.component';
import { CadastroNaoLidoComponent } from '@app/account/shared-forms/pessoa/cadastro-nao-lido.component';
import { TipoDeEdicao } from '@app/account/shared-forms/pessoa/tipo-de-edicao';
import { type EditClienteRequest } from '@app/core/models/cliente';
import { TipoCliente } from '@app/core/models/tabelas/tipo-cliente';
import { EnderecoFacade } from '@app/state/cart-checkout/endereco/endereco.facade';
import { ClienteFacade } from '@app/state/catalogue-customer/cliente/cliente.facade';
import { FilialFacade } from '@app/state/catalogue-customer/filial/filial.facade';

/**
 * Compared with the whole URL, so a query string would make the comparison fail.
 */
const COMPLETAR = '/minha-conta/completar-cadastro';

/** The page at `dados-cadastrais`, `dados-comerciais` and `completar-cadastro`. */
@Component({
  selector: 'qor-meus-dados-container',
  imports: [CadastroNaoLidoComponent, MeusDadosComponent],
  template: `
    @if (cliente(); as cliente) {
      <qor-meus-dados
        class="qor-page-content"
        [cliente]="cliente"
        [exibeSexo]="filial()?.exibe_sexo ?? false"
        [tipoDeEdicao]="tipoDeEdicao()"
        [salvando]="salvando()"
        (saveMeusDados)="saveMeusDados($event)"
      />
    } @else if (cadastroNaoLido()) {
      <qor-cadastro-nao-lido class="qor-page-content" title="Meus Dados" />
    }
  `,
})
export class MeusDadosContainerComponent {
  private readonly clienteFacade = inject(ClienteFacade);
  private readonly enderecoFacade = inject(EnderecoFacade);
  /**
   * Read once, when the component is created. It keeps its value when the router moves on to
   * another page.
   */
  private readonly url = inject(Router).url;

  protected readonly cliente = toSignal(this.clienteFacade.cliente$);
  protected readonly cadastroNaoLido = toSignal(this.clienteFacade.cadastroNaoLido$);
  protected readonly filial = toSignal(inject(FilialFacade).filial$);
  private readonly loading = toSignal(this.clienteFacade.loading$, { initialValue: false });
  /** True while the form is being saved. `loading` is also true while an SMS code is being requested. */
  protected readonly salvando = linkedSignal<boolean, boolean>({
    source: this.loading,
    // Runs when `loading` changes and can keep true but never create it. For an SMS code,
    // `loading` turns true while the previous value is false, so the result is false. After
    // `saveMeusDados` has set true, it stays true until `loading` turns false.
    computation: (loading, anterior) => loading && Boolean(anterior?.value),
  });
  /**
   * Undefined until there is a first value, which `urlToRedirect` tells apart from an empty list.
   */
  private readonly enderecos = toSignal(this.enderecoFacade.enderecosLidos$);

  protected readonly tipoDeEdicao = computed(() => {
    // This address shows the company form whatever the type of the customer.
    if (this.url === '/minha-conta/dados-comerciais') return TipoDeEdicao.PessoaJuridica;
    const isEmpresa = this.cliente()?.tipo_cliente === TipoCliente.PESSOA_JURIDICA;
    // Both forms appear only for a company that completes its registration. At `dados-cadastrais`
    // a company edits just the personal data.
    return this.url === COMPLETAR && isEmpresa ? TipoDeEdicao.Ambos : TipoDeEdicao.PessoaFisica;
  });

  ionViewWillEnter(): void {
    // Asks for the addresses on each entry, because `urlToRedirect` needs their number when the
    // customer saves.
    this.enderecoFacade.getEnderecos();
  }

  protected saveMeusDados(dados: EditClienteRequest): void {
    this.clienteFacade.editCliente(dados, this.urlToRedirect());
    // Must follow `editCliente`, because it copies the state that the call has produced. A fixed
    // true would lock the form for good if no request had started.
    this.salvando.set(this.loading());
  }

  /**
   * Returns the URL to open after saving. For a customer without an address this is the address form, because a
   * purchase needs an address.
   */
  private urlToRedirect(): string {
    // Addresses that haven't been read give undefined, not 0, so the customer then goes on to the
    // usual page.
    if (this.enderecos()?.length === 0) return '/minha-conta/endereco?completar-cadastro=true';
    return this.url === COMPLETAR ? '/resumo-compra' : '/minha-conta';
  }
}
