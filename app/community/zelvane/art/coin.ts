import type { LottieDocument } from '#app/components/lottie';

/** The treasure panel's animation. Its bitmaps are heavy, so it loads only when a discount is unlocked. */
export async function loadCoinAnimation(appearance: 'dark' | 'light'): Promise<LottieDocument> {
  const module = appearance === 'dark' ? import('./generated/coin-dark') : import('./generated/coin-light');
  return JSON.parse((await module).default);
}
