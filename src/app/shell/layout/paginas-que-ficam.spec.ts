/*
 * Checks the choice of kept pages with plain objects that have only a URL, without a router or an
 * outlet. Each row of the table gives a navigation and the pages expected in `lembradas`; `vivas`
 * must always be the pages beneath, then the open page.
 */
import { paginasQueFicam } from '@app/shell/layout/paginas-que-ficam';

/**
 * Makes a new object at each call. Pages are compared by identity, so `pagina('/ofertas')` is a
 * second page and not the constant `ofertas`.
 */
const pagina = (url: string) => ({ url });
const [loja, ofertas, produto, busca, pagamento] = ['/loja', '/ofertas', '/produto/1/a', '/busca', '/pagamento'].map(
  pagina,
) as [Pagina, Pagina, Pagina, Pagina, Pagina];
type Pagina = ReturnType<typeof pagina>;

describe('the pages that are kept after a navigation', () => {
  it.each<[string, { aberta: Pagina; abaixo: Pagina[]; antes: Pagina[]; foraDoHistorico?: Pagina }, Pagina[]]>([
    ['one for browsing, as the customer left it', { aberta: loja, abaixo: [], antes: [loja, ofertas] }, [ofertas]],
    ['not the payment', { aberta: loja, abaixo: [], antes: [ofertas, pagamento] }, [ofertas]],
    ['not one that lies beneath the open page', { aberta: produto, abaixo: [ofertas], antes: [ofertas] }, []],
    ['not one that no step leads to', { aberta: loja, abaixo: [], antes: [produto], foraDoHistorico: produto }, []],
    ['not a second page at the same URL', { aberta: pagina('/ofertas'), abaixo: [], antes: [ofertas] }, []],
    ['but each search', { aberta: pagina('/busca'), abaixo: [], antes: [busca] }, [busca]],
  ])('%s', (_nome, { foraDoHistorico, ...navegacao }, lembradas) => {
    // Every earlier page counts as reachable, except the one that a row excludes.
    const noHistorico = new Set(navegacao.antes.filter((uma) => uma !== foraDoHistorico));
    const ficam = paginasQueFicam({ ...navegacao, noHistorico });
    expect(ficam.lembradas).toEqual(lembradas);
    expect(ficam.vivas).toEqual([...navegacao.abaixo, navegacao.aberta]);
  });

  it('at most ten that the open page does not need, the latest', () => {
    const antes = Array.from({ length: 12 }, (_, i) => pagina(`/produto/${i}`));
    const { lembradas } = paginasQueFicam({ aberta: loja, abaixo: [], antes, noHistorico: new Set(antes) });
    // Of the pages 0 to 11, the two oldest go and 2 to 11 stay.
    expect(lembradas).toEqual(antes.slice(2));
  });
});
