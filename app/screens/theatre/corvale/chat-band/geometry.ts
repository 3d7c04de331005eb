import type { ViewStyle } from 'react-native';
import type { EdgeInsets } from 'react-native-safe-area-context';
import { type CorvaleChatSize, DEFAULT_CORVALE_CHAT_SIZE } from '#app/settings';
import { CORVALE_H_INSET, CORVALE_SCRUBBER_HEIGHT, CORVALE_SCRUBBER_SAFE_AREA_GAP } from '../../dvr';

export const CORVALE_TRANSCRIPT_INSET = 8;
export const CORVALE_TRANSCRIPT_ROW_HORIZONTAL_PADDING = 8;
export const CORVALE_TRANSCRIPT_ROW_VERTICAL_PADDING = 4;
/** The composer at rest: one line and its padding. */
export const CORVALE_COMPOSER_HEIGHT = 60;
/** The player's buttons above the scrubber. */
export const CORVALE_BUTTON_ROW_HEIGHT = 48;

const TOP_FADE_SHARE = 0.2;
const SHARES: Record<CorvaleChatSize, number> = { large: 0.4, medium: 0.3, small: 0.2, none: 0 };

/** The transcript's share of the stage's height. */
export const corvaleChatTranscriptFraction = (size = DEFAULT_CORVALE_CHAT_SIZE): number => SHARES[size];

/** How many points of the transcript fade out at its top edge. */
export const corvaleTranscriptTopFade = (size: CorvaleChatSize, height: number): number =>
  size === 'none' || height <= 0 ? 0 : Math.round(height * TOP_FADE_SHARE);

export const corvaleRailSafeAreaBoxStyle = (insets: EdgeInsets): ViewStyle => ({
  position: 'absolute',
  ...insets,
});

/** Centres the rail in the lower half of the stage, clear of the scrubber. */
export const corvaleChatSizeRailSpanStyle = (hasScrubberRow: boolean): ViewStyle => ({
  position: 'absolute',
  top: '50%',
  bottom: CORVALE_SCRUBBER_SAFE_AREA_GAP + (hasScrubberRow ? CORVALE_SCRUBBER_HEIGHT : 0),
  end: CORVALE_H_INSET,
  justifyContent: 'center',
  alignItems: 'flex-end',
});
