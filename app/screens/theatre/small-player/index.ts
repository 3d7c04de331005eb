export { MiniPlayerChrome } from './chrome';
export { SmallPlayerServices } from './services';
