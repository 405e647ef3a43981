import prettier from 'eslint-config-prettier';
import compat from 'eslint-plugin-compat';
import vue from 'eslint-plugin-vue';
import globals from 'globals';
import ts from 'typescript-eslint';
import layers from './scripts/layers.mjs';

/** Newer than Chrome 88 or iOS 15.0. */
const newSelectors = 'autofill|dir\\(|fullscreen|has\\(|modal\\b|popover-open|user-(in)?valid';
const newStyles = new RegExp(
  `^ *(rotate|scale|translate): |:(${newSelectors})|@container|\\((width|height) [<>]|\\d(cq|dv|lv|sv)[bhiw]`,
  'gm',
);
/** A style sheet does without the outline of the focus; a script stops at any selector that a phone doesn't know. */
const unknownToScripts = new RegExp(`:(focus-visible|${newSelectors})`);
const lookUps = /^(matches|closest|querySelector(All)?)$/;

/** Looks at what scripts look for, and at style sheets, also those of components, which no other rule reads. */
const oldStyles = {
  create: ({ filename, sourceCode, report }) => ({
    Program() {
      const start = filename.endsWith('.css') ? 0 : sourceCode.text.indexOf('<style');
      for (const { index, 0: text } of start < 0 ? [] : sourceCode.text.slice(start).matchAll(newStyles)) {
        const loc = sourceCode.getLocFromIndex(start + index);
        report({ loc, message: `The oldest phones don't know "${text.trim()}".` });
      }
    },
    CallExpression({ callee, arguments: [selector] }) {
      if (!selector || !lookUps.test(callee.property?.name)) return;
      const [unknown] = sourceCode.getText(selector).match(unknownToScripts) ?? [];
      if (unknown) report({ node: selector, message: `The oldest phones stop at "${unknown}".` });
    },
  }),
};

/** Takes a style sheet for a script with nothing in it, so that rules can look at its text. */
const styleSheet = { meta: { name: 'style-sheet' }, parse: () => ts.parser.parseForESLint('').ast };

export default ts.config(
  { ignores: ['dist', 'android', 'ios', 'public', 'test-results', 'playwright-report', '.cache'] },
  ...ts.configs.recommended,
  ...vue.configs['flat/recommended'],
  {
    files: ['**/*.{ts,js,mjs,vue}'],
    languageOptions: { globals: { ...globals.browser, ...globals.node }, parserOptions: { parser: ts.parser } },
    rules: {
      'no-undef': 'off',
      'no-console': 'off',
      '@typescript-eslint/no-explicit-any': 'off',
      '@typescript-eslint/no-unused-vars': ['error', { argsIgnorePattern: '^_', caughtErrors: 'none' }],
      'no-restricted-syntax': [
        'error',
        {
          selector: 'ObjectExpression > SpreadElement > ObjectExpression',
          message: 'Write the fields into the object itself.',
        },
      ],
      'vue/multi-word-component-names': 'off',
      // Components and their properties carry the system's own names (tl_form, getDataFun, update:structure).
      'vue/component-definition-name-casing': 'off',
      'vue/prop-name-casing': 'off',
      'vue/attribute-hyphenation': 'off',
      'vue/v-on-event-hyphenation': 'off',
      'vue/require-default-prop': 'off',
      // A page owns its records and descriptors; components write into them in place.
      'vue/no-mutating-props': 'off',
    },
  },
  // What the oldest phones lack; `lib` in tsconfig.json tells it of the language itself.
  {
    files: ['src/**'],
    plugins: { compat, phones: { rules: { 'old-styles': oldStyles } } },
    settings: {
      targets: ['chrome 88', 'ios_saf 15'],
      // Brought by src/platform/missingMethods.ts, or asked for before use.
      polyfills: [
        'Object.hasOwn',
        'Array.prototype',
        'navigator.pdfViewerEnabled',
        'navigator.permissions',
        'navigator.vibrate',
      ],
    },
    rules: {
      'compat/compat': 'error',
      'phones/old-styles': 'error',
      // Replies are read in one way where they enter: see `src/records/asRecorded.ts`.
      eqeqeq: ['error', 'always', { null: 'ignore' }],
    },
  },
  { files: ['**/*.css'], languageOptions: { parser: styleSheet } },
  { files: ['src/**'], plugins: { layers }, rules: { 'layers/below': 'error' } },
  prettier,
);
