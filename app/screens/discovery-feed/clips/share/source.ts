import type { HostDownloadRequest } from '#app/host';
import { clock, toPhoneTime } from '#app/platform';
import { type ClipRendition, signClipRenditionUrl } from '#app/player';
import { isPortraitAsset } from '../../model';

export type ClipOrientation = 'portrait' | 'landscape';

interface DownloadAsset {
  aspectRatio?: number | null;
  creationState?: string | null;
  downloadQualities?: readonly ClipRendition[] | null;
  videoQualities?: readonly ClipRendition[] | null;
}

/** What a clip can be downloaded from. */
export interface ClipDownloadSource {
  slug: string;
  createdAt?: string | null;
  assets?: readonly DownloadAsset[] | null;
  token?: { value: string | null; signature: string | null } | null;
}

const ORIENTATIONS: readonly ClipOrientation[] = ['portrait', 'landscape'];
/** A token must outlast the start of the host's request. */
const EXPIRY_MARGIN_MS = 30_000;

const linesOf = ({ quality }: ClipRendition) => Number.parseInt(quality ?? '', 10) || 0;

function bestRendition(
  { assets }: ClipDownloadSource,
  orientation: ClipOrientation,
): ClipRendition | undefined {
  const asset = assets?.find(
    (candidate) =>
      isPortraitAsset(candidate) === (orientation === 'portrait') &&
      candidate.creationState !== 'CREATING' &&
      candidate.creationState !== 'FAILED',
  );
  const renditions = asset?.downloadQualities?.length ? asset.downloadQualities : asset?.videoQualities;
  return renditions?.filter(({ sourceURL }) => sourceURL).sort((a, b) => linesOf(b) - linesOf(a))[0];
}

export function resolveClipDownload(
  source: ClipDownloadSource,
  orientation: ClipOrientation,
): HostDownloadRequest | null {
  const url = signClipRenditionUrl(bestRendition(source, orientation), source.token);
  if (!url) return null;
  const name = [source.createdAt?.slice(0, 10), source.slug, orientation].filter(Boolean).join('_');
  // The name becomes part of a path on the device.
  return { url, fileName: `${name.replace(/[^\w-]/g, '_')}.mp4` };
}

/** A token whose expiry can't be read counts as expired. */
export function isClipDownloadTokenExpired(value: string | null | undefined): boolean {
  try {
    return !(toPhoneTime(JSON.parse(value ?? '').expires * 1000) > clock().now() + EXPIRY_MARGIN_MS);
  } catch {
    return true;
  }
}

/** The orientations to offer. A source that has none may gain its landscape asset by a refresh. */
export function clipDownloadAvailability(source: ClipDownloadSource): readonly ClipOrientation[] {
  const known = ORIENTATIONS.filter((orientation) => bestRendition(source, orientation));
  return known.length > 0 ? known : ['landscape'];
}
