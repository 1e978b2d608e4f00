/*
 * Registers the analytics effects with NgRx once this module is loaded.
 */
import { NgModule } from '@angular/core';
import { EffectsModule } from '@ngrx/effects';
import { AnalyticsEffects } from '@app/core/analytics/analytics.effects';

@NgModule({ imports: [EffectsModule.forFeature(AnalyticsEffects)] })
export class AnalyticsModule {}
