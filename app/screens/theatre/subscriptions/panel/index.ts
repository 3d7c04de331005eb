export { SupportSheet } from './support-sheet';
