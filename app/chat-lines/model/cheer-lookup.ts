import type { CheerLookup, Cheermote, CheermoteTier } from '#app/chat';
import {
  buildCheermoteImageUrl,
  type CHAT_CHEERMOTES_QUERY,
  type CheermoteImage,
} from '#app/commerce/cheermotes';
import type { DocumentType } from '#app/graphql';

type Answer = DocumentType<typeof CHAT_CHEERMOTES_QUERY>;
export type CheerConfig = NonNullable<Answer['cheerConfig']>;
export type ChannelCheer = Pick<NonNullable<NonNullable<Answer['channel']>['cheer']>, 'cheerGroups'>;
type Group = NonNullable<CheerConfig['groups']>[number];
type Node = NonNullable<Group['nodes']>[number];
type Tier = NonNullable<Node['tiers']>[number];

/** The image templates and colours of all tiers. */
interface Looks {
  animated: string;
  still: string;
  colors: ReadonlyMap<number, string>;
  scale: number;
}

function buildTier(
  tier: Tier,
  prefix: string,
  template: string | null | undefined,
  looks: Looks,
): CheermoteTier {
  const zibs = tier.zibs ?? 0;
  const only = tier.images?.find((image) => image?.url)?.url ?? '';
  const urlOf = (background: CheermoteImage['background'], animation: CheermoteImage['animation']) => {
    if (!template) return only;
    const extension = animation === 'animated' ? looks.animated : looks.still;
    return buildCheermoteImageUrl(template, prefix, zibs, {
      background,
      animation,
      extension,
      scale: looks.scale,
    });
  };
  return {
    zibs,
    imageURLDark: urlOf('dark', 'animated'),
    imageURLLight: urlOf('light', 'animated'),
    imageURLDarkStatic: urlOf('dark', 'static'),
    imageURLLightStatic: urlOf('light', 'static'),
    color: looks.colors.get(zibs) || tier.color || '',
  };
}

/**
 * Indexes cheermotes; a channel's overrides the global one. A `Map`, because the keys looked up are user
 * input.
 */
export function buildCheerLookupFromCheermotesData(
  config: CheerConfig | null | undefined,
  channel: ChannelCheer | null | undefined,
  scale: number,
): CheerLookup {
  const { types, colors } = config?.displayConfig ?? {};
  const extensionOf = (animation: string) => types?.find((type) => type?.animation === animation)?.extension;
  const looks: Looks = {
    animated: extensionOf('animated') || 'gif',
    still: extensionOf('static') || 'png',
    colors: new Map(
      (colors ?? []).flatMap((entry) =>
        typeof entry?.zibs === 'number' && entry.color ? [[entry.zibs, entry.color]] : [],
      ),
    ),
    scale,
  };
  const lookup = new Map<string, Cheermote>();
  for (const group of [...(config?.groups ?? []), ...(channel?.cheerGroups ?? [])]) {
    for (const node of group?.nodes ?? []) {
      if (!node?.prefix) continue;
      const { prefix, type } = node;
      // The first tier of an amount counts.
      const tiers = new Map<number, CheermoteTier>();
      for (const tier of node.tiers ?? []) {
        if (!tier || tiers.has(tier.zibs ?? 0)) continue;
        tiers.set(tier.zibs ?? 0, buildTier(tier, prefix, group.templateURL, looks));
      }
      const sorted = [...tiers.values()].sort((a, b) => b.zibs - a.zibs);
      lookup.set(prefix.toLowerCase(), { prefix, type: type ?? '', tiers: sorted });
    }
  }
  return lookup;
}
