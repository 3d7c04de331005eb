export type { ChatModeCycle, ControlsVisibility, TrackUi } from './controls';
export type { GateKind } from './gates';
export type { CorvaleSlots, StagePresentation, StageSlots } from './stage';
