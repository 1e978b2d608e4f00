import { inject, Injectable } from '@angular/core';
import { Router } from '@angular/router';
import { type Observable } from 'rxjs';

/** Asks for the customer's CEP before a sign-up. The screen is still to be built: until then the sign-up opens at once. */
@Injectable({ providedIn: 'root' })
export class ValidarCepContainerService {
  private readonly router = inject(Router);

  /** Answers whether the store delivers to the CEP; nothing while no screen could be opened. */
  validarCep(redirectTo = 'cadastrar', _disabled = false): Observable<boolean> | undefined {
    void this.router.navigateByUrl(redirectTo);
    return undefined;
  }
}
