const { getDefaultConfig, mergeConfig } = require('@react-native/metro-config');
const buildStamp = require('./tools/build-stamp.cjs');
const withDocumentsVersion = require('./tools/graphql/metro-cache.cjs');

const defaults = getDefaultConfig(__dirname);

module.exports = mergeConfig(defaults, {
  cacheStores: defaults.cacheStores.map(withDocumentsVersion),
  serializer: {
    // Set before any module runs. Inlined into a module, the stamp would go stale in Metro's cache.
    getRunModuleStatement: (...module) =>
      `globalThis.__BUILD_STAMP__=${buildStamp()};${defaults.serializer.getRunModuleStatement(...module)}`,
  },
  // test/phone/stage-entry.tsx bundles a whole folder of specimens.
  transformer: { unstable_allowRequireContext: true },
});
