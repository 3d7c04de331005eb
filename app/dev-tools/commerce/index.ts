export { CommerceTab } from './tab';
