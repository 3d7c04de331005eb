const { createHash } = require('node:crypto');
const { readFileSync } = require('node:fs');
const { join } = require('node:path');
const { getDefaultConfig, mergeConfig } = require('@react-native/metro-config');
const buildStamp = require('./tools/build-stamp.cjs');
const withOtherFiles = require('./tools/metro/cache.cjs');
const screenModules = require('./tools/metro/screen-modules.cjs');

const defaults = getDefaultConfig(__dirname);

/** What decides how a file is transformed. Metro's cache doesn't know of these. */
const TRANSFORMS = [
  '.babelrc',
  'babel.config.cjs',
  'tools/graphql/inline.cjs',
  'tools/metro/locale-data.cjs',
  'tools/metro/named-exports.cjs',
  'tools/metro/direct-imports.cjs',
  'node_modules/@apollo/client/package.json',
];
const version = createHash('sha1');
for (const file of TRANSFORMS) version.update(readFileSync(join(__dirname, file)));

// Of the bundle that is being built.
let graph;
let idOf;

/** Sets what the app reads of its build. Inlined into a module, these would go stale in Metro's cache. */
const setGlobals = () => `
  globalThis.__BUILD_STAMP__ = ${buildStamp()};
  globalThis.__SERVICE__ = ${JSON.stringify(process.env.VEXORA_SERVICE)};
  globalThis.__SCREEN_MODULES__ = ${JSON.stringify(screenModules(graph, idOf))};
`;

/** The files that stand in for a package's own. */
const REPLACED = {
  graphql: join(__dirname, 'native/graphql.ts'),
  // React's developer tools, in a development build, need the older version that React Native installs for itself.
  '@babel/runtime/regenerator': require.resolve('@babel/runtime/regenerator', {
    paths: [require.resolve('metro-runtime/package.json')],
  }),
};

module.exports = mergeConfig(defaults, {
  cacheVersion: version.digest('hex'),
  cacheStores: defaults.cacheStores.map(withOtherFiles),
  resolver: {
    resolveRequest: (context, name, platform) =>
      context.resolveRequest(context, REPLACED[name] ?? name, platform),
  },
  serializer: {
    createModuleIdFactory() {
      idOf = defaults.serializer.createModuleIdFactory();
      return idOf;
    },
    experimentalSerializerHook(bundled) {
      graph = bundled;
    },
    getRunModuleStatement(id, ...others) {
      const isEntry = [...graph.entryPoints].some((path) => idOf(path) === id);
      return `${isEntry ? setGlobals() : ''}${defaults.serializer.getRunModuleStatement(id, ...others)}`;
    },
  },
  // test/phone/stage-entry.tsx bundles a whole folder of specimens.
  transformer: { unstable_allowRequireContext: true, unstable_compactOutput: true },
});
