// Layer rules that dependency-cruiser checks on the imports of src/. An entry in forbidden reports
// an error when a module matching from imports one matching to, and pathNot takes modules out
// again, so specs may cross several of the borders. In no-page-from-a-page, $1 repeats the folder
// captured by from: src/app/shop/pages/cart/ may import from itself, but not from
// src/app/shop/pages/home/. With dynamic: false, state-knows-no-pages leaves dynamic imports
// alone. Through tsPreCompilationDeps, type-only imports count too.
module.exports = {
  forbidden: [
    { name: 'no-cycles', severity: 'error', from: { path: '^src/' }, to: { circular: true } },
    {
      name: 'core-knows-only-widgets',
      severity: 'error',
      from: { path: '^src/app/core/', pathNot: '\\.spec\\.ts$' },
      to: { path: '^src/app/(?!core/|ui-kit/)' },
    },
    {
      name: 'widgets-know-no-state',
      severity: 'error',
      from: { path: '^src/app/ui-kit/' },
      to: { path: '^src/app/state/|@angular/common/http' },
    },
    {
      name: 'pages-know-facades',
      severity: 'error',
      from: { path: '^src/app/(?!core/|state/|testing/)', pathNot: '\\.spec\\.ts$' },
      to: { path: '\\.(actions|reducer|effects)\\.ts$|@angular/common/http' },
    },
    {
      name: 'state-knows-no-pages',
      severity: 'error',
      from: { path: '^src/app/state/', pathNot: '\\.spec\\.ts$' },
      to: { path: '^src/app/(?!core/|state/|ui-kit/)', dynamic: false },
    },
    {
      name: 'facades-know-their-own-feature',
      severity: 'error',
      from: { path: '^src/app/state/.+/([^/]+)/[^/]+\\.facade\\.ts$' },
      to: { path: '\\.(effects|facade)\\.ts$' },
    },
    {
      name: 'no-page-from-a-page',
      severity: 'error',
      from: { path: '^src/app/(.+/pages/[^/]+)/' },
      to: { path: '^src/app/.+/pages/', pathNot: '^src/app/$1/' },
    },
    {
      name: 'the-app-stands-alone',
      severity: 'error',
      from: { path: '^src/', pathNot: '\\.spec\\.ts$|^src/app/testing/' },
      to: { path: '^(demo-store|tools|e2e)/' },
    },
  ],
  options: {
    tsConfig: { fileName: 'tsconfig.spec.json' },
    tsPreCompilationDeps: true,
    doNotFollow: { path: 'node_modules' },
  },
};
