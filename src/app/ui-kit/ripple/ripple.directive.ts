import { Directive, ElementRef, inject, input } from '@angular/core';

type Press = MouseEvent & Partial<TouchEvent> & { rippleStop?: boolean };

/** Press feedback: a circle in a theme colour grows from the point of the press. */
@Directive({ selector: '[qorRipple]', host: { '[style.position]': '"relative"' } })
export class RippleDirective {
  /** The name of a theme variable without `--qor-`: "color-primary-main" for `--qor-color-primary-main`. */
  readonly rippleColor = input<string>();
  /** How long the circle grows, in ms. */
  readonly rippleTime = input(300);
  readonly rippleOpacity = input(0.15);
  readonly rippleBorderRadius = input<string>();
  readonly rippleDisabled = input(false);

  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  /** Created only at the first press, because a page has hundreds of these directives. */
  private container?: HTMLElement;

  constructor() {
    // Don't use a host listener here, because it would start a change detection at each press.
    this.host.addEventListener('mousedown', (event) => this.press(event));
  }

  private press(event: Press): void {
    if (this.rippleDisabled() || event.rippleStop) return;
    event.rippleStop = true; // tells the ripple directives of surrounding elements to ignore this press

    const { clientX, clientY } = event.touches?.[0] ?? event;
    const { left, top, width, height } = this.host.getBoundingClientRect();
    const diameter = 3 * Math.max(width, height);

    const circle = document.createElement('span');
    circle.className = 'qor-ripple';
    Object.assign(circle.style, {
      position: 'absolute',
      borderRadius: '100%',
      outline: 'none',
      transform: 'scale(0)',
    });
    const container = (this.container ??= this.createContainer());
    container.style.borderRadius = this.rippleBorderRadius() || '5px';
    container.replaceChildren(circle);

    // Wait until the browser has drawn the circle at scale 0: without this first frame, the growth isn't animated.
    setTimeout(() =>
      Object.assign(circle.style, {
        left: `${clientX - left - diameter / 2}px`,
        top: `${clientY - top - diameter / 2}px`,
        width: `${diameter}px`,
        height: `${diameter}px`,
        background: `var(--qor-${this.rippleColor() || 'color-first-default-main'})`,
        opacity: String(this.rippleOpacity()),
        transition: `transform ${this.rippleTime() / 1000}s ease-in`,
        transform: 'scale(1)',
      }),
    );
  }

  private createContainer(): HTMLElement {
    const container = document.createElement('span');
    container.className = 'qor-ripple-container';
    Object.assign(container.style, {
      position: 'absolute',
      top: '0',
      left: '0',
      width: '100%',
      height: '100%',
      overflow: 'hidden',
      pointerEvents: 'none',
      outline: 'none',
      zIndex: '9999999999',
    });
    this.host.prepend(container);
    const release = () => setTimeout(() => container.replaceChildren(), this.rippleTime());
    this.host.addEventListener('mouseup', release);
    this.host.addEventListener('mouseleave', release);
    return container;
  }
}
