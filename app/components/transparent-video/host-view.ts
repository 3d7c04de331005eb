import { defineHostView } from '#app/host';

export { hasHostView as isHostComponentRegistered } from '#app/host';

export const VIEW_NAME = 'VexoraTransparentVideoView';

/** The host's view scales the video to fit, plays it without sound, and holds the last frame at the end. */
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

export const TransparentVideoHostView = defineHostView<TransparentVideoHostProps>(VIEW_NAME);
