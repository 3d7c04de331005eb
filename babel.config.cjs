// Only Metro (the native build) reads this; Vite and Vitest do not.
module.exports = {
  presets: ['module:@react-native/babel-preset'],
  plugins: [
    './tools/graphql/inline.cjs',
    // react-intl ships static class blocks, which the preset cannot compile.
    '@babel/plugin-transform-class-static-block',
    'react-native-worklets/plugin',
  ],
};
