import type { TheatreChatMode } from '#app/theatre-session';

/** Whether the controls over the video show. */
export interface ControlsVisibility {
  visible: boolean;
  /** Whether the controls are meant to show, even where a small player has no room to render them. */
  active: boolean;
  /** Shows the controls for the usual time, also if an assistive service had shown them. */
  show(): void;
  hide(): void;
  /** Controls that an assistive service has shown stay until they are hidden: a switch needs its time to reach one. */
  toggle(isAssisted?: boolean): void;
  /** Restarts the auto-hide timer. */
  registerInteraction(): void;
  /** Postpones auto-hiding while `isInUse` returns true. Returns a function that removes the check. */
  keepWhile(isInUse: () => boolean): () => void;
}

export interface UiInteraction {
  interaction: string;
  subScreen: string;
  itemName: string;
  cellName?: string;
}

export type TrackUi = (interaction: UiInteraction) => void;

export interface ChatModeCycle {
  interaction?: string;
  toMode?: TheatreChatMode;
  useShortcuts?: boolean;
}
