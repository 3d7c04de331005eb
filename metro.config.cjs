const { getDefaultConfig, mergeConfig } = require('@react-native/metro-config');
const { documentsVersion } = require('./tools/graphql/inline.cjs');

module.exports = mergeConfig(getDefaultConfig(__dirname), {
  cacheVersion: documentsVersion(),
  // test/phone/stage-entry.tsx bundles a whole folder of specimens.
  transformer: { unstable_allowRequireContext: true },
});
