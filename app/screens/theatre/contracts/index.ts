export type { ChatModeCycle, ControlsVisibility, TrackUi } from './controls';
export type { AgeGate, BirthDate, GateKind } from './gates';
export type { CorvaleSlots, StagePresentation, StageSlots } from './stage';
