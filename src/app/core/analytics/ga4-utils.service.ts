/*
 * Gives each analytics event its name and the shape of its parameters, then hands it to
 * `AnalyticsReporterService`. Values and items must arrive already converted and rounded, since
 * nothing is calculated or checked here.
 */
import { inject, Injectable } from '@angular/core';
import { AnalyticsReporterService } from '@app/core/analytics/analytics-reporter.service';
import { type ItemGa4 } from '@app/core/analytics/item-ga4';

/**
 * Sent with each event that has a `value`, so those amounts have to be in this currency.
 */
const currency = 'BRL';

@Injectable({ providedIn: 'root' })
export class Ga4UtilsService {
  private readonly reporter = inject(AnalyticsReporterService);

  viewProductPage(value: number, items: ItemGa4[]): void {
    this.reporter.event('view_item', { currency, value, items });
  }

  /**
   * The parameter's name becomes the key in the event, here and in the methods below: renaming it
   * would change what is sent.
   */
  searchProduct(search_term: string): void {
    this.reporter.event('search', { search_term });
  }

  addToWishList(value: number, items: ItemGa4[]): void {
    this.reporter.event('add_to_wishlist', { currency, value, items });
  }

  addToCart(value: number, items: ItemGa4[]): void {
    this.reporter.event('add_to_cart', { currency, value, items });
  }

  removeFromCart(value: number, items: ItemGa4[]): void {
    this.reporter.event('remove_from_cart', { currency, value, items });
  }

  viewCart(value: number, items: ItemGa4[]): void {
    this.reporter.event('view_cart', { currency, value, items });
  }

  beginCheckout(value: number, items: ItemGa4[]): void {
    this.reporter.event('begin_checkout', { currency, value, items });
  }

  addShippingInfo(value: number, shipping_tier: string, items: ItemGa4[]): void {
    this.reporter.event('add_shipping_info', { currency, value, shipping_tier, items });
  }

  addPaymentInfo(value: number, payment_type: string, items: ItemGa4[]): void {
    this.reporter.event('add_payment_info', { currency, value, payment_type, items });
  }

  /**
   * `value` covers the products only, since the freight travels separately in `shipping`.
   */
  purchase(value: number, shipping: number, transaction_id: string, items: ItemGa4[]): void {
    this.reporter.event('purchase', { currency, value, shipping, transaction_id, items });
  }

  loginSignup(eventName: 'login' | 'sign_up'): void {
    this.reporter.event(eventName, { method: 'App' });
  }
}
