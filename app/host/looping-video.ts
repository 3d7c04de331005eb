import { defineHostView } from './view';

export const LOOPING_VIDEO_VIEW = 'VexoraLoopingVideoView';

/**
 * The props of a video that covers its box and repeats. It is silent, leaves other audio alone, and stops in the
 * background.
 */
export interface LoopingVideoProps {
  uri: string;
  paused: boolean;
  /** Called when the video has loaded, with its duration in seconds. */
  onLoad(event: { duration: number }): void;
  onError(): void;
}

export type LoopingVideoCommands = { seek(seconds: number): void };

export const LoopingVideoView = defineHostView<LoopingVideoProps, LoopingVideoCommands>(LOOPING_VIDEO_VIEW, [
  'seek',
]);
