export { QuickCheeringSheet } from './sheet';
