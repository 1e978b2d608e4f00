/*
 * Registers the buckets reducer under its feature key, which the selectors need to find their
 * state.
 */
import { NgModule } from '@angular/core';
import { StoreModule } from '@ngrx/store';
import { bucketsFeatureKey, bucketsReducer } from '@app/state/catalogue-customer/buckets/buckets.reducer';

@NgModule({ imports: [StoreModule.forFeature(bucketsFeatureKey, bucketsReducer)] })
export class BucketsStateModule {}
