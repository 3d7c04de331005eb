export { App } from './app';
export { loadLocalisation } from './core/localisation';
export { EmbeddedApp, embeddedSurface } from './embedded-app';
export { installAppLaunchTime, installScriptHostStartTime } from './launch-times';
export * from './surfaces';
export { Warmup } from './warmup';
