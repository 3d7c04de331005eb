export { AdCreativeView } from './creative-view';
