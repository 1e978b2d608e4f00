import { booleanAttribute, computed, Directive, effect, input, output, untracked } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { type AbstractControl, FormControl, FormGroup, type ValidatorFn, Validators } from '@angular/forms';
import { isEqual, pick } from 'es-toolkit';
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

/** Locked while a saved address is changed. */
const DESATIVADOS_EDICAO: Campo[] = ['cep', 'logradouro', 'bairro', 'cidade', 'sigla'];
/** Taken from the CEP. */
const DESATIVADOS_CEP_VALIDO: Campo[] = ['logradouro', 'bairro', 'cidade', 'sigla'];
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

  /** The customer's list, read anew, brings the same address again: what was typed since stays. */
  private readonly enderecoDado = computed(() => this.endereco(), { equal: isEqual });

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
        ultimo = value;
        cep.markAsTouched();
        this.changeCep.emit(value);
      });

    // The address first: which fields are open follows from it too.
    effect(() => {
      const endereco = this.enderecoDado();
      if (endereco) untracked(() => this.form.patchValue(conhecidos(endereco)));
    });
    effect(() => {
      this.isNew();
      this.fechado();
      this.cepValido();
      this.cepAtendido();
      this.enderecoDoCep();
      untracked(() => this.atualizarCamposDesativados());
    });
    effect(() => {
      this.cepRecusado();
      untracked(() => cep.updateValueAndValidity());
    });
  }

  private atualizarCamposDesativados(): void {
    const cepSemLogradouro = !(this.enderecoDoCep() ?? this.endereco())?.logradouro;
    for (const [campo, control] of Object.entries(this.form.controls) as [Campo, AbstractControl][]) {
      const isDoCep = this.cepValido() && DESATIVADOS_CEP_VALIDO.includes(campo);
      const isAberto = cepSemLogradouro && ATIVADOS_CEP_SEM_LOGRADOURO.includes(campo);
      const isDesativado = this.isNew() ? isDoCep && !isAberto : DESATIVADOS_EDICAO.includes(campo);
      // The main address stays the main one until another takes its place.
      const isPrincipal = campo === 'principal' && this.endereco()?.principal;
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
    ).filter(([, value]) => value !== null && value !== undefined),
  );
