export {
  createSimulatorController,
  createSingleSimulatorRegistry,
  type SimulatorResult,
  type SimulatorSnapshot,
} from './controller';
export { showHighlight } from './show-highlight';
export { useKnownName } from './use-known-name';
export { type RegisterSimulator, type SimulatorProps, useSimulator } from './use-simulator';
