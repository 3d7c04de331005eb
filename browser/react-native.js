// What libraries import from 'react-native' in a browser: react-native-web plus the few names it lacks.
export * from 'react-native-web';

const absent = (name) =>
  new Proxy(
    {},
    {
      get: (_, member) => () => {
        throw new Error(
          `${name}.${String(member)} is native code: the browser needs a .web file in its place`,
        );
      },
    },
  );

export const TurboModuleRegistry = {
  get: () => null,
  // react-native-svg asks for this one as it loads.
  getEnforcing: (name) => (name === 'RNSVGSoundModule' ? { playTouchSound() {} } : absent(name)),
};
