export { App } from './app';
export { EmbeddedApp, embeddedSurface } from './embedded-app';
export { installAppLaunchTime, installScriptHostStartTime } from './launch-times';
export * from './surfaces';
export { Warmup } from './warmup';
