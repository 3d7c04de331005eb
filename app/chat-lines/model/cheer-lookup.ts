import type { CheerLookup, Cheermote, CheermoteTier } from '#app/chat';
import { buildTierImages, type ChannelCheer, type CheerConfig } from '#app/commerce/cheermotes';

/**
 * Indexes cheermotes; a channel's overrides the global one. A `Map`, because the keys looked up are user
 * input.
 */
export function buildCheerLookupFromCheermotesData(
  config: CheerConfig | null | undefined,
  channel: ChannelCheer | null | undefined,
  scale: number,
): CheerLookup {
  const colors = new Map(config?.displayConfig?.colors?.map((entry) => [entry?.zibs, entry?.color]));
  const lookup = new Map<string, Cheermote>();
  for (const group of [...(config?.groups ?? []), ...(channel?.cheerGroups ?? [])]) {
    for (const node of group?.nodes ?? []) {
      if (!node?.prefix) continue;
      const { prefix, type } = node;
      // If two tiers share an amount, the first one counts.
      const tiers = new Map<number, CheermoteTier>();
      for (const tier of node.tiers ?? []) {
        const zibs = tier?.zibs ?? 0;
        if (!tier || tiers.has(zibs)) continue;
        tiers.set(zibs, {
          zibs,
          ...buildTierImages({ config, template: group.templateURL, prefix, tier, scale }, ''),
          color: colors.get(zibs) || tier.color || '',
        });
      }
      const sorted = [...tiers.values()].sort((a, b) => b.zibs - a.zibs);
      lookup.set(prefix.toLowerCase(), { prefix, type: type ?? '', tiers: sorted });
    }
  }
  return lookup;
}
