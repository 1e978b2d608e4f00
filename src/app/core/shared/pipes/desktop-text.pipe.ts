import { inject, Pipe, type PipeTransform } from '@angular/core';
import { LayoutUtilsService } from '@app/core/device/layout-utils.service';

/** Returns the first text in the phone app and in a phone's browser, else the second text. */
@Pipe({ name: 'desktopText' })
export class DesktopTextPipe implements PipeTransform {
  private readonly layoutUtils = inject(LayoutUtilsService);

  transform(mobileText: string, desktopText: string): string {
    return this.layoutUtils.isMobile() ? mobileText : desktopText;
  }
}
