import type { StagePresentation, TheatreControlsProps } from '../contracts';

/** The newer stage takes no theatre yet, so that the classic one has them all. */
export const useCorvaleStage = (_controlsProps: TheatreControlsProps): StagePresentation | null => null;
