export { DropsPanel } from './drops-panel';
