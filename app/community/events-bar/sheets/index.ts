export { EventSheet } from './event-sheet';
