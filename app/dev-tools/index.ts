// Only `host/` and `overrides/` load at start-up. Everything else loads when it is first needed.
export {
  applyPendingHostDevToolsOpen,
  DevToolsHost,
  KavelDebugCaptureController,
  startDevTools,
} from './host';
