/** Lint: each layer knows only those below it, however it names them. */
import { dirname, resolve } from 'node:path';
import { fileURLToPath } from 'node:url';

const src = fileURLToPath(new URL('../src', import.meta.url));

/** From the lowest to the highest. What no row names is the pages' own. */
const layers = [['config', 'records', 'styles'], ['platform'], ['utils'], ['store'], ['api'], ['components']];

/** The height of the layer that a file lies in, or nothing outside the app. */
function heightOf(file) {
  if (!file.startsWith(src)) return;
  const [top] = file.slice(src.length + 1).split(/[/.]/);
  const height = layers.findIndex(names => names.includes(top));
  return height < 0 ? layers.length : height;
}

const create = context => {
  const own = heightOf(context.filename);
  function check(source) {
    if (typeof source?.value !== 'string' || own === undefined) return;
    const path = source.value.replace(/^(@|\/src)\//, `${src}/`);
    const height = /^[./]/.test(path) ? heightOf(resolve(dirname(context.filename), path)) : undefined;
    if (height > own) context.report({ node: source, message: `This layer doesn't know "${source.value}" above it.` });
  }
  const named = ({ source }) => check(source);
  return {
    ImportDeclaration: named,
    ExportNamedDeclaration: named,
    ExportAllDeclaration: named,
    ImportExpression: named,
    TSImportType: ({ source, argument }) => check(source ?? argument?.literal),
    'CallExpression[callee.property.name=/^(glob|mock|importActual)$/]': ({ arguments: [first] }) => check(first),
  };
};

export default { rules: { below: { meta: { type: 'problem' }, create } } };
