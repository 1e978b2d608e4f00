import { inject } from '@angular/core';
import { type GuardResult, Router } from '@angular/router';
import { catchError, type MonoTypeOperatorFunction, of } from 'rxjs';
import { GoBackService } from '@app/core/device/go-back.service';
import { RecusaService } from '@app/core/http/recusa.service';
import { type ApiError } from '@app/core/models/api';

/** For a guard whose question the store refuses: who comes from a page reads why and stays there. */
export const recusada = (): MonoTypeOperatorFunction<GuardResult> => {
  const router = inject(Router);
  const goBackService = inject(GoBackService);
  const recusaService = inject(RecusaService);
  return catchError((recusa: ApiError) => {
    recusaService.mostrar(recusa);
    return router.navigated ? goBackService.stay() : of(router.parseUrl('/'));
  });
};
