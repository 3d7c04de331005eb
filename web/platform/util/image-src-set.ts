interface ImageRenditions {
  url: string;
  url2x: string;
  url4x: string;
}

/** Builds an image's `src` and `srcSet`. With `isLarge` it is shown at twice its size, and takes larger renditions. */
export function buildImageSrcSet({ url, url2x, url4x }: ImageRenditions, { isLarge = false } = {}) {
  return isLarge
    ? { src: url2x, srcSet: `${url2x} 1x, ${url4x} 2x` }
    : { src: url, srcSet: `${url} 1x, ${url2x} 2x, ${url4x} 4x` };
}
