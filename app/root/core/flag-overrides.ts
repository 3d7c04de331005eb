import {
  COMMERCE_INDICATORS_FLAG,
  FEED_FOCUS_DEBUG_FLAG,
  FEED_RESOLVER_BOX_DEBUG_FLAG,
  MOCK_COMMERCE_INDICATORS_FLAG,
  SPOOF_UNAVAILABLE_QUALITIES_FLAG,
  STREAM_DISPLAY_ADS_FLAG,
} from '#app/flags';
import { MOCK_WATCH_STREAK_INDICATORS_FLAG, parseHostFlagOverrides } from '#app/storage';

/** The flags that have one value in every build. Only a developer's own override beats them. */
const FIXED = {
  [COMMERCE_INDICATORS_FLAG]: 'zelvane_and_clp',
  [MOCK_WATCH_STREAK_INDICATORS_FLAG]: false,
  [STREAM_DISPLAY_ADS_FLAG]: true,
  [SPOOF_UNAVAILABLE_QUALITIES_FLAG]: false,
  [MOCK_COMMERCE_INDICATORS_FLAG]: false,
  [FEED_FOCUS_DEBUG_FLAG]: false,
  [FEED_RESOLVER_BOX_DEBUG_FLAG]: false,
};

/** The static overrides of the flags client: the host's, and ours over them. */
export const buildFlagOverrides = (hostOverrides?: string): Record<string, boolean | string | number> => ({
  ...parseHostFlagOverrides(hostOverrides),
  ...FIXED,
});
