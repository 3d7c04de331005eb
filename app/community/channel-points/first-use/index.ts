export { ChannelPointsFtueSheet } from './ftue-sheet';
