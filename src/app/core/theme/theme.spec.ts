/*
 * Checks `ThemeService` by what reaches the page: the `--qor-` variables in the style of the
 * document's root element. `setupTheme` writes a whole look, filling gaps from `DEFAULT_THEME` and
 * working out shades left empty, and `setupTagOfertasVariables` then lays a branch's tag colours
 * over it. The last tests call `setupVariables` and the colour functions directly. That style
 * outlives a test, so each test begins with `setup`.
 */
import { TestBed } from '@angular/core/testing';
import { type Tema } from '@app/core/models/aplicativo';
import { DEFAULT_THEME } from '@app/core/theme/default-theme';
import { ThemeService } from '@app/core/theme/theme.service';

describe('theme', () => {
  // An unset variable reads as an empty string, so `''` in the expectations below means that the
  // variable has no value.
  const variable = (name: string) => document.documentElement.style.getPropertyValue(`--qor-${name}`);
  const setup = () => {
    // This has to run before the service writes anything, or variables from an earlier test would
    // satisfy the expectations of the next one.
    document.documentElement.removeAttribute('style');
    return TestBed.inject(ThemeService);
  };

  it('writes the built-in look, with the shades that it leaves open', () => {
    setup().setupTheme();
    // The names show how keys are turned into variables: `bottomNavigation` becomes
    // `bottom-navigation`, but `shopping_cart` keeps its underscore. Booleans are written as the
    // texts 'true' and 'false'.
    const expected = {
      'color-primary-main': '#0E3E86',
      'color-primary-darken': '#0b326eff',
      'color-primary-contrast': '#FFFFFF',
      'color-complementary-second-darken': '#a3aebaff',
      'color-complementary-second-contrast': '#545454',
      'color-fourth-default-contrast': '#000000',
      'color-fourth-default-darken': '',
      'color-white-contrast': '#000000',
      'component-button-color-main': '',
      'component-button-color-contrast': '',
      'component-badge-color-contrast': '',
      'component-message-color-info': '#D2DAE2',
      'component-message-color-icon-info': '#266CC4',
      'component-header-type': 'type_1',
      'component-bottom-navigation-buttons-shopping_cart': 'true',
      'component-bottom-navigation-buttons-departments': 'false',
      'tag-leve-e-pague-cor-background': '#FF8B00',
    };
    expect(Object.fromEntries(Object.keys(expected).map((name) => [name, variable(name)]))).toEqual(expected);
  });

  it('replaces one look whole by the next', () => {
    const service = setup();
    const tema = { component: { button: { color: { main: '#123456', darken: '' } } } };
    service.setupTheme(tema);
    service.setupTagOfertasVariables({ tag_nova: '#111111' });
    // The empty `darken` was worked out from `main`. Checking it here proves that the variable was
    // set, so that its absence after the next look means it was removed.
    expect(variable('component-button-color-darken')).toBe('#0e2a46ff');

    service.setupTheme(null);
    expect([variable('component-button-color-darken'), variable('tag-nova')]).toEqual(['', '']);
    expect(variable('color-primary-main')).toBe('#0E3E86');
  });

  it('takes what a look leaves out from the built-in one, but not further buttons', () => {
    const service = setup();
    // Buttons that are null, empty, an array or all switched off count as left out, so the
    // built-in buttons stay.
    const botoes = [null, {}, [], { menu: false }].map((buttons) => ({ component: { bottomNavigation: { buttons } } }));
    for (const nada of [{}, { color: null }, ...botoes]) {
      service.setupTheme(nada as Tema);
      expect(service.theme).toEqual(DEFAULT_THEME);
    }
    service.setupTheme({
      color: { primary: { main: '#123456' } },
      component: { bottomNavigation: { buttons: { menu: true } } },
    });
    // The darker shade comes from the look's own `main`, not from the built-in `darken`, while the
    // secondary colour is the built-in one.
    expect([variable('color-primary-darken'), variable('color-secondary-main')]).toEqual(['#0e2a46ff', '#266CC4']);
    expect(service.theme.component?.bottomNavigation).toEqual({ type: 'type_1', buttons: { menu: true } });
  });

  it.each([
    ['stands after them', { darken: '', contrast: '', main: '#123456' }],
    ['is empty', { main: '', darken: '', contrast: '' }],
    ['is absent', { main: null, darken: '', contrast: '' }],
    ['is no six-digit colour', { main: 'red', darken: '', contrast: '' }],
  ])('leaves the shades open where the main colour %s', (_, colours) => {
    // A shade is worked out only from a six-digit `main` that was read before it, so the order of
    // the keys matters.
    setup().setupVariables({ primary: colours }, '--qor-color');
    expect([variable('color-primary-darken'), variable('color-primary-contrast')]).toEqual(['', '']);
  });

  it("takes the branch's tag colours and nothing else of the branch", () => {
    const service = setup();
    service.setupTheme();
    service.setupTagOfertasVariables({
      id: 3,
      nome: 'Centro',
      tag_ofertas_cor_background: '#010203',
      tag_combos_cor_fonte: null,
    });
    // Tag names swap their underscores for hyphens. A tag that the branch doesn't mention, such as
    // `tag-base-cor-fonte`, keeps its built-in colour.
    expect(variable('tag-ofertas-cor-background')).toBe('#010203');
    expect(variable('tag-combos-cor-fonte')).toBe('');
    expect(variable('tag-base-cor-fonte')).toBe('#ff7a11');
    expect(variable('nome')).toBe('');
  });

  it('shades and contrasts', () => {
    const service = setup();
    expect(service.darkenColor('#FFFFFF')).toBe('#c8ced2ff');
    // Raises each channel by 50 percent: 80 (128) becomes c0 (192), FF stays at the limit of 255,
    // and 00 stays 0. The opacity 0.5 gives 127.5, which is cut to 7f.
    expect(service.shadeColor('#80FF00', 50, 50, 50, 0.5)).toBe('#c0ff007f');
    // The brightness of these colours is 214, 228 and 229. Text on a colour is black only if the colour's brightness is
    // above 228.
    expect(['#D0D7E2', '#E4E4E4', '#E5E5E5'].map((colour) => service.contrastColor(colour))).toEqual([
      '#FFFFFF',
      '#FFFFFF',
      '#000000',
    ]);
  });
});
