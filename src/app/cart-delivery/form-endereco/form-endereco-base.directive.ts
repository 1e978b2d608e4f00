import { booleanAttribute, computed, Directive, effect, input, linkedSignal, output, untracked } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { type AbstractControl, FormGroup, type ValidatorFn, Validators } from '@angular/forms';
import { dequal } from 'dequal/lite';
import { pick } from 'es-toolkit';
import { distinctUntilChanged, filter } from 'rxjs';
import { type CamposEndereco, type Endereco } from '@app/core/models/endereco';
import { caixa, texto } from '@app/core/shared/forms/controls';

const CEP_COMPLETO = 8;

const criarForm = (...cep: ValidatorFn[]) =>
  new FormGroup({
    cep: texto(Validators.required, ...cep),
    logradouro: texto(Validators.required),
    numero: texto(Validators.required, Validators.pattern(/^[0-9]+$/)),
    complemento: texto(),
    bairro: texto(Validators.required),
    cidade: texto(Validators.required),
    sigla: texto(Validators.required),
    titulo: texto(Validators.required),
    referencia: texto(),
    principal: caixa(),
  } satisfies Record<keyof CamposEndereco, AbstractControl>);

export type FormEndereco = ReturnType<typeof criarForm>;
type Campo = keyof FormEndereco['controls'];
type EnderecoDado = Partial<Endereco> | null | undefined;

/** The fields that the look-up of a CEP fills in. */
const DO_CEP = ['logradouro', 'bairro', 'cidade', 'sigla'] as const;
const DESATIVADOS_EDICAO: Campo[] = ['cep', ...DO_CEP];
/** The fields that the customer types if the CEP stands for a whole district or town, and so has no street. */
const ATIVADOS_CEP_SEM_LOGRADOURO: Campo[] = ['logradouro', 'bairro'];

/**
 * The base of all address forms. When a CEP is complete, the page looks it up (`changeCep`). The form then fills in and
 * locks the fields that the look-up has found, e.g. the street.
 */
@Directive()
export abstract class FormEnderecoBaseDirective {
  /** The saved address that the customer edits. For a new address: what the look-up of the typed CEP has found. */
  readonly endereco = input<Partial<Endereco> | null>();
  /** What the look-up of the typed CEP has found, while the customer edits a saved address. */
  readonly enderecoDoCep = input<Partial<Endereco> | null>();
  readonly isNew = input(true, { transform: booleanAttribute });
  /** True once the address has been sent to the store. Locks all fields. */
  readonly fechado = input(false, { transform: booleanAttribute });
  readonly cepValido = input(false, { transform: booleanAttribute });
  readonly cepAtendido = input(false, { transform: booleanAttribute });
  readonly cepRecusado = input<string | null>(null);

  readonly changeCep = output<string>();

  /** `equal` is needed because reading the same data again must not overwrite what the customer has typed. */
  private readonly salvo = linkedSignal<EnderecoDado, EnderecoDado>({
    source: this.endereco,
    computation: (endereco, anterior) => (endereco?.id ? endereco : anterior?.value),
    equal: dequal,
  });
  private readonly doCep = computed(() => (this.endereco()?.id ? this.enderecoDoCep() : this.endereco()));
  /**
   * The values that were filled in from the current CEP or the saved address. Null while a new CEP is being looked up.
   */
  private preenchido: Partial<Record<Campo, unknown>> | null = null;

  readonly form = criarForm(({ value }: AbstractControl<string>) =>
    value && value === this.cepRecusado() ? { naoAtendido: true } : null,
  );

  constructor() {
    const { cep } = this.form.controls;
    let ultimo = '';
    cep.valueChanges
      .pipe(
        distinctUntilChanged(),
        // Emit each complete CEP. But once the store has confirmed that it delivers to a CEP, don't emit the same CEP
        // again.
        filter((value) => value.length === CEP_COMPLETO && (value !== ultimo || !this.cepAtendido())),
        takeUntilDestroyed(),
      )
      .subscribe((value) => {
        if (value !== ultimo) this.esvaziar();
        ultimo = value;
        cep.markAsTouched();
        this.changeCep.emit(value);
      });

    // The first two effects fill in the fields. They must stay before the third effect, which locks fields according to
    // their values.
    effect(() => {
      const salvo = this.salvo();
      if (salvo) untracked(() => this.preencher(salvo));
    });
    effect(() => {
      const doCep = this.doCep();
      if (doCep && !this.preenchido) untracked(() => this.preencher(doCep));
    });
    effect(() => {
      this.isNew();
      this.fechado();
      this.cepValido();
      this.cepAtendido();
      this.doCep();
      untracked(() => this.atualizarCamposDesativados());
    });
    effect(() => {
      this.cepRecusado();
      untracked(() => cep.updateValueAndValidity());
    });
  }

  private preencher(endereco: Partial<Endereco>): void {
    // The CEP must be set first, because a new CEP empties the fields that an earlier CEP has filled in. `pick` returns
    // the fields in the order of the form, which begins with the CEP.
    const campos = Object.entries(pick(endereco, Object.keys(this.form.controls) as Campo[]));
    // If a value is empty in `endereco`, the form's field keeps what the customer has typed.
    this.form.patchValue(Object.fromEntries(campos.filter(([, valor]) => valor || valor === false)));
    this.preenchido = pick(endereco, DO_CEP);
  }

  /** Empties the fields that the previous CEP has filled in, but not those that the customer has typed. */
  private esvaziar(): void {
    for (const campo of DO_CEP) {
      if (!this.isPreenchido(campo)) continue;
      this.form.controls[campo].setValue('');
      this.form.controls[campo].markAsUntouched(); // otherwise the empty field would show "Campo obrigatório"
    }
    this.preenchido = null;
  }

  private isPreenchido(campo: Campo): boolean {
    const { value } = this.form.controls[campo];
    return Boolean(value) && value === this.preenchido?.[campo];
  }

  private atualizarCamposDesativados(): void {
    const cepSemLogradouro = !this.doCep()?.logradouro;
    for (const [campo, control] of Object.entries(this.form.controls) as [Campo, AbstractControl][]) {
      const isDoCep = this.cepValido() && this.isPreenchido(campo);
      const isAberto = cepSemLogradouro && ATIVADOS_CEP_SEM_LOGRADOURO.includes(campo);
      const isDesativado = this.isNew() ? isDoCep && !isAberto : DESATIVADOS_EDICAO.includes(campo);
      // The checkbox of the main address can't be unchecked: the customer has to make another address the main one.
      const isPrincipal = campo === 'principal' && this.salvo()?.principal;
      if (this.fechado() || isDesativado || isPrincipal) control.disable();
      else control.enable();
    }
  }
}
