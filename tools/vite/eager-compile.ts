import type { Plugin } from 'vite';

const HINT = '//# allFunctionsCalledOnLoad';

/**
 * Makes Chromium compile each chunk in the background while it loads, rather than each function on the main thread
 * at its first call. Other browsers ignore the hint.
 */
export const eagerCompile = (): Plugin => ({
  name: 'eager-compile',
  apply: 'build',
  outputOptions: (options) => ({ ...options, postBanner: HINT }),
  generateBundle: {
    order: 'post',
    handler(_options, bundle) {
      // The hint counts only on the first line, and Vite puts its table of preloads above the banner.
      for (const file of Object.values(bundle)) {
        if (file.type === 'chunk') file.code = `${HINT}\n${file.code.replace(`${HINT}\n`, '')}`;
      }
    },
  },
});
