/**
 * Makes an icon font with only the glyphs that the app uses, and a CSS class `icon-…` for each glyph. After a change of
 * `glyphs`, run `npm run icons`.
 */
import { readFileSync, writeFileSync } from 'node:fs';
import subsetFont from 'subset-font';

/**
 * Any run of spaces and line breaks separates two names. A space right after the opening backtick
 * or before the closing one would add an empty name, for which `codeOf` throws.
 */
const glyphs = `account_circle add add_comment add_shopping_cart apps arrow_back attach_money bar_code business_center
  calendar_today card_membership cashback check check_circle chevron_left chevron_right close confirmation_number
  credit_card delete delete_forever delete_outline description devolucao directions_walk discount_price edit expand_more
  fastfood favorite_border filter_list format_list_bulleted home inbox info insert_drive_file insert_invitation launch
  list_alt local_activity local_dining local_offer local_shipping location_on lock mail menu message minimize
  monetization_on more_vert notifications open_in_new package people person phone phone_iphone pix play_circle_outline
  playlist_add qr_code_scanner receipt search share shopping_basket shopping_cart spa star star_border star_half
  store_mall supervisor_account troca visibility_off visibility_on whatsapp`.split(/\s+/);

/** Icons whose name in the source font differs from the name in the app. */
const others: Record<string, string> = {
  bar_code: 'barcode_reader',
  cashback: 'currency_exchange',
  devolucao: 'assignment_return',
  discount_price: 'discount',
  package: 'inventory_2',
  store_mall: 'store_mall_directory',
  troca: 'swap_horiz',
  visibility_on: 'visibility',
  whatsapp: 'chat',
};

const icons = 'node_modules/material-icons';
/**
 * Maps each name in the source font to its code point, kept as hexadecimal text because the CSS
 * needs it in that form.
 */
const codePoints = new Map(
  [...readFileSync(`${icons}/css/_codepoints.scss`, 'utf8').matchAll(/"([\w]+)": *"?\\?([0-9a-f]+)/g)].map(
    ([, name = '', code = '']) => [name, code],
  ),
);
/**
 * Looks up the source font's name, but the CSS class keeps the app's: `bar_code` is found as
 * `barcode_reader` and becomes `.icon-bar_code`. An unknown name throws while `text` is built,
 * before either file is written.
 */
const codeOf = (glyph: string) => {
  const code = codePoints.get(others[glyph] ?? glyph);
  if (!code) throw new Error(`The font has no glyph "${glyph}"`);
  return code;
};

/**
 * The subset is chosen by characters, so each code becomes one: `e145` would be read as 57669.
 */
const text = String.fromCodePoint(...glyphs.map((glyph) => parseInt(codeOf(glyph), 16)));
const font = await subsetFont(readFileSync(`${icons}/iconfont/material-icons.woff2`), text, { targetFormat: 'woff2' });
writeFileSync('src/assets/fonts/icons.woff2', font);

// The doubled backslash leaves one in the CSS, so a code `e145` gives `content: '\e145'`, the same
// character that the subset font keeps. The two selectors find `icon-` at the start of the class
// attribute or after a space.
writeFileSync(
  'src/assets/css/icons.css',
  `/* Made by tools/icons.ts */
@font-face {
  font-family: 'qor-icons';
  font-display: block;
  src: url('../fonts/icons.woff2') format('woff2');
}
[class^='icon-'],
[class*=' icon-'] {
  font-family: 'qor-icons';
  font-style: normal;
  font-weight: 400;
  line-height: 1;
  text-transform: none;
  white-space: nowrap;
  -webkit-font-smoothing: antialiased;
}
${glyphs.map((glyph) => `.icon-${glyph}::before { content: '\\${codeOf(glyph)}'; }`).join('\n')}
`,
);
console.log(`${glyphs.length} glyphs, ${Math.round(font.length / 1024)} kB`);
