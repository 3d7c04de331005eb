export { DevSimulators } from './dev-simulators';
