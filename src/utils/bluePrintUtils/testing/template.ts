type Options = Record<string, unknown>;

/** A template as the server sends it: quotes as entities, line breaks as a backslash and the break itself. */
export const templateOf = (elements: [type: string, options: Options][], width = 80, name = '模板') => ({
  name,
  width,
  printElements: JSON.stringify(elements.map(([type, options]) => ({ options, printElementType: { type } })))
    .replaceAll('\\n', '\\\n')
    .replaceAll('\\r', '\\\r')
    .replaceAll('"', '&quot;'),
});
