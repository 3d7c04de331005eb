export { OpenEventSheet } from './open-event-sheet';
