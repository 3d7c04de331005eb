export { TheatreEventSimulatorTab } from './tab';
