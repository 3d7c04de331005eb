export { CallInSheet } from './call-in-sheet';
