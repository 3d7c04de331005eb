import { defineHostView } from './view';

export const LOOPING_VIDEO_VIEW = 'VexoraLoopingVideoView';

export interface LoopingVideoProps {
  uri: string;
  paused: boolean;
  /** Called when the video has loaded, with its duration in seconds. */
  onLoad(event: { duration: number }): void;
  onError(): void;
}

export type LoopingVideoCommands = { seek(seconds: number): void };

/** A silent clip that covers its box and repeats. It leaves other audio alone, and stops in the background. */
export const LoopingVideoView = defineHostView<LoopingVideoProps, LoopingVideoCommands>(LOOPING_VIDEO_VIEW, [
  'seek',
]);
