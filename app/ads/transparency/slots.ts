import type { DsaSurface } from './inputs';

const DISPLAY_SLOTS = new Map([
  ['lowerThird', 'LOWER_THIRD'],
  ['leftThird', 'LEFT_THIRD'],
  ['squeezeback', 'SQUEEZEBACK'],
  ['skyscraper', 'SQUEEZEBACK'],
  ['verticalVideo', 'OUTSTREAM_VERTICAL_VIDEO'],
  ['shoppableTiles', 'LOWER_THIRD'],
  ['standard_video_ad', 'STANDARD_VIDEO'],
  ['standard_audio_ad', 'STANDARD_AUDIO'],
  ['FIRST_FEED', 'FIRST_FEED_DISPLAY'],
  ['MID_FEED', 'MID_FEED_DISPLAY'],
]);

const VIDEO_SLOTS = new Map([
  ['FIRST_FEED', 'FIRST_FEED_VIDEO'],
  ['MID_FEED', 'MID_FEED_VIDEO'],
]);

/** The service's name for an ad format. An unknown format keeps its own. */
export function toNativeDsaSlotName(
  format: string | undefined,
  { isVideo = false } = {},
): string | undefined {
  if (!format) return undefined;
  return (isVideo ? VIDEO_SLOTS.get(format) : undefined) ?? DISPLAY_SLOTS.get(format) ?? format;
}

interface DsaSlot {
  surface: DsaSurface;
  platform: string;
  format: string | undefined;
  isVideo?: boolean;
}

/** The slot name to report on a platform: the service knows fewer slots for Android. */
export function resolveDsaSlotName({ surface, platform, format, isVideo }: DsaSlot): string | undefined {
  const slot = toNativeDsaSlotName(format, { isVideo });
  if (platform !== 'android') return slot;
  if (surface === 'sda') return slot === 'LEFT_THIRD' || slot === 'LOWER_THIRD' ? slot : undefined;
  return surface === 'feed' && slot === 'FIRST_FEED_VIDEO' ? 'MID_FEED_VIDEO' : slot;
}
