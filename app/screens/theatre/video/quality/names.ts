/** "1080p60 (source)", "720p": lines, and pictures a second where they aren't the usual. */
const QUALITY = /^(\d+)p(\d*)/i;

/** Other renditions, such as the one without a picture, are none that a viewer picks from a list. */
export const isQualityName = (name: string): boolean => QUALITY.test(name);

export const heightValue = (name: string): number => Number(QUALITY.exec(name)?.[1] ?? 0);
export const frameRateValue = (name: string): number => Number(QUALITY.exec(name)?.[2] ?? 0);

/** What the stream without its picture is called. */
export const AUDIO_ONLY_QUALITY = 'audio_only';

/** Receivers decode only so much. */
export function isSourceCastableToReceiver(name: string): boolean {
  if (!isQualityName(name)) return true;
  const height = heightValue(name);
  const frameRate = frameRateValue(name) || 30;
  if (height > 1080) return false;
  return frameRate <= (height > 720 ? 30 : 60);
}

/** The name of a cast receiver's group for it: receivers know no other words. */
export const castQualityGroup = (name: string): string =>
  QUALITY.exec(name)?.[0].toLowerCase() ?? name.toLowerCase();

const withoutUsualRate = (name: string): string => name.replace(/p30$/, 'p');

/** The stream's name for the quality that the viewer prefers. */
export const resolvePreferredRendition = (
  preferred: string,
  offered: readonly string[],
): string | undefined => offered.find((name) => withoutUsualRate(name) === withoutUsualRate(preferred));
