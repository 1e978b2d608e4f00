/*
 * Checks which page records `codeOf` picks for a URL, comparing their paths in the order of the
 * list.
 */
import { codeOf } from '@app/shell/app/first-page';

describe('first page', () => {
  it.each([
    ['/', ['loja']],
    ['/loja', ['loja']],
    ['/produto/7/cafe', ['produto/:id/:slug']],
    ['/produto/7', []],
    ['/receita/5/bolo', ['receita/:id']],
    ['/minha-conta', ['minha-conta']],
    ['/minha-conta/endereco', ['minha-conta/endereco']],
    ['/nowhere', []],
  ])('%s brings the code of %j', (address, expected) => {
    const paths = ['loja', 'produto/:id/:slug', 'receita/:id', 'minha-conta', 'minha-conta/endereco'];
    // Only `minha-conta` must match in full, so `/minha-conta/endereco` brings one page, not two.
    const pages = paths.map((path) => ({ path, isWhole: path === 'minha-conta', files: [] }));
    expect(codeOf(pages, address).map(({ path }) => path)).toEqual(expected);
  });
});
