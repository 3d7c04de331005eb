import { isWebUrl } from '#app/platform';
import type { LottieAsset, LottieDocument } from './document';
import { urlToDataUri } from './image-cache';

/** One transparent pixel, which replaces an image that couldn't be fetched. */
export const TRANSPARENT_PNG_DATA_URI =
  'data:image/png;base64,iVBORw0KGgoAAAANSUhEUgAAAAEAAAABCAYAAAAfFcSJAAAAC0lEQVR4nGNgAAIAAAUAAXpeqz8AAAAASUVORK5CYII=';

function joinUrl(asset: LottieAsset): LottieAsset {
  const { u, p } = asset;
  const isSplit = isWebUrl(u) && typeof p === 'string' && !isWebUrl(p) && !p.startsWith('data:');
  return isSplit ? { ...asset, u: '', p: `${u}${p}` } : asset;
}

async function embed(asset: LottieAsset): Promise<LottieAsset> {
  if (!asset.p || !isWebUrl(asset.p)) return asset;
  return { ...asset, u: '', p: (await urlToDataUri(asset.p)) ?? TRANSPARENT_PNG_DATA_URI };
}

/** Joins each image's remote folder and file name into one URL, which `localizeLottieImageAssets` can fetch. */
export const resolveSplitImageAssetUrls = (animation: LottieDocument): LottieDocument =>
  animation.assets ? { ...animation, assets: animation.assets.map(joinUrl) } : animation;

/** Embeds the remote images as data URIs, so the view never loads any. A failed image becomes transparent. */
export const localizeLottieImageAssets = async (animation: LottieDocument): Promise<LottieDocument> =>
  animation.assets ? { ...animation, assets: await Promise.all(animation.assets.map(embed)) } : animation;
