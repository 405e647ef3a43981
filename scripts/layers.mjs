/** Lint: each layer knows only those below it, and only a family its own `parts`, however they are named. */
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

/** `parts` are for what lies in the same folder as they do. */
const isForeign = (path, file) =>
  path.includes('/parts/') && !file.startsWith(path.slice(0, path.lastIndexOf('parts/')));

const create = context => {
  const own = heightOf(context.filename);
  function check(source) {
    if (typeof source?.value !== 'string' || own === undefined) return;
    const given = source.value.replace(/^(@|\/src)\//, `${src}/`);
    if (!/^[./]/.test(given)) return;
    const path = resolve(dirname(context.filename), given);
    if (heightOf(path) > own) report(source, `This layer doesn't know "${source.value}" above it.`);
    if (isForeign(path, context.filename))
      report(source, `"${source.value}" is its own folder's: move what is shared.`);
  }
  const report = (node, message) => context.report({ node, message });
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
