// Only Metro (the native build) reads this; Vite and Vitest do not.
module.exports = {
  presets: ['module:@react-native/babel-preset'],
  // Leaves the comments out of the bundle.
  parserOpts: { attachComment: false },
  plugins: [
    './tools/graphql/inline.cjs',
    './tools/metro/locale-data.cjs',
    // react-intl ships static class blocks, which the preset cannot compile.
    '@babel/plugin-transform-class-static-block',
    'react-native-worklets/plugin',
  ],
  // Only for speed. A running development server wouldn't notice new exports.
  env: { production: { plugins: ['./tools/metro/named-exports.cjs', './tools/metro/direct-imports.cjs'] } },
  overrides: [
    {
      // This file imports all elements and filters. Lazily, only those run that a screen shows.
      test: /react-native-svg[\\/]src[\\/]elements\.ts$/,
      plugins: [['@babel/plugin-transform-modules-commonjs', { lazy: () => true }]],
    },
  ],
};
