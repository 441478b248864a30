import angular from 'angular-eslint';
import { parser } from 'typescript-eslint';

// ESLint reads the templates, those inside components too; oxlint checks the code.
export default [
  { ignores: ['**/*.spec.ts', 'src/index.html'] },
  {
    files: ['src/**/*.ts'],
    languageOptions: { parser },
    processor: angular.processInlineTemplates,
  },
  ...[...angular.configs.templateRecommended, ...angular.configs.templateAccessibility].map((config) => ({
    ...config,
    files: ['src/**/*.html'],
  })),
  {
    files: ['src/**/*.html'],
    rules: {
      '@angular-eslint/template/prefer-self-closing-tags': 'error',
      // These give a button its own content.
      '@angular-eslint/template/elements-content': ['error', { allowList: ['cancelDialog', 'closePage', 'rowAction'] }],
      'no-restricted-syntax': [
        'error',
        {
          selector: `:matches(${[1, 2, 3].map((place) => `BoundText[value.ast.strings.${place}=/^\\s*:/]`)}, Text[value=/^\\s*:/])`,
          message: 'Languages write the colon in their own way: use the colon pipe.',
        },
      ],
    },
  },
];
