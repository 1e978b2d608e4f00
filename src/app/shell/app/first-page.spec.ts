import { type Routes } from '@angular/router';
import { fetchFirstPage } from '@app/shell/app/first-page';

describe('first page', () => {
  it.each([
    ['/', ['loja']],
    ['/loja', ['loja']],
    ['/produto/7/cafe', ['produto']],
    ['/minha-conta', ['perfil']],
    ['/minha-conta/endereco', ['endereco']],
    ['/produto/7', []],
    ['/nowhere', []],
  ])('%s is fetched ahead as %j', (address, expected) => {
    const fetched: string[] = [];
    const page = (path: string, name = path) => ({
      path,
      loadChildren: () => {
        fetched.push(name);
        return Promise.reject(new Error('no connection')); // must not be reported: the router asks again
      },
    });
    const routes: Routes = [
      {
        path: '',
        children: [
          { path: '', pathMatch: 'full', redirectTo: '/home' },
          ...[page('home'), page('loja'), page('produto/:id/:slug', 'produto')],
          { path: 'minha-conta', children: [page('', 'perfil'), page('endereco')] },
        ],
      },
      { path: '**', redirectTo: '' },
    ];
    fetchFirstPage(routes, address);
    expect(fetched).toEqual(expected);
  });
});
