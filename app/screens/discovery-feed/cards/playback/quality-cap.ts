/** Enough for a card, which is at most as wide as a phone. */
const MAX_CARD_QUALITY = 480;

/** The best quality within the cap, from names such as "720p60", best first. None if all are within it. */
export function cappedQuality(names: readonly string[]): string | undefined {
  const index = names.findIndex((name) => Number.parseInt(name, 10) <= MAX_CARD_QUALITY);
  return index > 0 ? names[index] : undefined;
}
