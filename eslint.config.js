/*
 * Sets the lint rules by folder. ESLint merges, in order, the entries whose `files` match a file,
 * and where two of them set the same rule, the later one replaces it together with its options. So
 * the rules for TypeScript in general come first, and those for the app, its templates and the
 * files that Node runs directly refine them. Besides the ready-made sets, the entries forbid some
 * calls and imports, with messages that name what to use instead.
 */
import eslint from '@eslint/js';
import angular from 'angular-eslint';
import { defineConfig } from 'eslint/config';
import tseslint from 'typescript-eslint';

/**
 * A leading underscore marks an argument or variable as unused on purpose. `ignoreRestSiblings`
 * also spares names that are only taken out of an object, such as `a` in `const { a, ...rest } =
 * x`.
 */
const unusedNames = ['error', { argsIgnorePattern: '^_', varsIgnorePattern: '^_', ignoreRestSiblings: true }];

export default defineConfig(
  { ignores: ['dist/', '.angular/', 'src/assets/', 'test-results/', 'playwright-report/'] },
  {
    files: ['**/*.ts'],
    extends: [eslint.configs.recommended, ...tseslint.configs.recommended, ...tseslint.configs.stylistic],
    rules: {
      '@typescript-eslint/no-unused-vars': unusedNames,
      '@typescript-eslint/no-non-null-assertion': 'error',
      '@typescript-eslint/consistent-type-imports': ['error', { fixStyle: 'inline-type-imports' }],
      'no-console': ['error', { allow: ['warn', 'error'] }],
      eqeqeq: ['error', 'always', { null: 'ignore' }],
    },
  },
  {
    files: ['src/**/*.ts'],
    extends: [...angular.configs.tsRecommended],
    processor: angular.processInlineTemplates,
    rules: {
      '@angular-eslint/component-selector': ['error', { type: 'element', prefix: 'qor', style: 'kebab-case' }],
      '@angular-eslint/directive-selector': ['error', { type: 'attribute', prefix: 'qor', style: 'camelCase' }],
      '@angular-eslint/no-output-native': 'error',
      'no-restricted-imports': [
        'error',
        {
          paths: [
            {
              name: '@angular/router',
              importNames: ['RouterModule'],
              message: 'For `forChild` use that of core/shared, 6 kB smaller; for links import `RouterLink`.',
            },
            {
              name: '@angular/common',
              importNames: ['DatePipe'],
              message: 'It adds 9 kB to the first download: use date-fns.',
            },
            {
              name: '@ngrx/operators',
              importNames: ['concatLatestFrom'],
              message: 'It drops what comes before the state has a value: use `attachLatestOnce`, which waits.',
            },
          ],
          patterns: [
            {
              group: ['../*/*', '../../*', '!../../../demo-store/*', '!../../../environments/*'],
              message: 'Use the alias @app/…',
            },
          ],
        },
      ],
    },
  },
  {
    files: ['src/app/**/*.ts'],
    ignores: ['**/*.spec.ts', '**/go-back.service.ts'],
    rules: {
      'no-restricted-syntax': [
        'error',
        {
          selector: "CallExpression[callee.property.name='back'][arguments.length=0]",
          message: 'A page opened by a link has nothing behind it: use `GoBackService`.',
        },
        {
          selector:
            "ClassDeclaration:has(PropertyDefinition[key.name='title'] Identifier[name='input']):not(:has(Property[key.value='[attr.title]'])) > .id",
          message: "Browsers would show `title` as a tooltip: add `'[attr.title]': 'null'` to `host`.",
        },
      ],
    },
  },
  {
    // These files import the demo store by relative paths, because it has no path alias such as `@app`.
    files: ['src/app/testing/**/*.ts'],
    rules: { 'no-restricted-imports': 'off' },
  },
  {
    files: ['src/**/*.html'],
    extends: [...angular.configs.templateRecommended, ...angular.configs.templateAccessibility],
  },
  {
    // Node runs these files without a build. It removes `import type …`, but would try to load `import { type … }`.
    files: ['tools/**/*.ts', 'demo-store/**/*.ts', 'e2e/**/*.ts'],
    rules: {
      'no-console': 'off',
      '@typescript-eslint/consistent-type-imports': ['error', { fixStyle: 'separate-type-imports' }],
      '@typescript-eslint/no-import-type-side-effects': 'error',
      'no-restricted-syntax': [
        'error',
        {
          selector: "CallExpression[callee.property.name='unroute']",
          message: 'Requests that are running at this moment would never be answered: use `cortar`.',
        },
      ],
    },
  },
);
