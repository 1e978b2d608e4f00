/**
 * The URL of the search page. A link to this URL always opens a new page: the earlier one stays as it was, for steps
 * back.
 */
export const SEMPRE_NOVA = '/busca';

/**
 * The URLs of pages for browsing. Such a page is kept as the customer left it, as long as it is in the browser's
 * history. Other pages, such as the payment, are created again.
 */
const VITRINES =
  /^\/(minhas-listas$|(busca|colecoes|departamentos|destaques|mais-vendidos|oferta|ofertas|ofertas-detalhes|produto|receitas|tag|vitrines)(\/|$))/;
const MAXIMO = 10;

interface Navegacao<Pagina> {
  /** The page that opens. */
  aberta: Pagina;
  /** The pages that lie beneath the open page, the lowest first. */
  abaixo: Pagina[];
  /** All pages that were kept before the navigation. */
  antes: Pagina[];
  /** The pages that the browser's history can lead to. */
  noHistorico: Set<Pagina>;
}

/**
 * Decides which pages are kept after a navigation: `vivas` are the open page and those beneath it, `lembradas` are kept
 * only for "back" and "forward".
 */
export const paginasQueFicam = <Pagina extends { url: string }>({
  aberta,
  abaixo,
  antes,
  noHistorico,
}: Navegacao<Pagina>) => {
  const vivas = [...abaixo.filter((pagina) => pagina !== aberta), aberta];
  const lembradas = antes
    .filter((pagina) => !vivas.includes(pagina) && noHistorico.has(pagina) && VITRINES.test(pagina.url))
    .filter(({ url }) => url === SEMPRE_NOVA || url !== aberta.url)
    .slice(-MAXIMO);
  return { vivas, lembradas };
};
