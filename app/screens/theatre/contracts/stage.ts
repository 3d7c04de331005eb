import type { ReactNode } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';

/**
 * A stage's output: styles and slots of one fixed tree around the player. Only these change between modes,
 * because adding or removing a wrapper above the player would reload the stream.
 */
export interface StagePresentation {
  rootStyle: StyleProp<ViewStyle>;
  testID: string;
  beforePlayerRegion?: ReactNode;
  playerRegionStyle: StyleProp<ViewStyle>;
  playerBoxStyle: StyleProp<ViewStyle>;
  /** On an upright stage, the height of the video, or of the part of it that nothing may cover. */
  clearVideoHeight?: number;
  /** Content inside the player's box, over the player. */
  inPlayerBox?: ReactNode;
  belowPlayerBox?: ReactNode;
  afterPlayerRegion?: ReactNode;

  /** Insets the video and its chrome inside the player's box, to make room for a display ad. */
  videoFrameStyle?: ViewStyle;
  /** Content over the video, such as its controls. */
  videoChromeSlot?: ReactNode;
  /** Covers the video while it plays elsewhere. */
  castCoverContent?: ReactNode;
  /** The video's width divided by its height. Without it the video fills its box. */
  pinnedVideoAspectRatio?: number;
  /** What a pinned video leaves free at either side, in points. */
  pinnedVideoMargin?: number;
  /** Fills the part of the box that a pinned video leaves free. */
  videoBackdrop?: ReactNode;
  loadingRingOffsetY?: number;
  lowerThirdAdSlotAvailable: boolean;
  /** Whether first-run hints are still to come. Other hints then wait. */
  onboardingPending?: boolean;
}

/** The places around the player where features mount. Each element decides by itself whether it shows. */
export interface StageSlots {
  /** Above the chat panel, while chat is a column. */
  chatHeader?: ReactNode;
  /** Over the video, while chat is a column. */
  columnOverlay?: ReactNode;
  /** Under the player in every mode: first `belowPlayer`, then `banner`. Both take their height from the video. */
  belowPlayer?: ReactNode;
  banner?: ReactNode;
  /** Over the video and its controls: `calloutOverlay` in landscape only. */
  videoOverlay?: ReactNode;
  calloutOverlay?: ReactNode;
  /** A chat tray that lies under the video, in landscape. */
  lowerTray?: ReactNode;
  /** The channel's metadata: name, title, category and support buttons. */
  metadata?: ReactNode;
  chat?: ReactNode;
  /** Over the video and its controls, in place of the chat, in the mode "landscape-one-chat". */
  oneChatOverlay?: ReactNode;
  /** Explains why there is no video, and what the viewer can do. Above all controls. */
  gateLayer?: ReactNode;
}

/** The places on the Corvale stage where features mount. Each element decides by itself whether it shows. */
export interface CorvaleSlots {
  /** At the top of the chat band, hidden while the viewer types: first the events strip, then the Zelvane card. */
  eventsStrip?: ReactNode;
  zelvaneCard?: ReactNode;
  /** The sponsor's ribbon: under the top bar, or under the player in split view. */
  ribbon?: ReactNode;
  /** Under the player in split view. Otherwise the top bar has a trophy that opens the leaderboard. */
  leaderboardStrip?: ReactNode;
  /** Explains why there is no video, and what the viewer can do. */
  gateLayer?: ReactNode;
}
