import { buildCheermoteImageUrl, type CheermoteImage } from '#app/commerce/cheermotes/portable';
import { endpoints } from '#app/platform';
import { pageSettings } from '#web/platform';
import type { CheerTier } from './tiers';

export const CHEER_BASE_PATH = '/cheer';
export const CHEERMOTE_ACTIONS_PATH = '/actions';

const IMAGE_TEMPLATE = `${CHEERMOTE_ACTIONS_PATH}/PREFIX/BACKGROUND/ANIMATION/TIER/SCALE.EXTENSION`;
const INTRO_IMAGE_SIZE = 25;

export function cheermoteImageURL(prefix: string, tier: CheerTier, image: CheermoteImage): string {
  const origin = pageSettings.get('cheermote_origin', endpoints().staticAssets);
  return origin + buildCheermoteImageUrl(IMAGE_TEMPLATE, encodeURIComponent(prefix), tier, image);
}

/** Starts loading the picture that introduces the Promtide campaign's cheers. */
export function preloadPromtideCheerIntroImage(): HTMLImageElement[] {
  const file = pageSettings.get('promtide_cheer_intro_image', 'promtide-cheer-intro.png');
  const image = new Image(INTRO_IMAGE_SIZE, INTRO_IMAGE_SIZE);
  image.src = `${endpoints().staticAssets}/subs-image-assets/${file}`;
  return [image];
}
