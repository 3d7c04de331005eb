export { CorvaleEventsBar } from './events-bar';
