/*
 * Holds the demo shop's fixed data: departments with their sections and products, offers,
 * collections and showcases. The parts are tied together by section ids: a product line belongs to
 * the section around it, and offers and collections name the sections they cover, so an id changed
 * in one place must change in the others. Products are lines of text, written by hand or
 * multiplied by cruzar from names, brands and sizes where a section must be long. In departamentos
 * and colecoes the order of the entries shows in the API's answers.
 */
import type { TipoOferta } from '@app/core/models/tabelas/tipo-oferta';

/** `linhas` has a line for each product: emoji | name | price | unit. */
export interface Secao {
  /**
   * Must be unique across all departments, because a product carries this id alone as its
   * classificacao_mercadologica_id. campanhas and colecoes refer to it too. The ids resemble their
   * department's, as 58 in department 50, but the code finds the sections through the department's
   * list and computes nothing from the digits.
   */
  id: number;
  descricao: string;
  /**
   * The last part of the section's link in the department tree: frutas in hortifruti gives
   * /hortifruti/frutas.
   */
  slug: string;
  /**
   * A line break ends a product and a bar separates its fields. A name may therefore contain
   * commas, as 'Água Mineral sem Gás 1,5L' does, but no bar. Prices use a decimal point. The lines
   * start at the left margin because indentation inside the backticks would become part of the
   * text.
   */
  linhas: string;
}

export interface Departamento {
  /**
   * Names the department in the paths of its routes and is the parent_id of its sections in the
   * tree. Products don't carry it, so the routes go from this id to the section ids first.
   */
  id: number;
  descricao: string;
  /**
   * The first part of the links in the tree: the department itself has /hortifruti, and its
   * sections add their own slug.
   */
  slug: string;
  /**
   * The name of the image without its extension. The tree appends it, so broccoli becomes
   * broccoli.svg.
   */
  imagem: string;
  /**
   * May be empty, as in department 90. Such a department still appears in the tree, with no
   * children and an offer count of 0, and its listing has no products.
   */
  secoes: Secao[];
}

/** Returns a line for each combination of name, brand and size: enough products for a listing with several pages. */
const cruzar = (imagem: string, nomes: string[], marcas: string[], tamanhos: [string, number][]) =>
  marcas
    .flatMap((marca, m) =>
      nomes.flatMap((nome, n) =>
        tamanhos.map(
          ([tamanho, preco]) =>
            `${imagem} | ${nome} ${marca} ${tamanho} | ${(preco + m * 0.6 + n * 0.4).toFixed(2)} | UN`,
        ),
      ),
    )
    .join('\n');

/**
 * Gives 48 lines: 4 names, 4 brands and 3 sizes. The size changes fastest, then the name, then the
 * brand. The first line is 'Arroz Branco Tipo 1 Serra Verde 1kg' for 6.49. The last, 'Arroz
 * Arbóreo Bom Prato 5kg', has the fourth name and the fourth brand and costs 27.90 + 3 × 0.60 + 3
 * × 0.40 = 30.90.
 */
const arroz = cruzar(
  'cooked-rice',
  ['Arroz Branco Tipo 1', 'Arroz Parboilizado', 'Arroz Integral', 'Arroz Arbóreo'],
  ['Serra Verde', 'Dona Lúcia', 'Campo Largo', 'Bom Prato'],
  [
    ['1kg', 6.49],
    ['2kg', 12.29],
    ['5kg', 27.9],
  ],
);
/**
 * Another 48 lines. The surcharge for name and brand doesn't grow with the size: 'Suco de Pêssego
 * Sítio Novo' costs 3.00 more than the base price as 200ml (5.79) and as 1,5L (14.49). The comma
 * in '1,5L' is only text, while the prices beside the sizes are numbers.
 */
const sucos = cruzar(
  'beverage-box',
  ['Suco de Laranja', 'Suco de Uva', 'Suco de Maçã', 'Suco de Pêssego'],
  ['Pomar', 'Vale do Sol', 'Fruta Boa', 'Sítio Novo'],
  [
    ['200ml', 2.79],
    ['1L', 7.99],
    ['1,5L', 11.49],
  ],
);
/** The names of these brands contain characters that have a meaning in URLs. */
const farinhas = cruzar(
  'sheaf-of-rice',
  ['Farinha de Mandioca', 'Farinha de Milho', 'Farinha de Trigo'],
  ['Silva & Filhos', 'A+B', 'Mel, Canela', '100% #1 = Bom'],
  [
    ['500g', 4.29],
    ['1kg', 6.99],
  ],
);

/**
 * The department tree keeps this order for departments and sections. The position of a line within
 * a section can matter as well: offers may take only every second, third or fourth product, so a
 * line inserted in the middle can move later products into or out of an offer.
 */
export const departamentos: Departamento[] = [
  {
    id: 10,
    descricao: 'Hortifrúti',
    slug: 'hortifruti',
    imagem: 'broccoli',
    secoes: [
      {
        id: 11,
        descricao: 'Frutas',
        slug: 'frutas',
        linhas: `banana | Banana Prata | 5.99 | KG
red-apple | Maçã Gala | 9.98 | KG
green-apple | Maçã Verde | 12.9 | KG
mango | Manga Palmer | 7.49 | KG
pineapple | Abacaxi Pérola | 6.99 | UN
watermelon | Melancia Inteira | 2.99 | KG
melon | Melão Amarelo | 5.49 | KG
grapes | Uva Thompson sem Semente 500g | 12.99 | UN
strawberry | Morango Bandeja 250g | 8.99 | UN
tangerine | Mexerica Ponkan | 6.49 | KG
lemon | Limão Siciliano | 13.9 | KG
lime | Limão Tahiti | 5.79 | KG
pear | Pera Williams | 11.98 | KG
peach | Pêssego Nacional | 14.9 | KG
kiwi-fruit | Kiwi Importado | 24.9 | KG
avocado | Abacate Manteiga | 8.98 | KG
coconut | Coco Verde | 5.5 | UN
blueberries | Mirtilo Bandeja 125g | 15.9 | UN
cherries | Cereja Fresca 250g | 29.9 | UN`,
      },
      {
        id: 12,
        descricao: 'Legumes',
        slug: 'legumes',
        linhas: `tomato | Tomate Italiano | 8.99 | KG
potato | Batata Inglesa | 5.98 | KG
roasted-sweet-potato | Batata-doce Roxa | 6.49 | KG
carrot | Cenoura | 5.49 | KG
onion | Cebola Nacional | 4.99 | KG
garlic | Alho Roxo 200g | 7.99 | UN
eggplant | Berinjela | 6.99 | KG
cucumber | Pepino Japonês | 7.49 | KG
bell-pepper | Pimentão Verde | 8.49 | KG
hot-pepper | Pimenta Dedo-de-moça 50g | 4.29 | UN
ear-of-corn | Milho Verde Bandeja | 6.99 | UN
pea-pod | Ervilha-torta 200g | 8.9 | UN
ginger-root | Gengibre | 18.9 | KG`,
      },
      {
        id: 13,
        descricao: 'Verduras',
        slug: 'verduras',
        linhas: `leafy-green | Alface Crespa Hidropônica | 3.99 | UN
broccoli | Brócolis Ninja | 8.99 | UN
herb | Manjericão Maço | 3.49 | UN
mushroom | Cogumelo Paris 200g | 13.9 | UN
green-salad | Salada Pronta Mista 250g | 9.9 | UN`,
      },
    ],
  },
  {
    id: 20,
    descricao: 'Padaria',
    slug: 'padaria',
    imagem: 'croissant',
    secoes: [
      {
        id: 21,
        descricao: 'Pães',
        slug: 'paes',
        linhas: `baguette-bread | Baguete Francesa | 6.9 | UN
bread | Pão de Forma Integral 500g | 9.49 | UN
flatbread | Pão Sírio 300g | 7.99 | UN
bagel | Bagel com Gergelim 4 un | 13.9 | UN
pretzel | Pretzel Salgado | 8.5 | UN
croissant | Croissant de Manteiga | 7.9 | UN`,
      },
      {
        id: 22,
        descricao: 'Bolos e Doces',
        slug: 'bolos-e-doces',
        linhas: `birthday-cake | Bolo de Chocolate | 39.9 | UN
shortcake | Torta de Morango Fatia | 12.9 | UN
doughnut | Rosquinha com Granulado | 6.5 | UN
cupcake | Cupcake de Baunilha | 8.9 | UN
cookie | Cookie com Gotas 200g | 11.9 | UN
pie | Torta de Limão | 34.9 | UN
custard | Pudim de Leite | 15.9 | UN
waffle | Waffle Belga 4 un | 14.9 | UN
pancakes | Panquecas Prontas 6 un | 12.5 | UN`,
      },
    ],
  },
  {
    id: 30,
    descricao: 'Carnes e Peixes',
    slug: 'carnes-e-peixes',
    imagem: 'cut-of-meat',
    secoes: [
      {
        id: 31,
        descricao: 'Açougue',
        slug: 'acougue',
        linhas: `cut-of-meat | Contrafilé Bovino | 54.9 | KG
meat-on-bone | Costela Suína | 32.9 | KG
poultry-leg | Coxa e Sobrecoxa de Frango | 12.9 | KG
bacon | Bacon em Fatias 250g | 17.9 | UN`,
      },
      {
        id: 32,
        descricao: 'Peixaria',
        slug: 'peixaria',
        linhas: `fish | Filé de Tilápia 500g | 34.9 | UN
shrimp | Camarão Cinza Limpo 400g | 49.9 | UN
squid | Lula em Anéis 400g | 36.9 | UN
lobster | Cauda de Lagosta 300g | 119.9 | UN
sushi | Combinado de Sushi 12 un | 42.9 | UN`,
      },
    ],
  },
  {
    id: 40,
    descricao: 'Frios e Laticínios',
    slug: 'frios-e-laticinios',
    imagem: 'cheese-wedge',
    secoes: [
      {
        id: 41,
        descricao: 'Leites e Iogurtes',
        slug: 'leites-e-iogurtes',
        linhas: `glass-of-milk | Leite Integral Campo Largo 1L | 5.49 | UN
glass-of-milk | Leite Desnatado Campo Largo 1L | 5.59 | UN
glass-of-milk | Leite sem Lactose Serra Verde 1L | 7.29 | UN
soft-ice-cream | Iogurte Grego 400g | 9.99 | UN`,
      },
      {
        id: 42,
        descricao: 'Queijos e Manteigas',
        slug: 'queijos-e-manteigas',
        linhas: `cheese-wedge | Queijo Minas Frescal 500g | 24.9 | UN
cheese-wedge | Queijo Prato Fatiado 150g | 11.9 | UN
butter | Manteiga com Sal Serra Verde 200g | 12.9 | UN
fondue | Fondue de Queijo 400g | 39.9 | UN
egg | Ovos Caipiras 12 un | 16.9 | UN`,
      },
    ],
  },
  {
    id: 50,
    descricao: 'Mercearia',
    slug: 'mercearia',
    imagem: 'canned-food',
    secoes: [
      { id: 51, descricao: 'Arroz', slug: 'arroz', linhas: arroz },
      {
        id: 52,
        descricao: 'Feijão e Grãos',
        slug: 'feijao-e-graos',
        linhas: `beans | Feijão Carioca Dona Lúcia 1kg | 8.49 | UN
beans | Feijão Preto Dona Lúcia 1kg | 8.99 | UN
beans | Feijão Branco Bom Prato 500g | 9.49 | UN
sheaf-of-rice | Trigo para Quibe 500g | 5.99 | UN
peanuts | Amendoim Torrado 500g | 12.9 | UN`,
      },
      {
        id: 53,
        descricao: 'Massas e Conservas',
        slug: 'massas-e-conservas',
        linhas: `spaghetti | Espaguete Bom Prato 500g | 4.79 | UN
canned-food | Molho de Tomate Tradicional 340g | 3.99 | UN
canned-food | Atum Sólido em Óleo 170g | 9.9 | UN
olive | Azeitona Verde sem Caroço 150g | 8.49 | UN
salt | Sal Refinado 1kg | 2.99 | UN
steaming-bowl | Macarrão Instantâneo 85g | 2.49 | UN
honey-pot | Mel Silvestre 500g | 27.9 | UN`,
      },
      {
        id: 54,
        descricao: 'Doces e Biscoitos',
        slug: 'doces-e-biscoitos',
        linhas: `chocolate-bar | Chocolate ao Leite 90g | 7.99 | UN
chocolate-bar | Chocolate Meio Amargo 90g | 8.49 | UN
candy | Balas Sortidas 500g | 10.9 | UN
lollipop | Pirulito de Cereja 10 un | 6.9 | UN
popcorn | Pipoca para Micro-ondas 100g | 3.49 | UN
cookie | Biscoito Recheado 130g | 3.29 | UN`,
      },
      { id: 58, descricao: 'Farinhas', slug: 'farinhas', linhas: farinhas },
    ],
  },
  {
    id: 60,
    descricao: 'Bebidas',
    slug: 'bebidas',
    imagem: 'cup-with-straw',
    secoes: [
      { id: 61, descricao: 'Sucos', slug: 'sucos', linhas: sucos },
      {
        id: 62,
        descricao: 'Cafés e Chás',
        slug: 'cafes-e-chas',
        linhas: `hot-beverage | Café Torrado e Moído 500g | 21.9 | UN
hot-beverage | Café em Cápsulas 10 un | 19.9 | UN
mate | Erva-mate 1kg | 17.9 | UN
teapot | Chá de Camomila 15 sachês | 6.99 | UN`,
      },
      {
        id: 63,
        descricao: 'Água e Refrigerantes',
        slug: 'agua-e-refrigerantes',
        linhas: `potable-water | Água Mineral sem Gás 1,5L | 3.29 | UN
potable-water | Água Mineral com Gás 500ml | 2.49 | UN
cup-with-straw | Refrigerante de Guaraná 2L | 8.99 | UN
cup-with-straw | Refrigerante de Cola Zero 350ml | 3.79 | UN`,
      },
      {
        id: 64,
        descricao: 'Cervejas e Vinhos',
        slug: 'cervejas-e-vinhos',
        linhas: `beer-mug | Cerveja Pilsen 350ml | 3.99 | UN
clinking-beer-mugs | Cerveja Artesanal IPA 600ml | 18.9 | UN
bottle-with-popping-cork | Espumante Brut 750ml | 59.9 | UN
clinking-glasses | Espumante Moscatel 750ml | 49.9 | UN`,
      },
    ],
  },
  {
    id: 70,
    descricao: 'Limpeza',
    slug: 'limpeza',
    imagem: 'sponge',
    secoes: [
      {
        id: 71,
        descricao: 'Casa',
        slug: 'casa',
        linhas: `sponge | Esponja Multiuso 4 un | 5.99 | UN
broom | Vassoura de Cerdas Macias | 17.9 | UN
bucket | Balde Plástico 10L | 19.9 | UN
plunger | Desentupidor de Pia | 14.9 | UN
basket | Cesto Organizador | 29.9 | UN`,
      },
      {
        id: 72,
        descricao: 'Lavanderia',
        slug: 'lavanderia',
        linhas: `bubbles | Sabão em Pó Alvo 1,6kg | 22.9 | UN
lotion-bottle | Amaciante Concentrado 1L | 16.9 | UN
soap | Sabão em Barra 5 un | 13.9 | UN`,
      },
    ],
  },
  {
    id: 80,
    descricao: 'Higiene e Beleza',
    slug: 'higiene-e-beleza',
    imagem: 'soap',
    secoes: [
      {
        id: 81,
        descricao: 'Cuidados Pessoais',
        slug: 'cuidados-pessoais',
        linhas: `toothbrush | Escova de Dentes Macia | 9.9 | UN
roll-of-paper | Papel Higiênico Folha Dupla 12 un | 24.9 | UN
soap | Sabonete de Erva-doce 85g | 2.99 | UN
lotion-bottle | Hidratante Corporal 400ml | 27.9 | UN
razor | Aparelho de Barbear 2 un | 15.9 | UN`,
      },
    ],
  },
  { id: 90, descricao: 'Ocasiões Especiais', slug: 'ocasioes-especiais', imagem: 'wrapped-gift', secoes: [] },
];

/** An offer. Its prices are computed from the products' normal prices, by the fields below. */
export interface Campanha {
  /**
   * The route /ofertas/:id/produtos finds an offer's products by this id, so it must be unique.
   * 9500 is taken by the combo.
   */
  oferta_id: number;
  /**
   * Offers may share a type and differ in other fields: 9501 and 9502 both have type 1, but their
   * quantidade_minima is 1 and 3.
   */
  tipo_oferta_id: TipoOferta;
  nome: string;
  /**
   * The route /ofertas/tag/:id/produtos compares this text with the tag in the path, so two offers
   * with one tag would share a listing. FESTIVAL repeats one of these tags and must change with
   * it; otherwise Catalogo.festival finds no offer to apply.
   */
  tag: string;
  /**
   * Offers may share a class, as 9504 and 9505 do. The value 'oferta-exclusiva' also selects the
   * products of the exclusive showcase, which would be empty if it were renamed here alone.
   */
  classe_oferta: string;
  /**
   * A fraction of the normal price: 0.15 takes 15 % off, so 10.00 becomes 8.50. It is 0 where the
   * advantage isn't a flat discount, for example in offers with faixas.
   */
  desconto: number;
  /**
   * The number of pieces from which the offer counts: 1 for a plain discount, 3 for 'Mais por
   * Menos'. Offers with faixas leave it out, because their tiers carry the quantities.
   */
  quantidade_minima?: number;
  /**
   * The pieces to pay for out of quantidade_minima. In 'Leve 3, Pague 2' that is 2 of 3, and
   * desconto states the same advantage as a fraction: 1 − 2/3 is about 0.3333. The three fields
   * must change together.
   */
  quantidade_pagar?: number;
  /**
   * The largest quantity for the offer. Only 9508 sets it, with a range from 1 to 2 pieces.
   */
  quantidade_maxima?: number;
  /** Discounts that grow with the quantity: `quantidade` is the smallest quantity for `desconto`. */
  faixas?: [quantidade: number, desconto: number][];
  /**
   * The sections with products in this offer. With `cada` 1, every product of the section is in the offer, with 3 only
   * every third product.
   */
  secoes: [secao: number, cada: number][];
}

/**
 * The combo has no entry in campanhas. Catalogo.combo recognises this id and computes the products
 * and prices itself, so the id must differ from each oferta_id below.
 */
export const COMBO_ID = 9500;

/**
 * A section appears in one offer at most, so no product falls under two offers; keep to this when
 * adding one. Sections 13 and 58 have none, which leaves products without an offer for the
 * listings to show. As an example of tiers, 9505 gives no discount for 2 pieces, 8 % for 3 to 5,
 * 14 % for 6 to 11 and 20 % from 12.
 */
export const campanhas: Campanha[] = [
  {
    oferta_id: 9501,
    tipo_oferta_id: 1,
    nome: 'Preço Baixo',
    tag: 'preco-baixo',
    classe_oferta: 'preco-qor',
    desconto: 0.15,
    quantidade_minima: 1,
    secoes: [
      [11, 3],
      [21, 2],
      [51, 4],
      [61, 4],
      [41, 2],
      [53, 2],
    ],
  },
  {
    oferta_id: 9502,
    tipo_oferta_id: 1,
    nome: 'Mais por Menos',
    tag: 'mais-por-menos',
    classe_oferta: 'mais-por-menos',
    desconto: 0.2,
    quantidade_minima: 3,
    secoes: [
      [54, 2],
      [81, 2],
    ],
  },
  {
    oferta_id: 9503,
    tipo_oferta_id: 5,
    nome: 'Leve 3, Pague 2',
    tag: 'leve-3-pague-2',
    classe_oferta: 'leve-e-pague',
    desconto: 0.3333,
    quantidade_minima: 3,
    quantidade_pagar: 2,
    secoes: [
      [63, 2],
      [72, 2],
    ],
  },
  {
    oferta_id: 9504,
    tipo_oferta_id: 7,
    nome: 'Atacarejo',
    tag: 'atacarejo',
    classe_oferta: 'oferta-atacarejo',
    desconto: 0,
    faixas: [[6, 0.12]],
    secoes: [
      [52, 2],
      [64, 2],
    ],
  },
  {
    oferta_id: 9505,
    tipo_oferta_id: 7,
    nome: 'Atacarejo em Caixa',
    tag: 'atacarejo-em-caixa',
    classe_oferta: 'oferta-atacarejo',
    desconto: 0,
    faixas: [
      [3, 0.08],
      [6, 0.14],
      [12, 0.2],
    ],
    secoes: [[62, 2]],
  },
  {
    oferta_id: 9506,
    tipo_oferta_id: 6,
    nome: 'Semana da Limpeza',
    tag: 'semana-da-limpeza',
    classe_oferta: 'oferta-vermelho',
    desconto: 0.25,
    quantidade_minima: 1,
    secoes: [[71, 2]],
  },
  {
    oferta_id: 9507,
    tipo_oferta_id: 2,
    nome: 'Compre e Ganhe',
    tag: 'compre-e-ganhe',
    classe_oferta: 'oferta-preto',
    desconto: 0,
    quantidade_minima: 2,
    secoes: [[22, 4]],
  },
  {
    oferta_id: 9508,
    tipo_oferta_id: 1,
    nome: 'Só para Você',
    tag: 'so-para-voce',
    classe_oferta: 'oferta-exclusiva',
    desconto: 0.3,
    quantidade_minima: 1,
    quantidade_maxima: 2,
    secoes: [
      [42, 2],
      [31, 3],
    ],
  },
  {
    oferta_id: 9509,
    tipo_oferta_id: 1,
    nome: 'Festival do Sabor',
    tag: 'festival-do-sabor',
    classe_oferta: 'oferta-laranja',
    desconto: 0.1,
    quantidade_minima: 1,
    secoes: [
      [32, 2],
      [12, 3],
    ],
  },
];

/** Tests use this offer as a long listing. */
export const FESTIVAL = 'festival-do-sabor';

/**
 * The order matters: the route for the current collections sets the number of products by
 * position, so 301 shows up to 14, 302 up to 8 and 303 just one. The slug in the answer is made
 * from descricao, so a new description changes it too. descricao_resumida may be empty, as in 303.
 * icone is a bare name, to which the route adds folder and extension.
 */
export const colecoes = [
  { id: 301, descricao: 'Produtos Veganos', descricao_resumida: 'Vegano', icone: 'seedling', secoes: [11, 12, 13] },
  { id: 302, descricao: 'Sem Glúten', descricao_resumida: 'Sem glúten', icone: 'sheaf-of-rice', secoes: [51] },
  { id: 303, descricao: 'Café da Manhã', descricao_resumida: '', icone: 'hot-beverage', secoes: [62, 21] },
];

/** The showcases of the main store (1), and those of all other stores. */
export const vitrines = {
  central: [
    { id: 401, descricao: 'Para o seu churrasco', perfil_ids: [] },
    { id: 402, descricao: 'Lanche da escola', perfil_ids: [] },
    { id: 403, descricao: 'Para quem cozinha', perfil_ids: [3] },
  ],
  outros: [
    { id: 402, descricao: 'Lanche da escola', perfil_ids: [] },
    { id: 404, descricao: 'Feira do bairro', perfil_ids: [] },
  ],
};
