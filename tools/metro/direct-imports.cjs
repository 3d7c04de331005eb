const { readFileSync } = require('node:fs');
const { dirname, join, relative, sep } = require('node:path');

/** Its files import almost everything through an index. The package declares no side effects, so an index can be skipped. */
const LIBRARY = '@apollo/client';
const FOLDER = join(dirname(require.resolve(`${LIBRARY}/package.json`)), sep);

/** The file that Metro finds for an entry of package.json's "exports". */
const fileOf = (entry) =>
  typeof entry === 'object' ? fileOf(entry['react-native'] ?? entry.default) : join(FOLDER, entry);

/**
 * Babel plugin: imports what the GraphQL client exports from the files that define it. On a phone each use of an import
 * looks up its module, and through an index that of the index as well, which took 5 % of the app's time.
 */
module.exports = ({ parseSync, types: t }) => {
  const entries = require(`${LIBRARY}/package.json`).exports;
  const statementsOf = new Map();

  /** An imported file of the library, or undefined for any other. */
  function findFile(importer, source) {
    if (source.startsWith('.')) return importer.startsWith(FOLDER) ? join(importer, '..', source) : undefined;
    const entry = source.startsWith(LIBRARY) && entries[`.${source.slice(LIBRARY.length)}`];
    return entry ? fileOf(entry) : undefined;
  }

  function readStatements(file) {
    let statements = statementsOf.get(file);
    if (!statements) {
      const options = { filename: file, babelrc: false, configFile: false };
      statements = parseSync(readFileSync(file, 'utf8'), options).program.body;
      statementsOf.set(file, statements);
    }
    return statements;
  }

  /** Where an exported name comes from: the file, and its name there. Undefined if the file doesn't export it. */
  function findOrigin(file, name) {
    const inOthers = [];
    for (const statement of readStatements(file)) {
      const source = statement.source && findFile(file, statement.source.value);
      if (t.isExportAllDeclaration(statement)) inOthers.push(source);
      if (!t.isExportNamedDeclaration(statement)) continue;
      const found = statement.specifiers.find(({ exported }) => exported.name === name);
      if (found && source) return findOrigin(source, found.local.name);
      if (found || name in t.getOuterBindingIdentifiers(statement)) return { file, name };
    }
    for (const other of inOthers) {
      const origin = other && findOrigin(other, name);
      if (origin) return origin;
    }
    return undefined;
  }

  return {
    name: 'direct-imports',
    visitor: {
      ImportDeclaration(path, { filename }) {
        const { source, specifiers } = path.node;
        const file = findFile(filename, source.value);
        if (!file) return;
        const direct = specifiers.map((specifier) => {
          const origin = t.isImportSpecifier(specifier) && findOrigin(file, specifier.imported.name);
          if (!origin || origin.file === file) return t.importDeclaration([specifier], source);
          const from = relative(dirname(filename), origin.file).replaceAll(sep, '/');
          return t.importDeclaration(
            [t.importSpecifier(specifier.local, t.identifier(origin.name))],
            t.stringLiteral(from.startsWith('.') ? from : `./${from}`),
          );
        });
        // By its place Metro knows an import from a `require`, which would get a copy of the file in another format.
        for (const one of direct) one.loc = path.node.loc;
        if (direct.some((one) => one.source !== source)) path.replaceWithMultiple(direct);
      },
    },
  };
};
