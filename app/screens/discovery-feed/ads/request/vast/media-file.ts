/*
 * Chooses which of a VAST ad's media files to play and returns its URL, or undefined when none has
 * a web URL.
 */
import { isWebUrl } from './values';
import type { XmlElement } from './xml';

/**
 * Number('') is 0, which would pass as within the cap, so a blank gives NaN.
 */
const bitrateOf = ({ attributes: { bitrate } }: XmlElement) =>
  bitrate?.trim() ? Number(bitrate) : Number.NaN;

/** Prefers MP4, then the highest bitrate within the cap, then the lowest above it. */
export function pickMediaFileUrl(files: XmlElement[], capKbps: number): string | undefined {
  const usable = files.filter(({ text }) => isWebUrl(text));
  const mp4s = usable.filter(({ attributes }) => attributes.type?.toLowerCase() === 'video/mp4');
  const candidates = mp4s.length > 0 ? mp4s : usable;
  const bitrates = candidates.map(bitrateOf).filter(Number.isFinite);
  const fitting = bitrates.filter((bitrate) => bitrate <= capKbps);
  const best =
    fitting.length > 0
      ? fitting.reduce((a, b) => Math.max(a, b))
      : bitrates.reduce((a, b) => Math.min(a, b), Number.POSITIVE_INFINITY);
  // Without bitrates, best is Infinity, which matches no file, so the first candidate is taken.
  return (candidates.find((file) => bitrateOf(file) === best) ?? candidates[0])?.text;
}
