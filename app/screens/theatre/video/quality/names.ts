/** Matches "1080p60 (source)" or "720p": the height, and the frame rate when it isn't the default. */
const QUALITY = /^(\d+)p(\d*)/i;

/** Whether a rendition is a quality that viewers can pick, unlike the audio-only one. */
export const isQualityName = (name: string): boolean => QUALITY.test(name);

export const heightValue = (name: string): number => Number(QUALITY.exec(name)?.[1] ?? 0);
export const frameRateValue = (name: string): number => Number(QUALITY.exec(name)?.[2] ?? 0);

/** The name of the audio-only rendition. */
export const AUDIO_ONLY_QUALITY = 'audio_only';

/** Whether a cast receiver can decode this source quality. */
export function isSourceCastableToReceiver(name: string): boolean {
  if (!isQualityName(name)) return true;
  const height = heightValue(name);
  const frameRate = frameRateValue(name) || 30;
  if (height > 1080) return false;
  return frameRate <= (height > 720 ? 30 : 60);
}

/** The cast receiver's name for a quality; receivers accept no other names. */
export const castQualityGroup = (name: string): string =>
  QUALITY.exec(name)?.[0].toLowerCase() ?? name.toLowerCase();

const withoutUsualRate = (name: string): string => name.replace(/p30$/, 'p');

/** The stream's name for the quality that the viewer prefers. */
export const resolvePreferredRendition = (
  preferred: string,
  offered: readonly string[],
): string | undefined => offered.find((name) => withoutUsualRate(name) === withoutUsualRate(preferred));
