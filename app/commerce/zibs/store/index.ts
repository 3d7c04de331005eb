export { ZibsStoreSheet } from './sheet';
