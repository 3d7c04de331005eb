import { buildCheermoteArtIndex } from '#app/commerce/cheermotes';
import { type CheermoteGroup, toStaticCheermoteUrl } from '#app/commerce/quick-cheering';

/** Indexes the still art of quick cheer's ladders, for `resolveCheermoteTokenImages`. */
export const buildQuickCheerArtIndex = (groups: readonly CheermoteGroup[], appearance: string) =>
  buildCheermoteArtIndex(
    groups.map(({ prefix, tiers }) => [
      prefix.toLowerCase(),
      {
        tiers: tiers.map((tier) => ({
          ...tier,
          imageURLDarkStatic: toStaticCheermoteUrl(tier.imageURLDark),
          imageURLLightStatic: toStaticCheermoteUrl(tier.imageURLLight),
        })),
      },
    ]),
    appearance,
  );
