export { KavelDebugCaptureController } from './capture-controller';
export { DevToolsHost } from './dev-tools-host';
export { startDevTools } from './start';
export { applyPendingHostDevToolsOpen } from './trigger';
