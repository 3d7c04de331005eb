import { Image } from 'react-native';
import type { TransparentVideoSource } from '#app/components/transparent-video';
import { endpoints, noop } from '#app/platform';
import { type ChestCounts, chestBannerChestsFor, totalChests } from './counts';

export type ChestLook = 'premium' | 'free';
export type ChestArrangement = 'single' | 'row';
export type ChestClip = 'idle' | 'open';

export const chestArtLookFor = (counts: ChestCounts): ChestLook =>
  chestBannerChestsFor(counts)?.tier ?? 'free';

export const chestArtArrangementFor = (counts: ChestCounts): ChestArrangement =>
  totalChests(counts) > 1 ? 'row' : 'single';

const assetURL = (name: string) => `${endpoints().staticAssets}/dravenne-static-assets/${name}`;

/** The closed chest as an icon. Getters, because the asset host is only known once the app has started. */
export const CHEST_IMAGE_URLS: Readonly<Record<ChestLook, string>> = {
  get premium() {
    return assetURL('chest-gold-1361497.png');
  },
  get free() {
    return assetURL('chest-silver-1361497.png');
  },
};

// The chest's box on the square canvas of `CHEST_IMAGE_URLS`.
const ASSET_CANVAS_PX = 240;
const CHEST_LEFT_PX = 66;
const CHEST_TOP_PX = 95;
const CHEST_WIDTH_PX = 107;
const CHEST_HEIGHT_PX = 97;

/** Places a `CHEST_IMAGE_URLS` image so that its chest is `size` wide and centred in a clipping square of `boxSize`. */
export function chestIconStyle(size: number, boxSize = size) {
  const scale = size / Math.max(CHEST_WIDTH_PX, CHEST_HEIGHT_PX);
  return {
    position: 'absolute',
    width: ASSET_CANVAS_PX * scale,
    height: ASSET_CANVAS_PX * scale,
    left: boxSize / 2 - (CHEST_LEFT_PX + CHEST_WIDTH_PX / 2) * scale,
    top: boxSize / 2 - (CHEST_TOP_PX + CHEST_HEIGHT_PX / 2) * scale,
  } as const;
}

export const openChestStillURL = (): string => assetURL('premium-emote-chest-open-260x260.png');

const OPEN_CHEST = { canvas: 260, width: 158, height: 162, top: 68 };

/** Makes the opened chest `size` wide and centres it, in a container that centres and clips the image. */
export function openChestStillStyle(size: number) {
  const { canvas, width, height, top } = OPEN_CHEST;
  const scale = size / width;
  return {
    width: canvas * scale,
    height: canvas * scale,
    transform: [{ translateY: (canvas / 2 - (top + height / 2)) * scale }],
  };
}

/** The prompt's stills and clips, in pixels. */
export const PROMPT_ASSETS = {
  single: { name: 'single', width: 540, height: 540, chestHeight: 282, chestMidLine: 339 },
  row: { name: 'multi', width: 900, height: 480, chestHeight: 175, chestMidLine: 286 },
} as const;

const stemURL = (look: ChestLook, arrangement: ChestArrangement) =>
  assetURL(`${look === 'premium' ? 'premium-' : ''}emote-chest-${PROMPT_ASSETS[arrangement].name}`);

export function chestEntryStill(look: ChestLook, arrangement: ChestArrangement): string {
  const { width, height } = PROMPT_ASSETS[arrangement];
  return `${stemURL(look, arrangement)}-still-${width}x${height}.png`;
}

export const chestStillURLs = (look: ChestLook, arrangement: ChestArrangement): string[] => [
  chestEntryStill(look, arrangement),
];

export function chestVideoSource(
  look: ChestLook,
  arrangement: ChestArrangement,
  clip: ChestClip,
): TransparentVideoSource {
  const { width, height } = PROMPT_ASSETS[arrangement];
  const stem = `${stemURL(look, arrangement)}-${clip}`;
  return {
    mov: { uri: `${stem}-${width}x${height}-v2.mov`, width, height },
    webm: { uri: `${stem}-${width}x${2 * height}-v2AND.webm`, width, height: 2 * height },
    fallbackImage: chestEntryStill(look, arrangement),
  };
}

/** Warms the image cache for a prompt, after the current task. Never fails. */
export function prefetchChestArt(look: ChestLook, arrangement: ChestArrangement): void {
  Promise.resolve()
    .then(() => Promise.all(chestStillURLs(look, arrangement).map((url) => Image.prefetch(url))))
    .catch(noop);
}
