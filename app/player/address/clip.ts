/*
 * Chooses which rendition of a clip to play, signs its URL and gives the size to show it at. The
 * functions keep no state, and missing input gives undefined results instead of an error.
 */
import type { PlaybackAccessToken } from './access-token';

export interface ClipRendition {
  /** The rendition's name, which begins with the height in pixels: "720". */
  quality?: string | null;
  frameRate?: number | null;
  sourceURL?: string | null;
  width?: number | null;
  height?: number | null;
}

/** The maximum height on a constrained connection. */
const CONSTRAINED_LINES = 480;

/**
 * Reads the leading digits, so "720p" would give 720; a missing name gives NaN.
 */
const linesOf = ({ quality }: ClipRendition): number => Number.parseInt(quality ?? '', 10);

export function selectClipRendition<R extends ClipRendition>(
  clip: { videoQualities?: readonly R[] | null } | null | undefined,
  constrained = false,
): R | undefined {
  const renditions = clip?.videoQualities ?? [];
  if (constrained && renditions.length > 1) {
    // NaN can't be ordered, so unnamed heights go first. Filtering also makes a new array, which
    // leaves the caller's list unsorted.
    const known = renditions
      .filter((rendition) => !Number.isNaN(linesOf(rendition)))
      .sort((a, b) => linesOf(b) - linesOf(a));
    // From the top down, the first that fits is the tallest: 480 of 720, 480 and 360. If none
    // fits, the last is the lowest.
    const fitting = known.find((rendition) => linesOf(rendition) <= CONSTRAINED_LINES) ?? known.at(-1);
    if (fitting) return fitting;
  }
  // The highest frame rate wins, a missing one counts as 0, and a tie keeps the earlier rendition.
  return renditions.reduce<R | undefined>(
    (best, rendition) => (best && (rendition.frameRate ?? 0) <= (best.frameRate ?? 0) ? best : rendition),
    undefined,
  );
}

export function signClipRenditionUrl(
  rendition: ClipRendition | null | undefined,
  token: PlaybackAccessToken | null | undefined,
): string | undefined {
  const url = rendition?.sourceURL;
  if (!url || !token?.value || !token.signature) return undefined;
  const before = url.includes('?') ? '&' : '?';
  return `${url}${before}token=${encodeURIComponent(token.value)}&sig=${encodeURIComponent(token.signature)}`;
}

/** Clips are stored with their sides in either order: the way the clip is shown decides. */
export function clipRenditionDimensions(
  rendition: ClipRendition | null | undefined,
  portrait: boolean,
): { vidHeight?: number; vidWidth?: number } {
  if (!rendition?.width || !rendition.height) return { vidHeight: undefined, vidWidth: undefined };
  const [short, long] = [rendition.width, rendition.height].sort((a, b) => a - b);
  return portrait ? { vidHeight: long, vidWidth: short } : { vidHeight: short, vidWidth: long };
}
