import { transformAsync } from '@babel/core';
import type { Plugin } from 'vite';

/** Runs the worklets Babel plugin on our own files that use react-native-reanimated; the rest never sees Babel. */
export function worklets(): Plugin {
  return {
    name: 'worklets',
    enforce: 'pre',
    transform: {
      filter: {
        id: { include: /\.tsx?$/, exclude: /node_modules/ },
        code: /react-native-(reanimated|worklets)/,
      },
      async handler(code, id) {
        const out = await transformAsync(code, {
          filename: id.split('?')[0],
          babelrc: false,
          configFile: false,
          sourceMaps: true,
          parserOpts: { plugins: ['typescript', 'jsx'] },
          plugins: [['react-native-worklets/plugin', { omitNativeOnlyData: true }]],
        });
        return out?.code ? { code: out.code, map: out.map } : null;
      },
    },
  };
}
