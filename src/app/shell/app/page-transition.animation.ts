/*
 * Builds one transition from an animation for the entering page and, if there is one, another for
 * the leaving page. Only one of them moves: the entering page on the way forward, the leaving page
 * on the way back. The attribute is read from the element that Ionic passes in, while the movement
 * applies to the page found by `pageOf`.
 */
import { type Animation, type AnimationBuilder, createAnimation } from '@ionic/angular';
import { RouterTransition } from '@app/core/models/tabelas/router-transition';

const TYPE = 'router-transition-type';
const DURATION = 250;

interface TransitionOptions {
  direction?: string;
  enteringEl: HTMLElement;
  leavingEl?: HTMLElement;
}

/**
 * Animates the page that opens or closes; the page beneath stands still. The attribute `router-transition-type` of the
 * page's element chooses the animation.
 */
export const pageTransitionAnimation: AnimationBuilder = (_base, options: TransitionOptions) => {
  const { direction, enteringEl, leavingEl } = options;
  // Needed on the way back too, though nothing moves then: it takes away the class that keeps the
  // page invisible.
  const entering = createAnimation()
    .addElement(pageOf(enteringEl))
    .duration(DURATION)
    .fill('both')
    .beforeRemoveClass('ion-page-invisible');
  const transition = createAnimation().addAnimation(entering);
  const leaving = leavingEl && createAnimation().addElement(pageOf(leavingEl)).duration(DURATION);
  if (leaving) transition.addAnimation(leaving);

  // A page that was opened by the bottom navigation fades in, and later fades out.
  const byNavigation = new URLSearchParams(location.search).get('bottomNavigation');
  // The attribute stays on the element, so the same page finds it again when it leaves.
  if (byNavigation && enteringEl.getAttribute(TYPE) !== RouterTransition.BackInUp) {
    enteringEl.setAttribute(TYPE, RouterTransition.EaseOut);
  }

  if (direction !== 'back') move(entering, enteringEl, true);
  else if (leaving) move(leaving, leavingEl, false);
  return transition;
};

const move = (animation: Animation, element: HTMLElement, isEntering: boolean): void => {
  // Swaps the ends for a leaving page: `translateX(100%)` to `translateX(0)` on entering becomes
  // `translateX(0)` to `translateX(100%)`.
  const between = (property: string, away: number | string, there: number | string) =>
    animation.fromTo(property, isEntering ? away : there, isEntering ? there : away);

  const type = element.getAttribute(TYPE);
  if (type === RouterTransition.BackInUp) between('transform', 'translateY(100%)', 'translateY(0)');
  else if (type === RouterTransition.EaseOut) between('opacity', isEntering ? 0.2 : 0, 1).easing('ease-out');
  else between('transform', 'translateX(100%)', 'translateX(0)');
};

/**
 * Looks only at direct children, so that a page nested deeper isn't animated by mistake.
 */
const pageOf = (element: HTMLElement): HTMLElement =>
  element.classList.contains('ion-page')
    ? element
    : (element.querySelector<HTMLElement>(':scope > .ion-page, :scope > ion-nav, :scope > ion-tabs') ?? element);
