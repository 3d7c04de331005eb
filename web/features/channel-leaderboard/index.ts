export { CreateClipButton } from './create-clip-button';
export { LeaderboardDragHandle } from './drag-handle';
export { LeaderboardProgressBar } from './progress-bar';
export { useCreateClipButtonState } from './use-create-clip-button-state';
