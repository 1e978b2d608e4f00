import { DOCUMENT, inject, Injectable, signal } from '@angular/core';
import { cloneDeep, mergeWith } from 'es-toolkit';
import { type Tema } from '@app/core/models/aplicativo';
import { DEFAULT_OFFER_TAGS, DEFAULT_THEME } from '@app/core/theme/default-theme';

/**
 * Fills in what a store's theme lacks with values from the default theme. Exception: if the store shows any button in
 * the bottom navigation, adds no default buttons. If the store shows none, adds all default buttons, because the
 * customer couldn't reach the cart otherwise.
 */
const completo = (tema: Tema): Tema =>
  mergeWith(cloneDeep(DEFAULT_THEME), tema, (padrao, valor, nome) => {
    if (nome === 'buttons') return Object.values(valor ?? {}).some(Boolean) ? valor : padrao;
    return valor === null ? padrao : undefined;
  });

/** Writes a store's theme into the CSS variables `--qor-…`. */
@Injectable({ providedIn: 'root' })
export class ThemeService {
  private readonly style = inject(DOCUMENT).documentElement.style;
  private readonly current = signal(DEFAULT_THEME);

  /** Reads a signal, so templates and computed values follow each change. */
  get theme(): Tema {
    return this.current();
  }

  setupTheme(tema?: Tema | null): void {
    this.current.set(completo(tema ?? {}));
    this.removePreviousVariables();
    this.setupVariables(this.theme, '--qor');
    this.setupTagOfertasVariables(DEFAULT_OFFER_TAGS);
  }

  /** Sets a CSS variable for each field of `record` with "tag_" in its name. */
  setupTagOfertasVariables(record: object, prefix = '--qor'): void {
    for (const [key, value] of Object.entries(record)) {
      if (key.includes('tag_')) this.setVariable(`${prefix}-${key.replaceAll('_', '-')}`, value);
    }
  }

  removePreviousVariables(): void {
    const names = Array.from(this.style).filter((name) => name.startsWith('--qor-'));
    for (const name of names) this.style.removeProperty(name);
  }

  setupVariables(record: object, prefix: string): void {
    let main = '';
    for (const [key, value] of Object.entries(record)) {
      const name = `${prefix}-${key}`;
      if (value !== null && typeof value === 'object') {
        this.setupVariables(value, name);
        continue;
      }
      // Each colour of the theme has the fields `main`, `darken` and `contrast`. Where one of the last two is empty, it is
      // calculated from `main`.
      if (key === 'main') main = value ?? '';
      this.setVariable(this.camelToDash(name), value === '' ? this.shadeOf(main, key) : value);
    }
  }

  camelToDash(text: string): string {
    return text.replace(/[A-Z]/g, (capital, at) => (at ? '-' : '') + capital.toLowerCase());
  }

  darkenColor(colour: string): string {
    return this.shadeColor(colour, -21.42, -19, -17.5, 1);
  }

  /** Returns black for very light colours, white for all others. */
  contrastColor(colour: string): string {
    const [red, green, blue] = this.channels(colour);
    const brightness = Math.round((299 * red + 587 * green + 114 * blue) / 1000);
    return brightness > 228 ? '#000000' : '#FFFFFF';
  }

  /** Changes the red, green and blue of a colour, each by a percentage. `alpha` goes from 0 to 1. */
  shadeColor(colour: string, redChange: number, greenChange: number, blueChange: number, alpha: number): string {
    const [red, green, blue] = this.channels(colour);
    const shade = (channel: number, change: number) => Math.min((channel * (100 + change)) / 100, 255);
    const shades = [shade(red, redChange), shade(green, greenChange), shade(blue, blueChange), 255 * alpha];
    return `#${shades.map((channel) => Math.trunc(channel).toString(16).padStart(2, '0')).join('')}`;
  }

  private shadeOf(main: string, key: string): string {
    if (!/^#[\da-f]{6}$/i.test(main)) return '';
    if (key === 'darken') return this.darkenColor(main);
    return key === 'contrast' ? this.contrastColor(main) : '';
  }

  private channels(colour: string): [red: number, green: number, blue: number] {
    const channel = (at: number) => parseInt(colour.slice(at, at + 2), 16);
    return [channel(1), channel(3), channel(5)];
  }

  private setVariable(name: string, value: unknown): void {
    if (value == null || value === '') this.style.removeProperty(name);
    else this.style.setProperty(name, String(value));
  }
}
