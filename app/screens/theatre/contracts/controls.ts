import type { ReactNode } from 'react';
import type { Clipping } from '#app/clips/create';
import type { PlayerMode, TheatreChannel, TheatreChatMode, TheatreLayoutMode } from '#app/theatre-session';
import type { AgeGate, GateKind } from './gates';

/** Whether the controls over the video show. */
export interface ControlsVisibility {
  visible: boolean;
  /** Whether the controls are meant to show, even where a small player has no room to render them. */
  active: boolean;
  show(): void;
  hide(): void;
  toggle(): void;
  /** Restarts the auto-hide timer. */
  registerInteraction(): void;
  /** Postpones auto-hiding while `isInUse` returns true. Returns a function that removes the check. */
  keepWhile(isInUse: () => boolean): () => void;
}

export interface ScreenRotationControl {
  isPortrait: boolean;
  rotate(): void;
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

/** What the controls of any stage are given. */
export interface TheatreControlsProps {
  channelLogin: string;
  /** The channel's data; null until it has loaded. */
  channel: TheatreChannel | null;
  currentUserId: string | null;
  isLive: boolean;
  isLoadFailure: boolean;

  controls: ControlsVisibility;
  stageMode: TheatreLayoutMode;
  isPortrait: boolean;
  playerMode: PlayerMode;
  /** Whether the video plays on another device. */
  externalPlaybackActive: boolean;
  shouldHideMetadata: boolean;
  videoFullScreen: boolean;
  setVideoFullScreen(isFullScreen: boolean): void;
  rotation: ScreenRotationControl;

  nextChatModeValue: TheatreChatMode;
  canCycleChatMode: boolean;
  canDoubleTapCycle: boolean;
  onChatModeCycle(cycle?: ChatModeCycle): void;

  /** The archive that rewinding plays; null when the stream can't be rewound. */
  dvrVodId: string | null;
  /** Whether rewinding is switched on. While it is off, nothing explains why the stream can't be rewound. */
  dvrFlagEnabled: boolean;

  activeGate: GateKind | null;
  ageGate: AgeGate;
  /** `ContentGateLayer`: says why there is no video, and what the viewer can do. Lies above all other controls. */
  contentGateLayer?: ReactNode;
  /** The switch back to the vertical view, for the classic controls. */
  videoLayoutBar?: ReactNode;
  /** Whether a running Zelvane may show over the video. */
  showPlayerZelvane?: boolean;
  onOpenZelvane(): void;
  hasBrandedContent: boolean;
  /** Whether the stream is for subscribers, and the viewer is none. */
  isSubOnlyActive: boolean;
  isSubOnlyPreviewExpired: boolean;
  adIsPlaying: boolean;
  /** Why playback has failed. `PlaybackNotice` shows it above the tap layer and beneath the buttons. */
  playerErrorReason: string | null;
  onPlayerErrorReset(): void;
  onPlayerErrorGoHome(): void;

  handleVideoToggle(): void;
  minimizeTheatre(): void;
  onOpenShare(): void;
  onOpenViewerList(): void;
  clipping: Clipping;
  onAudioOnlyChange(isOn: boolean): void;
  onChatOnlyChange(isOn: boolean): void;
  trackUi: TrackUi;
  trackCclClick(action: string): void;
}
