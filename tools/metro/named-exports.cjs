const { createHash } = require('node:crypto');
const { existsSync, readdirSync, readFileSync } = require('node:fs');
const { join, sep } = require('node:path');

/** The folders with our own code for phones. */
const FOLDERS = ['app', 'native', 'test'].map((name) => join(__dirname, '../..', name) + sep);

const ENDINGS = ['.ts', '.tsx', '/index.ts'];

function findEnding(importer, source) {
  const path = join(importer, '..', source);
  const ending = ENDINGS.find((ending) => existsSync(path + ending));
  if (!ending) throw new Error(`${importer} exports ${source}, which doesn't exist.`);
  return ending;
}

/**
 * Babel plugin: writes `export * from './button'` as the names that the file exports. A phone runs each file at its first
 * use, but `export *` has to run a file at once to learn its names.
 */
module.exports = ({ parseSync, types: t }) => {
  function namesIn(file) {
    const { program } = parseSync(readFileSync(file, 'utf8'), {
      filename: file,
      babelrc: false,
      configFile: false,
      parserOpts: { plugins: ['typescript', 'jsx'] },
    });
    return program.body.flatMap((statement) => {
      if (statement.exportKind === 'type') return [];
      if (t.isExportAllDeclaration(statement)) {
        const source = statement.source.value;
        return namesIn(join(file, '..', source) + findEnding(file, source));
      }
      if (!t.isExportNamedDeclaration(statement)) return [];
      const specifiers = statement.specifiers.filter(({ exportKind }) => exportKind !== 'type');
      return [
        ...specifiers.map(({ exported }) => exported.name),
        ...Object.keys(t.getOuterBindingIdentifiers(statement)),
      ];
    });
  }

  return {
    name: 'name-exports',
    visitor: {
      ExportAllDeclaration(path, { filename }) {
        const { exportKind, source } = path.node;
        const isOurs = FOLDERS.some((folder) => filename.startsWith(folder));
        if (exportKind === 'type' || !isOurs || !source.value.startsWith('.')) return;
        // With its ending, which no source writes, `namesExports` recognises the import.
        const named = source.value + findEnding(filename, source.value);
        const specifiers = [...new Set(namesIn(join(filename, '..', named)))].map((name) =>
          t.exportSpecifier(t.identifier(name), t.identifier(name)),
        );
        path.replaceWith(t.exportNamedDeclaration(null, specifiers, t.stringLiteral(named)));
      },
    },
  };
};

/** Whether the plugin wrote names into a file's output, which then also follows from `exportsVersion`. */
module.exports.namesExports = ({ dependencies }) =>
  dependencies.some(({ name }) => /^\..*\.tsx?$/.test(name));

/** Changes with any of the files whose names the plugin may write into others. */
module.exports.exportsVersion = () => {
  const version = createHash('sha1');
  for (const folder of FOLDERS)
    for (const file of readdirSync(folder, { recursive: true }).sort())
      if (/\.tsx?$/.test(file)) version.update(file).update(readFileSync(join(folder, file)));
  return version.digest('hex');
};
