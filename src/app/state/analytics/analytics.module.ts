/*
 * Registers `AnalyticsEffects` with NgRx, which subscribes to them once this module is loaded.
 */
import { NgModule } from '@angular/core';
import { EffectsModule } from '@ngrx/effects';
import { AnalyticsEffects } from '@app/state/analytics/analytics.effects';

@NgModule({ imports: [EffectsModule.forFeature(AnalyticsEffects)] })
export class AnalyticsModule {}
