export { CorvaleCreatorGoalSheet } from './sheet';
