export { ExtensionsSheet } from './sheet';
