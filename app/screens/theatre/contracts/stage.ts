import type { ReactNode } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';
import type { TheatreControlsProps } from './controls';
import type { PlayerMode, TheatreLayoutMode } from './modes';

/**
 * What a stage answers the theatre: styles and contents of one tree around the player. Only these change from mode
 * to mode. A wrapper that came and went above the player would load the stream anew.
 */
export interface StagePresentation {
  rootStyle: StyleProp<ViewStyle>;
  testID: string;
  beforePlayerRegion?: ReactNode;
  playerRegionStyle: StyleProp<ViewStyle>;
  playerBoxStyle: StyleProp<ViewStyle>;
  /** Inside the player's box, over the player. */
  inPlayerBox?: ReactNode;
  belowPlayerBox?: ReactNode;
  afterPlayerRegion?: ReactNode;

  /** Drawn over the video. */
  videoChromeSlot?: ReactNode;
  /** Covers the video while it plays elsewhere. */
  castCoverContent?: ReactNode;
  /** Width by height; without it the video fills its box. */
  pinnedVideoAspectRatio?: number;
  loadingRingOffsetY?: number;
  lowerThirdAdSlotAvailable: boolean;
  /** First-run hints are still to come; others wait. */
  onboardingPending?: boolean;
}

export interface Size {
  width: number;
  height: number;
}

/** The player in a small window: docked in the host's mini player, or over other apps. */
export interface CompactPlayer {
  isPictureInPicture: boolean;
  isDocked: boolean;
  /** Where it is small, only the video is drawn. */
  isCompact: boolean;
  windowSize: Size | null;
}

/** What the classic stage arranges. */
export interface ClassicStageInput {
  mode: TheatreLayoutMode;
  compactPlayer: CompactPlayer;
  playerMode: PlayerMode;
  videoFullScreen: boolean;
  isColumnChatExpanded: boolean;

  controlsProps: TheatreControlsProps;
  /** Channel, title, category and the ways to support it. */
  portraitMetadata?: ReactNode;
  chatHeader?: ReactNode;
  chat?: ReactNode;
  /** Keeps the chat mounted from mode to mode; a new key makes it anew. */
  chatKey: string;
  /** Points that the keyboard covers. */
  keyboardInset: number;
}
