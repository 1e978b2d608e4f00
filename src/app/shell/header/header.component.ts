/*
 * Shows the store's logo and turns the customer's use of the search into one output,
 * `searchClick`. Events from the search field are passed on as they are, while a plain click is
 * first wrapped in a `SearchEvent`, so the parent handles a single type. The layout comes from the
 * inputs and, failing that, from the app's theme.
 */
import { booleanAttribute, Component, computed, inject, input, output, signal } from '@angular/core';
import { type Tema } from '@app/core/models/aplicativo';
import { ThemeService } from '@app/core/theme/theme.service';
import { SearchEvent } from '@app/shell/search/search.event';
import { SearchModule } from '@app/shell/search/search.module';
import { ImageModule } from '@app/ui-kit/image/image.module';
import { SkeletonModule } from '@app/ui-kit/skeleton/skeleton.module';

type HeaderTheme = NonNullable<NonNullable<Tema['component']>['header']>;

/** The bar above the home pages, with the store's logo and a search field or button. */
@Component({
  selector: 'qor-header',
  imports: [ImageModule, SearchModule, SkeletonModule],
  templateUrl: './header.component.html',
  styleUrl: './header.component.scss',
})
export class HeaderComponent {
  private readonly themeService = inject(ThemeService);

  readonly logo = input<string | null>();
  readonly defaultImageUrl = input<string | null>();
  readonly fallbackImageUrl = input<string | null>();
  /**
   * With `booleanAttribute`, the bare attribute counts as true and the text "false" as false.
   */
  readonly hiddenLogoOnError = input(false, { transform: booleanAttribute });
  /** True if the bar covers the top of the page instead of standing above it. */
  readonly flutuante = input(true, { transform: booleanAttribute });
  readonly isLoading = input(false, { transform: booleanAttribute });
  readonly headerTheme = input<HeaderTheme | null>();

  readonly searchClick = output<SearchEvent>();

  /**
   * The page's own theme wins over the app's theme, and "type_1" is the last resort. Because of
   * `||`, an empty text also falls through to the next choice.
   */
  protected readonly type = computed(
    () => this.headerTheme()?.type || this.themeService.theme.component?.header?.type || 'type_1',
  );
  protected readonly notShowingImage = signal(false);
  protected readonly imageLoadComplete = signal(false);

  protected handleSearchEvent(event: SearchEvent): void {
    this.searchClick.emit(event);
  }

  protected handleSearchClick(event: Event): void {
    // Keeps the click from also reaching handlers on the elements around the bar.
    event.stopPropagation();
    this.searchClick.emit(new SearchEvent('click', '', event));
  }
}
