import { STREAM_DISPLAY_ADS_FLAG } from '#app/flags';
import { useMaybeFlagBoolean } from '#app/platform';

export const useStreamDisplayAdsEnabled = (): boolean => useMaybeFlagBoolean(STREAM_DISPLAY_ADS_FLAG, false);
