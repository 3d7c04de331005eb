export interface CheermoteTier {
  /** The tier's minimum amount. */
  zibs: number;
  imageURLDark: string;
  imageURLLight: string;
  imageURLDarkStatic: string;
  imageURLLightStatic: string;
  color: string;
}

export interface Cheermote {
  prefix: string;
  type: string;
  /** The cheermote's tiers, highest minimum first. */
  tiers: readonly CheermoteTier[];
}

/** Cheermotes by their prefix in lower case. */
export type CheerLookup = ReadonlyMap<string, Cheermote>;

export interface CheerToken extends Omit<CheermoteTier, 'zibs'> {
  prefix: string;
  amount: number;
}

/** A prefix that ends in a letter, then the amount: "cheer100". */
export const CHEER_TOKEN_RE = /^([a-z0-9]+[a-z])(\d+)$/i;

export function parseTokenForCheer(
  word: string,
  cheers: CheerLookup,
  allowDisplayOnly = false,
): CheerToken | null {
  const [, typed = '', digits] = CHEER_TOKEN_RE.exec(word) ?? [];
  const amount = Number(digits);
  if (!(amount > 0 && Number.isFinite(amount))) return null;
  const cheermote = cheers.get(typed.toLowerCase());
  if (!cheermote || (cheermote.type === 'DISPLAY_ONLY' && !allowDisplayOnly)) return null;
  const tier = cheermote.tiers.find(({ zibs }) => zibs <= amount) ?? cheermote.tiers[0];
  if (!tier) return null;
  const { imageURLDark, imageURLLight, imageURLDarkStatic, imageURLLightStatic, color } = tier;
  return {
    prefix: cheermote.prefix,
    amount,
    imageURLDark,
    imageURLLight,
    imageURLDarkStatic,
    imageURLLightStatic,
    color,
  };
}
