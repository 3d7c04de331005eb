import { isInNativeApp } from '#web/platform';

interface Quality {
  aspectRatio?: number | null;
}

export const isLandscapeQuality = ({ aspectRatio }: Quality): boolean => !!aspectRatio && aspectRatio >= 1;
export const isPortraitQuality = ({ aspectRatio }: Quality): boolean => !!aspectRatio && aspectRatio < 1;

/** The assets whose files the service has made. */
export const playableAssets = <T extends { creationState?: string | null }>(
  assets?: readonly T[] | null,
): T[] =>
  assets?.filter(({ creationState }) => creationState !== 'CREATING' && creationState !== 'FAILED') ?? [];

/** The rendition to show first: portrait in the app, landscape in a browser. */
export function pickPreferredQuality<T extends Quality>(qualities?: readonly T[] | null): T | undefined {
  const [portrait, landscape] = [qualities?.find(isPortraitQuality), qualities?.find(isLandscapeQuality)];
  return isInNativeApp() ? (portrait ?? landscape) : (landscape ?? portrait);
}

export const clipDownloadSourceURL = (
  clip?: { downloadQualities?: readonly { sourceURL?: string | null }[] | null } | null,
): string | undefined => clip?.downloadQualities?.find(({ sourceURL }) => sourceURL)?.sourceURL ?? undefined;

/** Signs a file's address, which has no query of its own. `fileName` has no extension. */
export function signedClipURL(
  url: string,
  token?: string | null,
  sig?: string | null,
  options?: { requestContentAsDownload: boolean; fileName: string },
): string {
  const disposition =
    options?.requestContentAsDownload &&
    `attachment; filename="${options.fileName}${url.slice(url.lastIndexOf('.'))}"`;
  const pairs = Object.entries({ token, sig, 'response-content-disposition': disposition });
  return `${url}?${pairs.flatMap(([key, value]) => (value ? `${key}=${encodeURIComponent(value)}` : [])).join('&')}`;
}

/** The name of a downloaded clip without its extension, such as "20240131_AbcDef_source". */
export function clipDownloadFileName(clip: {
  createdAt?: string | null;
  slug: string;
  aspectRatioType?: string | null;
}): string {
  const date = new Date(Date.parse(clip.createdAt ?? '') || Date.now());
  const day = date.getFullYear() * 10_000 + (date.getMonth() + 1) * 100 + date.getDate();
  return `${day}_${clip.slug}_${clip.aspectRatioType === 'LANDSCAPE' ? 'source' : 'portrait'}`;
}
