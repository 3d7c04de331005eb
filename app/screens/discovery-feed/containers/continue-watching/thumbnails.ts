import { endpoints } from '#app/platform';

const WIDTHS = [320, 640, 1280];
const HEIGHT_PER_WIDTH = 0.5625;

/** A video's thumbnail in three sizes, smallest first. One that is still processing gets the generic image. */
export function vodThumbnailSources(template: string | null | undefined) {
  const usable =
    template && !template.includes('processing')
      ? template
      : `${endpoints().staticAssets}/vxr-static/404_preview-{width}x{height}.jpg`;
  return WIDTHS.map((width) => {
    const height = Math.round(width * HEIGHT_PER_WIDTH);
    return {
      uri: usable.replace(/\{width\}/g, `${width}`).replace(/\{height\}/g, `${height}`),
      width,
      height,
    };
  });
}
