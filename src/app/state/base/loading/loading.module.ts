/*
 * Registers the overlay's reducer under the feature key that its selectors read too.
 */
import { NgModule } from '@angular/core';
import { StoreModule } from '@ngrx/store';
import { loadingFeatureKey, loadingReducer } from '@app/state/base/loading/loading.reducer';

@NgModule({ imports: [StoreModule.forFeature(loadingFeatureKey, loadingReducer)] })
export class LoadingStateModule {}
