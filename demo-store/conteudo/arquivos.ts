// Draws the pictures of the demo store.
import { icons } from '@iconify-json/fluent-emoji';

/**
 * Looks for the name itself, then for the parent of an alias with that name. It follows one alias
 * step only, and returns undefined if both fail.
 */
const desenho = (nome: string): string | undefined =>
  icons.icons[nome]?.body ?? icons.icons[icons.aliases?.[nome]?.parent ?? '']?.body;

const svg = (largura: number, altura: number, conteudo: string) =>
  `<svg xmlns="http://www.w3.org/2000/svg" width="${largura}" height="${altura}" viewBox="0 0 ${largura} ${altura}">${conteudo}</svg>`;

/**
 * Counts across all pictures since the module was loaded, so drawing the same picture twice gives
 * different ids.
 */
let desenhos = 0;
/** Draws an emoji with unique ids: two emoji with equal gradient ids in one picture would share their colours. */
const emoji = (nome: string, x: number, y: number, tamanho: number) => {
  // The emoji with count 7 gets the prefix "d7", which turns the id "a" into "d7a". The count
  // wraps at 100,000, far more emoji than one picture holds.
  const marca = `d${desenhos++ % 100_000}`;
  // The ids and both ways of referring to them, url(#…) and href, must get the same prefix: an id
  // renamed without its references would lose its gradient. An unknown name gives an empty
  // drawing, not an error.
  const corpo = (desenho(nome) ?? '')
    .replaceAll(/id="([^"]+)"/g, `id="${marca}$1"`)
    .replaceAll(/url\(#([^)]+)\)/g, `url(#${marca}$1)`)
    .replaceAll(/href="#([^"]+)"/g, `href="#${marca}$1"`);
  return `<svg x="${x}" y="${y}" width="${tamanho}" height="${tamanho}" viewBox="0 0 32 32">${corpo}</svg>`;
};

const fonte = 'font-family="system-ui, sans-serif" fill="#fff"';

/**
 * The two colours are the start and end of a diagonal gradient. "texto" appears only in the shapes
 * "largo" and "alto", and each name in "figuras" must exist in the icon set, or its place stays
 * empty.
 */
interface Cartaz {
  cores: [string, string];
  titulo: string;
  texto: string;
  figuras: string[];
}

const cartazes: Record<string, Cartaz> = {
  festival: {
    cores: ['#f08c00', '#e4572e'],
    titulo: 'Festival do Sabor',
    texto: 'Peixes e legumes com 10% OFF',
    figuras: ['fish', 'tomato', 'lime'],
  },
  hortifruti: {
    cores: ['#2e9e5b', '#0b6b3a'],
    titulo: 'Direto da horta',
    texto: 'Frutas e verduras do dia',
    figuras: ['broccoli', 'red-apple', 'carrot'],
  },
  cafe: {
    cores: ['#8d5a34', '#5b3417'],
    titulo: 'Café da manhã',
    texto: 'Pão quentinho a toda hora',
    figuras: ['croissant', 'hot-beverage', 'butter'],
  },
  limpeza: {
    cores: ['#2f86c9', '#1c4f8f'],
    titulo: 'Semana da Limpeza',
    texto: 'Tudo para a casa com 25% OFF',
    figuras: ['bubbles', 'sponge', 'broom'],
  },
  churrasco: {
    cores: ['#a3352b', '#5f1713'],
    titulo: 'Hora do churrasco',
    texto: 'Carnes selecionadas',
    figuras: ['cut-of-meat', 'meat-on-bone', 'beer-mug'],
  },
  receitas: {
    cores: ['#7a4fa3', '#452a6b'],
    titulo: 'Receitas da semana',
    texto: 'Do básico ao banquete',
    figuras: ['cook', 'pot-of-food', 'spaghetti'],
  },
  veganos: {
    cores: ['#6a9f2d', '#3c6415'],
    titulo: 'Coleção vegana',
    texto: 'Sabor que vem da terra',
    figuras: ['avocado', 'leafy-green', 'eggplant'],
  },
  clube: {
    cores: ['#c2255c', '#7a1238'],
    titulo: 'Clube Demo',
    texto: 'Vantagens para quem é da casa',
    figuras: ['wrapped-gift', 'star', 'party-popper'],
  },
};

/** The size of each poster shape: "festival-largo.svg" is the poster "festival" in the shape "largo". */
const formas: Record<string, [largura: number, altura: number]> = {
  largo: [1200, 400],
  quadrado: [400, 400],
  alto: [400, 540],
  faixa: [600, 240],
};

/**
 * Tries a break at each space and keeps the one whose longer line is shortest. "Semana da Limpeza"
 * can break into lines of 6 and 10 characters or of 9 and 7, so the second wins. On a tie the
 * earlier break stays first, and a title of one word stays on one line.
 */
const emDuasLinhas = (titulo: string): string[] => {
  const palavras = titulo.split(' ');
  const cortes = palavras.slice(1).map((_, n) => [palavras.slice(0, n + 1).join(' '), palavras.slice(n + 1).join(' ')]);
  return cortes.toSorted((a, b) => maisLonga(a) - maisLonga(b))[0] ?? [titulo];
};
const maisLonga = (linhas: string[]) => Math.max(...linhas.map(({ length }) => length));

/**
 * Returns undefined for an unknown poster or shape, which lets arquivo try the name as an emoji
 * instead.
 */
const cartaz = (nome: string, forma: string): string | undefined => {
  const dados = cartazes[nome];
  const medidas = formas[forma];
  if (!dados || !medidas) return undefined;
  const [largura, altura] = medidas;
  // A square is not wider than high, so "quadrado" is laid out like the tall poster, with its
  // figures below the text.
  const deitado = largura > altura;
  const figura = deitado ? altura * 0.5 : largura * 0.34;
  // The figures form a zigzag, as the odd one sits at another height. On "largo" each is 200 wide
  // and they start at 672, 836 and 1000, so they overlap slightly and the last ends at the right
  // edge, 1200.
  const figuras = dados.figuras
    .map((uma, n) =>
      deitado
        ? emoji(uma, largura * 0.56 + n * figura * 0.82, altura * (n % 2 ? 0.34 : 0.14), figura)
        : emoji(uma, largura * 0.04 + n * figura * 0.9, altura - figura * (n % 2 ? 1.35 : 1.1), figura),
    )
    .join('');
  const x = largura * 0.05;
  const linhas = forma === 'largo' ? [dados.titulo] : emDuasLinhas(dados.titulo);
  const espaco = (deitado ? largura * 0.54 : largura * 0.95) - x;
  // Takes the smaller of a limit by height and a limit by width, counting 0.74 of the font size
  // for each character. For "Festival do Sabor" on "largo", the height allows 88 but 588 units for
  // 17 characters allow only 46.
  const corpo = Math.floor(Math.min(altura / (deitado ? 4.5 : 8), espaco / (maisLonga(linhas) * 0.74)));
  // The text of a tall poster begins lower: the app draws a header over the poster's top.
  const y = { largo: 0.48, faixa: 0.46, quadrado: 0.2, alto: 0.32 }[forma] ?? 0;
  const textos = linhas.map(
    (linha, n) =>
      `<text x="${x}" y="${altura * y + n * corpo * 1.1}" ${fonte} font-size="${corpo}" font-weight="800">${linha}</text>`,
  );
  if (forma === 'largo' || forma === 'alto') {
    // Starts under the last line of the title, so it moves down when the title has two lines.
    const abaixo = altura * y + (linhas.length - 0.1) * corpo;
    textos.push(`<text x="${x}" y="${abaixo}" ${fonte} font-size="${deitado ? 36 : 21}">${dados.texto}</text>`);
  }
  // SVG paints in document order: the background and circle come first, then the figures, then the
  // text on top. The gradient id "f" can't clash with an emoji's ids, as those begin with "d" and
  // a number.
  return svg(
    largura,
    altura,
    `<defs><linearGradient id="f" x1="0" y1="0" x2="1" y2="1"><stop stop-color="${dados.cores[0]}"/><stop offset="1" stop-color="${dados.cores[1]}"/></linearGradient></defs>
<rect width="100%" height="100%" fill="url(#f)"/><circle cx="${largura * 0.85}" cy="${altura * 0.5}" r="${altura * 0.62}" fill="#fff" opacity=".12"/>${figuras}
${textos.join('')}`,
  );
};

/** Draws the logo on a white background, because the app's header has the same colour as the logo's text. */
const logo = () =>
  `<svg xmlns="http://www.w3.org/2000/svg" width="220" height="43" viewBox="0 0 368 72"><rect width="368" height="72" rx="12" fill="#fff"/>${emoji('shopping-basket', 8, 4, 64)}${emoji('basket', 8, 4, 64)}<text x="80" y="48" font-family="system-ui, sans-serif" font-size="36" font-weight="800" fill="#0b6b3a" textLength="272">Mercado Demo</text></svg>`;

/** Draws the small logo beside the search field. */
const logoRedondo = () =>
  svg(
    72,
    72,
    `<circle cx="36" cy="36" r="36" fill="#fff"/>${emoji('shopping-basket', 14, 12, 44)}${emoji('basket', 14, 12, 44)}`,
  );

/**
 * The name comes from the URL, so characters other than ASCII letters, digits, "_" and "-" are
 * dropped before it enters the markup. Names longer than 8 characters get a smaller font to fit
 * the card.
 */
const marca = (nome: string) =>
  svg(
    80,
    54,
    `<rect x="1" y="1" width="78" height="52" rx="8" fill="#fff" stroke="#d5dad7"/><text x="40" y="33" text-anchor="middle" font-family="system-ui, sans-serif" font-size="${nome.length > 8 ? 11 : 15}" font-weight="700" fill="#1c4f8f">${nome.replaceAll(/[^\w-]/g, '')}</text>`,
  );

/**
 * Draws a fixed pattern that only looks like a QR code: it takes no input and so encodes nothing.
 * A formula fills the 21 by 21 grid, and three corners get solid blocks of 7 by 7. The view box
 * leaves a margin of one cell.
 */
const qr = () => {
  const pontos = Array.from({ length: 21 * 21 }, (_, n) => [n % 21, Math.floor(n / 21)] as const)
    .filter(
      ([x, y]) => (x * 7 + y * 13 + x * y) % 3 === 0 || (x < 7 && y < 7) || (x > 13 && y < 7) || (x < 7 && y > 13),
    )
    .map(([x, y]) => `<rect x="${x}" y="${y}" width="1" height="1"/>`);
  return `<svg xmlns="http://www.w3.org/2000/svg" width="210" height="210" viewBox="-1 -1 23 23">${pontos.join('')}</svg>`;
};

/** Returns the picture for a URL below "/files/", if there is one. */
export const arquivo = (caminho: string): string | undefined => {
  const partes = caminho.split('/');
  const nome = (partes.at(-1) ?? '').replace(/\.\w+$/, '');
  // The folder decides first; in "tema", every name other than "logo-busca" gets the wide logo.
  if (partes[0] === 'tema') return nome === 'logo-busca' ? logoRedondo() : logo();
  if (partes[0] === 'qr') return qr();
  if (partes[0] === 'forma_pagamentos') return marca(nome);
  // Splits at the last hyphen. "festival-largo" becomes a poster and its shape, while "red-apple"
  // becomes "red" and "apple", matches no poster and goes on to the emoji.
  const [, titulo = '', forma = ''] = /^(.+)-(\w+)$/.exec(nome) ?? [];
  const doCartaz = cartaz(titulo, forma);
  if (doCartaz) return doCartaz;
  // Checks the drawing first because emoji would return an empty picture for an unknown name. The
  // margin is 16 on each side: 16 + 224 + 16 = 256.
  return desenho(nome) ? svg(256, 256, emoji(nome, 16, 16, 224)) : undefined;
};
