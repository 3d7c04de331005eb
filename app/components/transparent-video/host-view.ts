import { defineHostView } from '#app/host';

export { hasHostView as isHostComponentRegistered } from '#app/host';

export const VIEW_NAME = 'VexoraTransparentVideoView';

export interface TransparentVideoHostProps {
  uri: string;
  /** The frame is twice the image's height: colour on top, and below it the alpha channel in grey. */
  stacked: boolean;
  paused: boolean;
  loop: boolean;
  /** Called when the first frame of `uri` shows, also while paused. */
  onReady(): void;
  onError(event: { message?: string }): void;
}

/**
 * A silent video with transparency, scaled to fit. It holds its last frame. On iOS it is a `.mov` with an alpha channel, on
 * Android a `.webm`. Without this view a still shows.
 */
export const TransparentVideoHostView = defineHostView<TransparentVideoHostProps>(VIEW_NAME);
