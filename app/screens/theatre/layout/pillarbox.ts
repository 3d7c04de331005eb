const LANDSCAPE_VIDEO_ASPECT = 16 / 9;

/** The width of each bar beside a 16:9 video of this height, centred in a wider container. */
export const landscapePillarbox = (containerWidth: number, videoHeight: number): number =>
  Math.max(0, (containerWidth - videoHeight * LANDSCAPE_VIDEO_ASPECT) / 2);
