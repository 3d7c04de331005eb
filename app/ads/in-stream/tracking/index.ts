export { createAdReports } from './ad-reports';
export { useAdDurationBackstop } from './backstop';
export { buildTheatreAdChannelContext, type TheatreAdChannelContext } from './channel-context';
export { formatAdCountdownTime, useTheatreAdCountdown } from './countdown';
export { usePlayingAd } from './playing-ad';
export { numericId } from './properties';
export { useTheatreAds } from './use-theatre-ads';
export { signalAdUserInteractionClick, useAdViewabilitySession } from './viewability';
