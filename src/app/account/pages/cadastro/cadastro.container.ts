/*
 * Runs the sign-up: it holds the current step, keeps the data of finished steps and talks to the
 * store's facades. The address and profile are kept in fields until the password step, where
 * cadastrar() joins them into one request. The new account then comes back through cliente$, and
 * onCliente() opens the SMS step or, without PIN validation, the success step. Two signs of a
 * finished sign-up are kept apart, contaCriada and cliente, because the account can exist before
 * its record has been read. Both lock the fields and prevent a second account.
 */
import { Component, computed, effect, ElementRef, inject, signal, untracked, viewChild } from '@angular/core';
import { takeUntilDestroyed, toSignal } from '@angular/core/rxjs-interop';
import { Router } from '@angular/router';
import { filter, finalize, firstValueFrom, map } from 'rxjs';
import { type Perfil } from '@app/account/pages/cadastro/cadastro-perfil.component';
import { type Senha } from '@app/account/pages/cadastro/cadastro-senha.component';
import { CadastroViewComponent } from '@app/account/pages/cadastro/cadastro-view.component';
import { CepDigitadoService } from '@app/cart-delivery/form-endereco/cep-digitado.service';
import { toDate } from '@app/core/api/dates';
import { IsApp } from '@app/core/environment/tokens';
import { RecusaService } from '@app/core/http/recusa.service';
import { type ApiError } from '@app/core/models/api';
import { type Cliente, type PreCadastro } from '@app/core/models/cliente';
import { type CamposEndereco } from '@app/core/models/endereco';
import { type ParceiroFidelidade } from '@app/core/models/filial-omnichannel';
import { EstadoOptions } from '@app/core/models/tabelas/estado-options';
import { TipoDispositivo } from '@app/core/models/tabelas/tipo-dispositivo';
import { GoBackService } from '@app/core/navigation/go-back.service';
import { whileInFront } from '@app/core/navigation/in-front';
import { DialogService } from '@app/core/overlays/dialog.service';
import { PageService } from '@app/core/overlays/page.service';
import { attachLatestOnce } from '@app/state/base/attach-latest-once';
import { FidelidadeFacade } from '@app/state/cart-checkout/fidelidade/fidelidade.facade';
import { AplicativoFacade } from '@app/state/catalogue-customer/aplicativo/aplicativo.facade';
import { ClienteFacade } from '@app/state/catalogue-customer/cliente/cliente.facade';
import { FilialFacade } from '@app/state/catalogue-customer/filial/filial.facade';
import { InstitucionalFacade } from '@app/state/catalogue-customer/institucional/institucional.facade';
import { ParametrosFacade } from '@app/state/catalogue-customer/parametros/parametros.facade';
import { TermosUsoFacade } from '@app/state/catalogue-customer/termos-de-uso/termos-uso.facade';

@Component({
  selector: 'qor-cadastro-container',
  imports: [CadastroViewComponent],
  providers: [CepDigitadoService],
  template: `
    <qor-cadastro-view
      class="qor-page-content"
      [step]="step()"
      [endereco]="cepDigitado.endereco()"
      [cepAtendido]="cepDigitado.atendido()"
      [cepValido]="cepDigitado.atendido()"
      [cepRecusado]="cepDigitado.recusado()"
      [exibeSexo]="filial()?.exibe_sexo ?? false"
      [emRevisao]="emRevisao() ?? false"
      [fechado]="fechado()"
      [cliente]="cliente()"
      [loading]="loading() || cepDigitado.loading()"
      [salvando]="salvando()"
      [dataExpiracaoPin]="dataExpiracaoPin()"
      [clienteValidacao]="clienteValidacao()"
      (changeCep)="cepDigitado.consultar($event)"
      (confirmEndereco)="confirmEndereco($event)"
      (confirmDadosPessoais)="validarPerfil($event)"
      (confirmSenha)="cadastrar($event)"
      (confirmValidacaoCelular)="validarCodigoPin($event)"
      (enviarSms)="loading() || enviarSms()"
      (goBackStep)="goBackStep()"
      (openTermosDeUso)="openTermosDeUso($event)"
      (openPoliticaDePrivacidade)="openPoliticaDePrivacidade($event)"
      (goToEntregaRetirada)="goToEntregaRetirada()"
    />
  `,
})
export class CadastroContainerComponent {
  private readonly router = inject(Router);
  private readonly clienteFacade = inject(ClienteFacade);
  private readonly recusaService = inject(RecusaService);
  private readonly termosUsoFacade = inject(TermosUsoFacade);
  private readonly institucionalFacade = inject(InstitucionalFacade);
  private readonly fidelidadeFacade = inject(FidelidadeFacade);
  private readonly dialogService = inject(DialogService);
  private readonly pageService = inject(PageService);
  private readonly goBackService = inject(GoBackService);
  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly tipo_dispositivo = inject(IsApp) ? TipoDispositivo.APLICATIVO : TipoDispositivo.SITE;
  protected readonly cepDigitado = inject(CepDigitadoService);

  protected readonly filial = toSignal(inject(FilialFacade).filial$);
  protected readonly emRevisao = toSignal(inject(AplicativoFacade).emRevisao$);
  protected readonly loading = toSignal(this.clienteFacade.loading$, { initialValue: false });
  protected readonly step = signal(1);
  protected readonly cliente = signal<Cliente | null>(null);
  /**
   * Undefined until the first success and true from then on, even if no customer record follows.
   * cadastrar() relies on this to avoid sending a second sign-up.
   */
  private readonly contaCriada = toSignal(this.clienteFacade.addClienteSuccess$.pipe(map(() => true)));
  /** True if the account has been created already. Only the mobile number can still be changed then. */
  protected readonly fechado = computed(() => Boolean(this.contaCriada() || this.cliente()));
  private readonly validando = signal(false);
  /**
   * Whether the form is locked. Once the account has been created, requests for an SMS code don't lock the form,
   * because the customer may have to correct the mobile number.
   */
  protected readonly salvando = computed(() => this.validando() || (this.loading() && !this.fechado()));
  /**
   * The number to which codes are sent. enviarSms() reads it, and voltarAoCodigo() compares it
   * with the profile to find out whether the customer has changed it.
   */
  protected readonly clienteValidacao = signal<{ telefone_celular: string } | null>(null);
  protected readonly dataExpiracaoPin = signal<Date | undefined>(undefined);
  private readonly view = viewChild.required(CadastroViewComponent);

  /**
   * Filled by confirmEndereco() and validarPerfil(), and read by preCadastro(). Both stay in place
   * when the customer goes back a step.
   */
  private endereco?: PreCadastro['endereco'];
  private perfil?: Perfil;

  constructor() {
    this.cepDigitado.retomar();
    // Each customer record is handled together with the store's parameters, because pin_ativo
    // decides whether the sign-up ends with an SMS code.
    this.clienteFacade.cliente$
      .pipe(whileInFront(), attachLatestOnce(inject(ParametrosFacade).parametros$), takeUntilDestroyed())
      .subscribe(([cliente, { pin_ativo }]) => this.onCliente(cliente, Boolean(pin_ativo)));
    this.clienteFacade.solicitacaoSMSEfetuada$
      .pipe(takeUntilDestroyed())
      .subscribe(({ expire_at }) => this.dataExpiracaoPin.set(toDate(expire_at)));
    this.clienteFacade.validarOTPSuccess$
      .pipe(whileInFront(), takeUntilDestroyed())
      .subscribe(() => this.updateStepAndScrollTop(5));
    this.termosUsoFacade.getTermosUso();
    this.institucionalFacade.getPaginasInstitucionais();

    // Runs again when the branch or the answer for the CEP changes, so the order in which they
    // arrive doesn't matter. The dialog opens when the branch blocks new sign-ups and the CEP is
    // served. It's opened in untracked() so that signals read on the way don't become triggers of
    // this effect.
    effect(() => {
      const bloqueado = this.filial()?.bloquear_novos_cadastros_clientes && this.cepDigitado.atendido();
      if (bloqueado) untracked(() => this.bloquearNovoCadastro());
    });
  }

  ionViewWillEnter(): void {
    // Ask the store again whether it delivers to the CEP, because `ionViewWillLeave` has deleted the earlier answer.
    const cep = this.view().form.controls.cep.value;
    // An existing account, an incomplete CEP or an answer that is still known makes a new request
    // unnecessary. A CEP counts as complete at 8 characters.
    if (!this.cliente() && cep.length === 8 && !this.cepDigitado.atendido()) this.cepDigitado.consultar(cep);
  }

  ionViewWillLeave(): void {
    // Forget the CEP if the customer leaves without an account. After the sign-up the next pages need the CEP.
    if (!this.cliente()) this.cepDigitado.esquecer();
  }

  protected confirmEndereco(endereco: CamposEndereco): void {
    // Adds the state's text to the address. If no option matches the sigla, uf is undefined, the
    // spread adds nothing and the address has no uf key from here.
    const uf = EstadoOptions.find(({ value }) => value === endereco.sigla)?.text;
    this.endereco = { ...endereco, ...(uf && { uf }) };
    this.updateStepAndScrollTop(2);
  }

  protected validarCodigoPin(codigo: string): void {
    if (!this.loading()) this.clienteFacade.validarOTP(codigo);
  }

  /**
   * Does nothing while the number is missing or empty. The template skips this call during
   * loading, but onCliente() and voltarAoCodigo() call it directly, so a request still in progress
   * doesn't suppress their code.
   */
  protected enviarSms(): void {
    const numero = this.clienteValidacao()?.telefone_celular;
    if (numero) this.clienteFacade.solicitarEnvioSMS(numero, false);
  }

  protected goBackStep(): void {
    this.updateStepAndScrollTop(this.step() - 1);
  }

  protected goToEntregaRetirada(): void {
    this.goBackService.goOn('/entrega-retirada?redirectTo=home');
  }

  protected openTermosDeUso(isDesktop: boolean): void {
    this.termosUsoFacade.termosConhecidos$.subscribe({
      next: (termos) => this.openPage('Termo De Uso', termos?.texto ?? '', isDesktop),
      error: (falha: ApiError) => this.recusaService.mostrar(falha),
    });
  }

  protected openPoliticaDePrivacidade(isDesktop: boolean): void {
    // An undefined value means that the policy isn't known yet. It's skipped, so the policy opens
    // when a later value brings it.
    this.institucionalFacade.politicaConhecida$.pipe(filter((pagina) => pagina !== undefined)).subscribe({
      next: ({ conteudo }) => this.openPage('Políticas de Privacidade', conteudo ?? '', isDesktop),
      error: (falha: ApiError) => this.recusaService.mostrar(falha),
    });
  }

  protected validarPerfil(perfil: Perfil): void {
    if (this.validando()) return; // ignore a second press that comes before the button is disabled
    this.perfil = perfil;
    if (this.cliente()) {
      // The account exists already. Skip the store's check, because it would refuse the e-mail as taken.
      this.updateStepAndScrollTop(3);
      return;
    }
    // Set before the request so that the guard above catches a second press. finalize() clears it
    // after success and after failure, so the form can't stay locked by a refused check.
    this.validando.set(true);
    this.clienteFacade
      .validarCliente(this.preCadastro())
      .pipe(finalize(() => this.validando.set(false)))
      .subscribe({
        next: (errors) => {
          // The store can report problems in a successful answer too. They're wrapped like a
          // failed request with status 400, so both kinds are shown in the same way.
          if (errors?.length) this.recusaService.mostrar({ status: 400, error: { errors } });
          else if (this.step() === 2) this.updateStepAndScrollTop(3);
        },
        error: (falha: ApiError) => this.recusaService.mostrar(falha),
      });
  }

  /**
   * The order of the checks matters. With a record, the password step just leads back to the SMS
   * code; with an account but no record, the record is read again; only without either is an
   * account requested.
   */
  protected async cadastrar(senha: Senha): Promise<void> {
    if (this.cliente()) return this.voltarAoCodigo();
    // The account has been created, but the customer's record couldn't be read: read the record again.
    if (this.contaCriada()) return this.clienteFacade.init();
    // This may ask the customer several questions. Null means that one was closed without an
    // answer, so no account is requested and the customer stays on the password step.
    const userExport = await this.generateUserExports();
    if (!userExport) return;
    // The profile and address are read after the questions have been answered. The password and
    // captcha token are passed under two names each, the form's own from the spread and the ones
    // added below it.
    this.clienteFacade.addCliente({
      ...this.preCadastro(),
      ...senha,
      userExport,
      password: senha.password_new,
      captchaToken: senha.recaptcha,
    });
    // Runs right after the request has been handed over, without waiting for its result. The token
    // is already in senha, so the reset affects just the next try.
    this.view().resetCaptcha();
  }

  private openPage(title: string, text: string, isDesktop: boolean): void {
    if (isDesktop) this.dialogService.perguntar({ title, subTitle: text }).subscribe();
    else this.pageService.openPage({ title, text });
  }

  /**
   * Sets the step and scrolls the page back to the top. All steps share one scrolling element, so
   * a new step would otherwise open at the position where the last one was left.
   */
  private updateStepAndScrollTop(step: number): void {
    this.step.set(step);
    const conteudo = this.host.querySelector('.qor-page-content');
    if (conteudo) conteudo.scrollTop = 0;
  }

  private bloquearNovoCadastro(): void {
    const opcoes = {
      title: 'Cadastro Indisponível',
      subTitle: 'No momento, não estamos realizando novos cadastros. Por favor tente posteriormente.',
      buttonConfirmText: 'Ok',
      disabled: true,
      showCloseButton: false,
    };
    // Leave the sign-up even if the browser's back button closes the dialog, which isn't an answer.
    this.dialogService.perguntar(opcoes).subscribe({ complete: () => void this.router.navigateByUrl('/') });
  }

  /**
   * The cast is needed because both fields are optional. The address is there after step 1 and the
   * profile after step 2, so call this no earlier than validarPerfil() does, which stores the
   * profile first.
   */
  private preCadastro(): PreCadastro {
    return {
      tipo_dispositivo: this.tipo_dispositivo,
      aplicativo_em_revisao: this.emRevisao() ?? false,
      endereco: this.endereco,
      ...this.perfil,
    } as PreCadastro;
  }

  /**
   * Opens the step for the SMS code again, after the customer has gone back to an earlier step. Sends a new code if the
   * customer has changed the mobile number there.
   */
  private voltarAoCodigo(): void {
    // Compares digits only, since the form may hold punctuation: "(11) 90000-0000" becomes
    // "11900000000". An unchanged number sends no new code and just opens step 4.
    const telefone_celular = this.perfil?.telefone_celular.replace(/\D/g, '');
    if (telefone_celular && telefone_celular !== this.clienteValidacao()?.telefone_celular) {
      // Must come before enviarSms(), which takes the number from this signal. In the other order
      // the code would go to the old number.
      this.clienteValidacao.set({ telefone_celular });
      this.enviarSms();
    }
    this.updateStepAndScrollTop(4);
  }

  /**
   * Asks the customer to accept or refuse each loyalty partner. Returns null if the customer closes one of these
   * questions.
   */
  private async generateUserExports(): Promise<Record<string, boolean> | null> {
    // Without any configuration the result is an empty object. That isn't null, so the sign-up
    // goes on without questions.
    const configuracoes = (await firstValueFrom(this.fidelidadeFacade.fidelidadeConfiguracoes$)) ?? {};
    const userExport: Record<string, boolean> = {};
    for (const [chave, parceiro] of Object.entries(configuracoes) as [string, ParceiroFidelidade | null][]) {
      const { ativo, confirmacao_cadastro, texto_confirmacao_cadastro: subTitle } = parceiro ?? {};
      // The answer starts as the partner's active flag. An active partner that needs no
      // confirmation, or has no text to show, stays true without a question; an inactive or null
      // one stays false.
      userExport[chave] = Boolean(ativo);
      if (!ativo || confirmacao_cadastro !== '1' || !subTitle) continue;
      const pergunta$ = this.dialogService.perguntar({
        title: 'Aceitar parceiro fidelidade',
        subTitle,
        buttonConfirmText: 'Aceitar',
        buttonCancelText: 'Recusar',
      });
      // A dialog that is closed without an answer completes without a value. firstValueFrom()
      // would then reject, so the default turns this case into null.
      const resposta = await firstValueFrom(pergunta$, { defaultValue: null });
      // Compares with null, not for falsiness: false is a refusal, which is recorded before the
      // next partner is asked.
      if (resposta === null) return null;
      userExport[chave] = resposta;
      // Waits until this dialog has gone before the next question opens, so the partners are asked
      // one at a time.
      await this.dialogService.untilClosed();
    }
    return userExport;
  }

  private onCliente(cliente: Cliente | null, pinAtivo: boolean): void {
    // Must be read before the signal is set. It separates the first arrival of a record, which
    // moves the step, from later updates, which just replace the record.
    const jaPresente = Boolean(this.cliente());
    this.cliente.set(cliente);
    if (!cliente) {
      // If a known customer's record disappears, the sign-up starts again at step 1, except when
      // PIN validation is active: then the step stays as it is.
      if (jaPresente && !pinAtivo) this.updateStepAndScrollTop(1);
    } else if (!jaPresente && pinAtivo) {
      // The number is set before enviarSms() reads it. A record without a mobile number gives an
      // empty string, so step 4 opens but no code is requested.
      this.clienteValidacao.set({ telefone_celular: cliente.telefone_celular ?? '' });
      this.updateStepAndScrollTop(4);
      this.enviarSms();
    } else if (!jaPresente) {
      this.updateStepAndScrollTop(5);
    }
  }
}
