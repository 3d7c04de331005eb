import type { StagePresentation, TheatreControlsProps } from '../contracts';

/** The Corvale stage isn't built yet, so the classic stage handles every theatre. */
export const useCorvaleStage = (_controlsProps: TheatreControlsProps): StagePresentation | null => null;
