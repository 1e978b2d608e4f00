import { Component, computed, input, linkedSignal } from '@angular/core';
import { type Tema } from '@app/core/models/aplicativo';
import { MenuItens } from '@app/core/models/tabelas/menu-itens';
import { NavigationBarModule } from '@app/shell/navigation-bar/navigation-bar.module';

type BottomNavigationTheme = NonNullable<NonNullable<Tema['component']>['bottomNavigation']>;

/** The tabs at the bottom of a phone's screen, in the order that the store's theme gives. */
@Component({
  selector: 'qor-bottom-navigation',
  imports: [NavigationBarModule],
  template: `
    @if (tabItens().length) {
      <qor-navigation-bar [itensInCart]="itensInCart()" [tabItens]="tabItens()" [type]="type()" />
    }
  `,
})
export class BottomNavigationComponent {
  readonly bottomNavigationTheme = input<BottomNavigationTheme | null>();
  readonly itensInCart = input(0);

  /** Keeps the present theme if the new theme is null or undefined. */
  private readonly theme = linkedSignal<BottomNavigationTheme | null | undefined, BottomNavigationTheme>({
    source: this.bottomNavigationTheme,
    computation: (theme, previous) => theme ?? previous?.value ?? {},
  });
  protected readonly type = computed(() => this.theme().type || 'type_1');
  protected readonly tabItens = computed(() =>
    Object.entries(this.theme().buttons ?? {})
      .filter(([, isShown]) => isShown)
      .map(([key]) => MenuItens.find((item) => item.key === key))
      .filter((item) => item !== undefined),
  );
}
