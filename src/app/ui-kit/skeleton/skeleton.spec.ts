/*
 * Renders both kinds of skeleton in one page: placeholders that the directive puts in an element's
 * place, and a layout that is repeated with alternating content. The signal `loading` drives the
 * first kind, and the second doesn't depend on it.
 */
import { Component, signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { SkeletonModule } from '@app/ui-kit/skeleton/skeleton.module';

@Component({
  imports: [SkeletonModule],
  template: `
    <p *qorSkeleton="loading(); repeat: 3; width: '35px'; className: ['mt-2']">Pronto</p>
    <qor-base-component-skeleton [quantity]="3" listDirection="vertical">
      <ng-template #skeletonContent let-alternate>{{ alternate ? 'b' : 'a' }}</ng-template>
    </qor-base-component-skeleton>
  `,
})
class PageComponent {
  readonly loading = signal(true);
}

describe('skeletons', () => {
  it('are shown instead of the element until it is loaded', () => {
    const fixture = TestBed.createComponent(PageComponent);
    fixture.detectChanges();
    const page: HTMLElement = fixture.nativeElement;
    // Searches anew at each call, because the directive removes the placeholders once loading
    // ends.
    const placeholders = () => [...page.querySelectorAll<HTMLElement>('qor-base-skeleton')];

    expect(placeholders().map(({ className }) => className)).toEqual(['mt-2', 'mt-2', 'mt-2']);
    expect(placeholders()[0]?.style.getPropertyValue('--skeleton-width')).toBe('35px');
    // The page sets no height, so the placeholder falls back to its own 20px.
    expect(placeholders()[0]?.style.getPropertyValue('--skeleton-height')).toBe('20px');
    expect(page.querySelector('p')).toBeNull();

    // The directive reacts only when the next change detection passes the new value to it.
    fixture.componentInstance.loading.set(false);
    fixture.detectChanges();
    expect([placeholders().length, page.querySelectorAll('p').length]).toEqual([0, 1]);
  });

  it('repeat a layout that can alternate', () => {
    const fixture = TestBed.createComponent(PageComponent);
    fixture.detectChanges();
    const repeated: HTMLElement = fixture.nativeElement.querySelector('qor-base-component-skeleton');
    // The copies get false, true and false, as only index 1 is odd.
    expect([...repeated.children].map(({ textContent }) => textContent?.trim())).toEqual(['a', 'b', 'a']);
    expect(repeated.classList).toContain('flex-wrap');
  });
});
