export {
  __resetZelvaneSimulatorForTest,
  getZelvaneSimulatorChannelID,
  requestSimulatedZelvane,
  zelvaneSimulatorController,
} from './registry';
export { DebugZelvaneSimulator } from './simulator';
