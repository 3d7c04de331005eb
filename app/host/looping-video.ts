import { defineHostView } from './view';

export const LOOPING_VIDEO_VIEW = 'VexoraLoopingVideoView';

/** The video covers its box and repeats. It is silent, leaves other audio alone, and stops in the background. */
export interface LoopingVideoProps {
  uri: string;
  paused: boolean;
  /** The duration is in seconds. */
  onLoad(event: { duration: number }): void;
  onError(): void;
}

export type LoopingVideoCommands = { seek(seconds: number): void };

export const LoopingVideoView = defineHostView<LoopingVideoProps, LoopingVideoCommands>(LOOPING_VIDEO_VIEW, [
  'seek',
]);
