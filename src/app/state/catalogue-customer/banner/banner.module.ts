/*
 * Registers the banner reducer and effects as one feature; the effects also need the selected
 * `filial` and the bucket before they request banners.
 */
import { NgModule } from '@angular/core';
import { EffectsModule } from '@ngrx/effects';
import { StoreModule } from '@ngrx/store';
import { BannerEffects } from '@app/state/catalogue-customer/banner/banner.effects';
import { bannerFeatureKey, bannerReducer } from '@app/state/catalogue-customer/banner/banner.reducer';

@NgModule({
  imports: [StoreModule.forFeature(bannerFeatureKey, bannerReducer), EffectsModule.forFeature(BannerEffects)],
})
export class BannerStateModule {}
