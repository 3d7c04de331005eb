export { DevToolsPanel } from './dev-tools-panel';
