/*
 * Defines the action that hands the loaded buckets to the reducer.
 */
import { createAction, props } from '@ngrx/store';
import { type Bucket } from '@app/core/models/bucket';

export const BucketsActions = {
  loadBucketsSuccess: createAction('[Filial/API] Load Buckets Success', props<{ buckets: Bucket[] }>()),
};
