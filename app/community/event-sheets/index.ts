export { TheatreSessionEventsBar } from './session-events-bar';
