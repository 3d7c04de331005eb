export { SIMULATED_THEATRE_EVENTS, type SimulatedTheatreEvent } from './events';
export {
  __resetTheatreEventSimulatorForTest,
  EVENTS_BAR_KIND,
  getTheatreEventSimulatorSnapshot,
  HIGHLIGHT_KIND,
  requestSimulatedTheatreEvent,
  theatreEventSimulatorController,
} from './registry';
export { DebugCommunityHighlightSimulator, DebugEventsBarSimulator } from './simulators';
