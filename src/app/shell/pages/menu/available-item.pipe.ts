import { inject, Pipe, type PipeTransform } from '@angular/core';
import { LayoutUtilsService } from '@app/core/device/layout-utils.service';
import { type Tema } from '@app/core/models/aplicativo';
import { type NavigationItem } from '@app/core/models/tabelas/menu-itens';

/** The keys of entries that the menu leaves out, because the bottom navigation or the header shows them. */
const ELSEWHERE = ['home', 'shop', 'shopping_cart', 'menu', 'search'];
/** The keys of entries that the menu always shows in a browser, even if `ELSEWHERE` contains them. */
const ON_SITES = ['promotions', 'search'];

/** Removes entries that are shown elsewhere, and entries that this customer can't use. */
@Pipe({ name: 'availableItem' })
export class AvailableItemPipe implements PipeTransform {
  private readonly layoutUtilsService = inject(LayoutUtilsService);

  transform(items: NavigationItem[], theme: Tema, logged: boolean, showCashback = false): NavigationItem[] {
    const buttons = theme.component?.bottomNavigation?.buttons;
    const isSite = this.layoutUtilsService.isSite();
    return items.filter(
      ({ key, availableWhenLoggedOut, isIframe }) =>
        (isSite && ON_SITES.includes(key)) ||
        (!ELSEWHERE.includes(key) &&
          !buttons?.[key] &&
          (logged || availableWhenLoggedOut || isIframe) &&
          (key !== 'cashback' || showCashback)),
    );
  }
}
