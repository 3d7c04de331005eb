export { AdsTab } from './tab';
