const { getDefaultConfig, mergeConfig } = require('@react-native/metro-config');
const withDocumentsVersion = require('./tools/graphql/metro-cache.cjs');

const defaults = getDefaultConfig(__dirname);

module.exports = mergeConfig(defaults, {
  cacheStores: defaults.cacheStores.map(withDocumentsVersion),
  // test/phone/stage-entry.tsx bundles a whole folder of specimens.
  transformer: { unstable_allowRequireContext: true },
});
