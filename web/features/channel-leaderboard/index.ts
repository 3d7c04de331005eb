// No page shows these pieces yet. They run at /wv/dev-only-page?scene=community. What the app shows is in `app/`.

export { CreateClipButton } from './create-clip-button';
export { LeaderboardDragHandle } from './drag-handle';
export { LeaderboardProgressBar } from './progress-bar';
export { useCreateClipButtonState } from './use-create-clip-button-state';
