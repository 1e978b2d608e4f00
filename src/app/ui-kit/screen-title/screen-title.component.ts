import { NgTemplateOutlet } from '@angular/common';
import {
  booleanAttribute,
  Component,
  computed,
  inject,
  input,
  output,
  type TemplateRef,
  viewChild,
} from '@angular/core';
import { Router } from '@angular/router';
import { LayoutUtilsService } from '@app/core/device/layout-utils.service';
import { GoBackDirective } from '@app/core/shared/go-back.directive';
import { ThemeService } from '@app/core/theme/theme.service';
import { ButtonsModule } from '@app/ui-kit/buttons/buttons.module';
import { SkeletonModule } from '@app/ui-kit/skeleton/skeleton.module';

/**
 * The title bar of a page. On a phone the bar is fixed, and an empty element of equal height keeps the page's content
 * below it.
 */
@Component({
  selector: 'qor-screen-title',
  imports: [ButtonsModule, GoBackDirective, NgTemplateOutlet, SkeletonModule],
  templateUrl: './screen-title.component.html',
  styleUrl: './screen-title.component.scss',
  host: {
    '[class.hidden]': '!shouldVisible()',
    '[attr.title]': 'null', // otherwise the browser shows `title` as a tooltip
  },
})
export class ScreenTitleComponent {
  readonly title = input<string | null>('');
  readonly subtitle = input<string | null>('');
  readonly isLoading = input(false, { transform: booleanAttribute });
  /** Shows the bar on wide screens, not only on phones. */
  readonly isShowDesktop = input(false, { transform: booleanAttribute });
  /** For wide screens: the bar scrolls with the page instead of being fixed. */
  readonly isDesktop = input(false, { transform: booleanAttribute });
  readonly leftIcon = input('');
  readonly leftClose = input('');
  readonly leftIconColor = input('primary');
  readonly rightIcon = input('');
  readonly rightText = input(false, { transform: booleanAttribute });
  readonly rightIconColor = input('primary');
  /** Leaves out the buttons set by `leftIcon`, `leftClose` and `rightIcon`: the page projects its own buttons. */
  readonly customActions = input(false, { transform: booleanAttribute });
  readonly showSearchButton = input(false, { transform: booleanAttribute });

  readonly goBackClicked = output();
  readonly closeClicked = output();
  readonly rightIconClick = output();

  /** The buttons at both ends of the bar. `qor-wide-title` shows the same buttons on wide screens. */
  readonly start = viewChild.required<TemplateRef<void>>('start');
  readonly end = viewChild.required<TemplateRef<void>>('end');

  private readonly router = inject(Router);
  private readonly themeService = inject(ThemeService);
  private readonly isMobile = inject(LayoutUtilsService).isMobile();

  readonly shouldVisible = computed(() => this.isMobile || this.isShowDesktop());
  protected readonly leftColor = computed(() => this.getColor(this.leftIconColor()));
  protected readonly rightColor = computed(() => this.getColor(this.rightIconColor()));

  protected readonly rightLabel = computed(() =>
    this.rightText() ? 'Limpar' : this.rightIcon().includes('delete') ? 'Excluir' : 'Mais opções',
  );

  protected handleSearchClick(): void {
    void this.router.navigateByUrl('/busca');
  }

  private getColor(colour: string): string {
    if (colour.startsWith('#')) return colour;
    const name = this.themeService.camelToDash(colour.charAt(0).toLowerCase() + colour.slice(1));
    return `var(--qor-color-${name}-main)`;
  }
}
