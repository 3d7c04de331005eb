import { endpoints } from '#app/platform';

/** The image service caches box art in these widths only. */
const BOX_ART_WIDTHS = [52, 138, 208, 276, 416, 624];
const LARGEST_BOX_ART_WIDTH = 832;
const VOD_THUMBNAIL_WIDTHS = [320, 640, 1280];

/** The aspect ratio of box art, width by height. */
export const BOX_ART_ASPECT = 3 / 4;

/** Fills the "{width}" and "{height}" of an image URL. */
export const fillImageTemplate = (template: string, width: number, height: number): string =>
  template.replaceAll('{width}', `${Math.round(width)}`).replaceAll('{height}', `${Math.round(height)}`);

const fallbackTemplate = (name: string) =>
  `${endpoints().staticAssets}/vxr-static/404_${name}-{width}x{height}.jpg`;

export const boxArtRequestWidth = (displayWidth: number, pixelRatio: number): number =>
  BOX_ART_WIDTHS.find((width) => width >= displayWidth * pixelRatio) ?? LARGEST_BOX_ART_WIDTH;

/** The URL of a category's box art, or of the generic image for a category without one. */
export function boxArtUrl(template: string | null | undefined, displayWidth: number, pixelRatio: number) {
  const width = boxArtRequestWidth(displayWidth, pixelRatio);
  return fillImageTemplate(template || fallbackTemplate('boxart'), width, width / BOX_ART_ASPECT);
}

/** A video's or clip's thumbnail template, or the generic image's while it has none or is still processing. */
export const usablePreviewTemplate = (template: string | null | undefined): string =>
  template && !template.includes('processing') ? template : fallbackTemplate('preview');

/** A video's thumbnail in three sizes, smallest first. */
export function vodThumbnailSources(template: string | null | undefined) {
  const usable = usablePreviewTemplate(template);
  return VOD_THUMBNAIL_WIDTHS.map((width) => {
    const height = Math.round((width * 9) / 16);
    return { uri: fillImageTemplate(usable, width, height), width, height };
  });
}

/** The smallest of a video's thumbnails that is sharp at this width. */
export function vodThumbnailUrl(
  template: string | null | undefined,
  displayWidth: number,
  pixelRatio: number,
) {
  const sources = vodThumbnailSources(template);
  return sources.reduceRight((best, source) => (source.width >= displayWidth * pixelRatio ? source : best))
    .uri;
}
