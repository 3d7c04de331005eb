export { RemindMeButton } from './remind-me-button';
export { TimeInfo } from './time-info';
