export { FlagsTab } from './flags-tab';
