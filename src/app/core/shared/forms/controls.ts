import { FormControl, type ValidatorFn } from '@angular/forms';

/** Creates the form control of a text field. */
export const texto = (...validators: ValidatorFn[]) => new FormControl('', { nonNullable: true, validators });

/** Creates the form control of a checkbox. */
export const caixa = (...validators: ValidatorFn[]) => new FormControl(false, { nonNullable: true, validators });
