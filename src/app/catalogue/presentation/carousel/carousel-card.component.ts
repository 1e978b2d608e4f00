import { Component, input, output } from '@angular/core';
import { CarouselBaseDirective } from '@app/catalogue/presentation/carousel/carousel-base.directive';

/** A strip of cards that scrolls sideways. Each projected card must have the attribute `card`. */
@Component({
  selector: 'qor-carousel-card',
  template: `
    <div
      #contentHeader
      [class]="'strip ' + size()"
      (mousedown)="onMouseDown($event)"
      (mousemove)="scrollableService.onMouseMove($event)"
      (mouseup)="scrollableService.disableIsDown()"
      (mouseleave)="scrollableService.disableIsDown()"
    >
      <ng-content select="[card]" />
      @if (showMoreBtnLabel()) {
        <button type="button" class="more" (click)="showMoreClick.emit($event)">
          <i class="icon-chevron_right" aria-hidden="true"></i>
          {{ showMoreBtnLabel() }}
        </button>
      }
    </div>
  `,
  styleUrl: './carousel-card.component.scss',
})
export class CarouselCardComponent extends CarouselBaseDirective {
  readonly size = input<'xs' | 'sm' | 'md' | 'lg'>('md');
  /** The text of an additional tile at the end of the strip. Without a text there is no such tile. */
  readonly showMoreBtnLabel = input<string | null>();

  readonly showMoreClick = output<Event>();
}
