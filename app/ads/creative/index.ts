export { AdCreativeView } from './creative-view';
export type { CreativeClickOutcome } from './scripts';
