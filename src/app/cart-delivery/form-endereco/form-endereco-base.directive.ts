import { booleanAttribute, computed, Directive, effect, input, linkedSignal, output, untracked } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { type AbstractControl, FormControl, FormGroup, type ValidatorFn, Validators } from '@angular/forms';
import { dequal } from 'dequal/lite';
import { pick } from 'es-toolkit';
import { distinctUntilChanged, filter } from 'rxjs';
import { type Endereco } from '@app/core/models/endereco';

const CEP_COMPLETO = 8;

const texto = (...validators: ValidatorFn[]) => new FormControl('', { nonNullable: true, validators });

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
    principal: new FormControl(false, { nonNullable: true }),
  });

export type FormEndereco = ReturnType<typeof criarForm>;
type Campo = keyof FormEndereco['controls'];
type EnderecoDado = Partial<Endereco> | null | undefined;

/** Taken from the CEP. */
const DO_CEP = ['logradouro', 'bairro', 'cidade', 'sigla'] as const;
/** Locked while a saved address is changed. */
const DESATIVADOS_EDICAO: Campo[] = ['cep', ...DO_CEP];
/** A CEP of a whole district doesn't tell them. */
const ATIVADOS_CEP_SEM_LOGRADOURO: Campo[] = ['logradouro', 'bairro'];

/**
 * One address and the rules of its CEP. With each complete CEP it asks whoever uses it, and from the answer, which
 * comes back through the inputs, it tells what the customer still has to fill in.
 */
@Directive()
export abstract class FormEnderecoBaseDirective {
  /** The saved address, or what the CEP tells of one. */
  readonly endereco = input<Partial<Endereco> | null>();
  /** What the CEP alone tells, where `endereco` holds more. */
  readonly enderecoDoCep = input<Partial<Endereco> | null>();
  readonly isNew = input(true, { transform: booleanAttribute });
  /** Nothing typed here would be saved any more. */
  readonly fechado = input(false, { transform: booleanAttribute });
  readonly cepValido = input(false, { transform: booleanAttribute });
  readonly cepAtendido = input(false, { transform: booleanAttribute });
  /** The last CEP that was refused. */
  readonly cepRecusado = input<string | null>(null);

  /** Eight digits to look up. */
  readonly changeCep = output<string>();

  /**
   * Known by its id. The list, read anew, brings the same one again, and so does a page that waits for another CEP: what
   * was typed since stays.
   */
  private readonly salvo = linkedSignal<EnderecoDado, EnderecoDado>({
    source: this.endereco,
    computation: (endereco, anterior) => (endereco?.id ? endereco : anterior?.value),
    equal: dequal,
  });
  private readonly doCep = computed(() => (this.endereco()?.id ? this.enderecoDoCep() : this.endereco()));
  /** What came with the CEP that stands in the form. */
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
        // Typed anew, a CEP is asked for again where the store didn't answer or doesn't deliver.
        filter((value) => value.length === CEP_COMPLETO && (value !== ultimo || !this.cepAtendido())),
        takeUntilDestroyed(),
      )
      .subscribe((value) => {
        if (value !== ultimo) this.esvaziar();
        ultimo = value;
        cep.markAsTouched();
        this.changeCep.emit(value);
      });

    // The address first: which fields are open follows from it too.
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
    this.form.patchValue(conhecidos(endereco));
    this.preenchido = pick(endereco, DO_CEP);
  }

  /** For another CEP. What was typed stays. */
  private esvaziar(): void {
    for (const campo of DO_CEP) {
      if (!this.isPreenchido(campo)) continue;
      this.form.controls[campo].setValue('');
      this.form.controls[campo].markAsUntouched(); // nobody has left it out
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
      // The main address stays the main one until another takes its place.
      const isPrincipal = campo === 'principal' && this.salvo()?.principal;
      if (this.fechado() || isDesativado || isPrincipal) control.disable();
      else control.enable();
    }
  }
}

/** What the address doesn't tell stays as it was typed. */
const conhecidos = (endereco: Partial<Endereco>) =>
  Object.fromEntries(
    Object.entries(
      pick(endereco, [
        'cep',
        'logradouro',
        'numero',
        'complemento',
        'bairro',
        'cidade',
        'sigla',
        'titulo',
        'referencia',
        'principal',
      ]),
    ).filter(([, value]) => value !== null && value !== undefined && value !== ''),
  );
