export { ClipsTab } from './clips-tab';
