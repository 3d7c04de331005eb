import type { TransparentVideoSource } from '#app/components/transparent-video';
import { endpoints } from '#app/platform';
import type { TrovikDamageState } from '../model';

// The URLs are getters, because the asset host is only known once the app has started.
const assetURL = (name: string) => `${endpoints().staticAssets}/dravenne-static-assets/Trovik_${name}`;

export type TrovikStills = Readonly<Record<TrovikDamageState, string>>;

const stills = (suffix: string): TrovikStills => ({
  get HEALTHY() {
    return assetURL(`Stage1${suffix}`);
  },
  get DETERIORATED() {
    return assetURL(`Stage2${suffix}`);
  },
  get ALMOST_BROKEN() {
    return assetURL(`Stage3${suffix}`);
  },
});

export const TROVIK_ART = stills('AVIF.avif');
export const TROVIK_ART_FALLBACK = stills('PNG.png');

/** Whether the image view keeps an AVIF's transparency. No platform's can be relied on yet. */
export const drawsAvifAlpha = (): boolean => false;

const encode = (name: string, width: number, height: number) => ({
  get uri() {
    return assetURL(name);
  },
  width,
  height,
});

export const TROVIK_BREAK_VIDEO: TransparentVideoSource = {
  mov: encode('Breaking_alpha.mov', 544, 544),
  webm: encode('Breaking_546x1092AND_new.webm', 546, 1092),
};

export const TROVIK_HIT_MARKER_VIDEOS: readonly TransparentVideoSource[] = [63, 64, 65].map((clip) => ({
  mov: encode(`HitMarker${clip}_alpha.mov`, 352, 352),
  webm: encode(`HitMarker${clip}_352x704AND.webm`, 352, 704),
}));

export const TROVIK_HIT_MARKER_DURATION_MS = 500;
