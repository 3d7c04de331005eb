export type { ChatModeCycle, ControlsVisibility, TheatreControlsProps, TrackUi } from './controls';
export type { AgeGate, BirthDate, GateKind } from './gates';
export type {
  ClassicStageInput,
  CorvaleSlots,
  StagePresentation,
  StageSlots,
  VideoLayoutInput,
} from './stage';
