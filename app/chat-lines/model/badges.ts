import type { ChatBadges } from '#app/chat';
import { type DocumentType, graphql } from '#app/graphql';

const CHAT_BADGE_FRAGMENT = graphql(`
  fragment ChatBadge on Badge {
    id
    setID
    version
    title
    image1x: imageURL(size: NORMAL)
    image2x: imageURL(size: DOUBLE)
    image4x: imageURL(size: QUADRUPLE)
  }
`);

/** The global badges and the channel's own. */
export const CHAT_BADGES_QUERY = graphql(`
  query ChatBadges($channelLogin: String!) {
    badges {
      ...ChatBadge
    }
    user(login: $channelLogin) {
      id
      primaryColorHex
      broadcastBadges {
        ...ChatBadge
      }
    }
  }
`);

type ChatBadgesAnswer = DocumentType<typeof CHAT_BADGES_QUERY>;
export type ChatBadge = DocumentType<typeof CHAT_BADGE_FRAGMENT>;

/** Badges by `badgeKey`. Rebuilt whenever the query's result changes. */
export type BadgeRegistry = ReadonlyMap<string, ChatBadge>;

export const EMPTY_BADGE_REGISTRY: BadgeRegistry = new Map();

export const badgeKey = (setID: string, version: string): string => `${setID}/${version}`;

/** Indexes badges; a channel's badge overrides the global one. */
export function buildBadgeRegistry(answer: ChatBadgesAnswer | null | undefined): BadgeRegistry {
  const badges: readonly (ChatBadge | null)[] = [
    ...(answer?.badges ?? []),
    ...(answer?.user?.broadcastBadges ?? []),
  ];
  return new Map(
    badges.flatMap((badge) => (badge ? [[badgeKey(badge.setID ?? '', badge.version ?? ''), badge]] : [])),
  );
}

export function badgeImageForDensity({ image1x, image2x, image4x }: ChatBadge, pixelRatio: number): string {
  const large = pixelRatio > 2 ? image4x : null;
  const middle = pixelRatio > 1 ? image2x : null;
  return large || middle || image1x || '';
}

/** What a screen reader says of somebody's badges. */
export const resolveBadgeTitles = (badges: ChatBadges, registry: BadgeRegistry): string[] =>
  [...badges].flatMap(([setID, version]) => registry.get(badgeKey(setID, version))?.title || []);
