/*
 * Registers the reducer under the same key that `parametrosSelectors` is built with.
 */
import { NgModule } from '@angular/core';
import { StoreModule } from '@ngrx/store';
import { parametrosFeatureKey, parametrosReducer } from '@app/state/catalogue-customer/parametros/parametros.reducer';

@NgModule({ imports: [StoreModule.forFeature(parametrosFeatureKey, parametrosReducer)] })
export class ParametrosStateModule {}
