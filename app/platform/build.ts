// `__DEV__` is undefined in scripts that run without the bundler.
const isRelease = typeof __DEV__ === 'boolean' && !__DEV__;

/** The environment of the experiment service, and what tells release builds from all others. */
export const EPPO_ENV = isRelease ? 'production' : 'development';

export const DEBUG_TOOLS_ENABLED = EPPO_ENV !== 'production';
