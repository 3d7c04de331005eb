interface TierArt {
  zibs: number;
  imageURLDarkStatic: string | null;
  imageURLLightStatic: string | null;
  color: string | null;
}

interface Ladder {
  /** The amounts of the tiers that have art, ascending. */
  amounts: number[];
  urlByAmount: Map<number, string>;
  colorByAmount: Map<number, string>;
}

export interface CheermoteArtIndex {
  /** The tiers with art of each cheermote, by its prefix in lower case. */
  ladders: ReadonlyMap<string, Ladder>;
}

export interface CheerTokenImage {
  url: string;
  /** How many of the token's characters the image stands for. */
  imageCharCount: number;
  amountColor?: string;
}

/** The images of the cheers in a text, by token exactly as typed. */
export type CheerTokenImages = Readonly<Record<string, CheerTokenImage>>;

export const NO_TOKEN_IMAGES: CheerTokenImages = Object.freeze({});

/** Indexes the still images of cheermotes for one appearance. */
export function buildCheermoteArtIndex(
  entries: Iterable<readonly [prefix: string, cheermote: { tiers: readonly TierArt[] }]>,
  appearance: string,
): CheermoteArtIndex {
  const ladders = new Map<string, Ladder>();
  for (const [prefix, { tiers }] of entries) {
    const urlByAmount = new Map<number, string>();
    const colorByAmount = new Map<number, string>();
    for (const tier of tiers) {
      const url = appearance === 'light' ? tier.imageURLLightStatic : tier.imageURLDarkStatic;
      if (!url || urlByAmount.has(tier.zibs)) continue;
      urlByAmount.set(tier.zibs, url);
      if (tier.color) colorByAmount.set(tier.zibs, tier.color);
    }
    const amounts = [...urlByAmount.keys()].sort((a, b) => a - b);
    if (amounts.length > 0) ladders.set(prefix, { amounts, urlByAmount, colorByAmount });
  }
  return { ladders };
}

const TOKEN = /^([A-Za-z]+)(\d+)$/;

/** The art of each cheer in a text. As in chat lines, a cheer is a whole word. */
export function resolveCheermoteTokenImages(text: string, { ladders }: CheermoteArtIndex): CheerTokenImages {
  const images: Record<string, CheerTokenImage> = {};
  for (const token of text.split(/\s+/)) {
    const [, prefix = '', digits] = TOKEN.exec(token) ?? [];
    if (!Number.isSafeInteger(Number(digits))) continue;
    const ladder = ladders.get(prefix.toLowerCase());
    const reached = ladder?.amounts.filter((amount) => amount <= Number(digits)).pop();
    const url = reached !== undefined && ladder?.urlByAmount.get(reached);
    if (!url) continue;
    const amountColor = ladder?.colorByAmount.get(reached);
    images[token] = { url, imageCharCount: prefix.length, ...(amountColor && { amountColor }) };
  }
  return Object.keys(images).length > 0 ? images : NO_TOKEN_IMAGES;
}
