export { VodeDerQueueSheet } from './queue-sheet';
