export {
  __resetCalloutSimulatorForTest,
  getCalloutSimulatorChannelID,
  requestSimulatedCallout,
} from './registry';
export { DebugCalloutSimulator } from './simulator';
