import { inject, Pipe, type PipeTransform } from '@angular/core';
import { LayoutUtilsService } from '@app/core/device/layout-utils.service';

/** Returns the first text on a phone, the second elsewhere. */
@Pipe({ name: 'desktopText' })
export class DesktopTextPipe implements PipeTransform {
  private readonly layoutUtils = inject(LayoutUtilsService);

  transform(mobileText: string, desktopText: string): string {
    return this.layoutUtils.isMobile() ? mobileText : desktopText;
  }
}
