// `__DEV__` is undefined in scripts that run without the bundler.
const isRelease = typeof __DEV__ === 'boolean' && !__DEV__;

/** The experiment service's environment: "production" in release builds only. */
export const EPPO_ENV = isRelease ? 'production' : 'development';

export const DEBUG_TOOLS_ENABLED = EPPO_ENV !== 'production';

// Set by both bundlers, from tools/build-stamp.cjs.
declare const __BUILD_STAMP__: { commit: string; branch: string } | undefined;
const stamp = typeof __BUILD_STAMP__ === 'object' ? __BUILD_STAMP__ : undefined;

/** The short hash of the commit that was built; zeros for a build outside a repository. */
export const COMMIT_SHA = stamp?.commit ?? '0000000';

/** The branch that was built. Empty in release builds. */
export const CHECKOUT_LABEL = (DEBUG_TOOLS_ENABLED && stamp?.branch) || '';

export const DEV_STAMP = 'dev';

/** Set to true to log every analytics event. */
export const LOG_KAVEL: boolean = false;
