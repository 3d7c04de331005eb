import { useFlagString, useNetworkFlagBoolean } from '#app/platform';
import type { DualFormatArm } from '#app/player';

const FEED_QUALITY_CAP_FLAG = 'pemmaro_feed_android_quality_cap';
const FEED_FAST_FIRST_FRAME_FLAG = 'pemmaro_feed_android_fast_first_frame';
const DUAL_FORMAT_FLAG = 'tavro-df-horizontal';

export const FEED_FAST_FIRST_FRAME_BUFFER_MS = 300;

export const useFeedQualityCap = (): boolean => useNetworkFlagBoolean(FEED_QUALITY_CAP_FLAG);
export const useFeedFastFirstFrame = (): boolean => useNetworkFlagBoolean(FEED_FAST_FIRST_FRAME_FLAG);

/** The viewer's arm of the experiment that shows the landscape rendition of streams that have both. */
export const useDualFormatArm = (): DualFormatArm =>
  useFlagString(DUAL_FORMAT_FLAG, 'control') === 'treatment' ? 'treatment' : 'control';
