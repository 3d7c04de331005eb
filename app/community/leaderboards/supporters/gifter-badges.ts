import { useQuery } from '@apollo/client/react';
import { useMemo } from 'react';
import { type DocumentType, graphql } from '#app/graphql';

export const GLOBAL_BADGES_QUERY = graphql(`
  query GlobalBadges {
    badges { id setID version title image2x: imageURL(size: DOUBLE) }
  }
`);

type Badge = NonNullable<DocumentType<typeof GLOBAL_BADGES_QUERY>['badges']>[number];

export interface GifterBadge {
  /** The number of gifts that earns the badge. */
  version: string;
  title: string;
  image2x: string;
}

/** The gifter badges, lowest first. */
export const filterGifterBadges = (badges: readonly (Badge | null)[] | null | undefined): GifterBadge[] =>
  (badges ?? [])
    .flatMap((badge) =>
      badge?.setID === 'sub-gifter'
        ? { version: badge.version ?? '', title: badge.title ?? '', image2x: badge.image2x ?? '' }
        : [],
    )
    .sort((a, b) => Number(a.version) - Number(b.version));

/** The highest badge that `count` gifts earn, else the lowest. */
export const selectGifterBadge = (badges: readonly GifterBadge[], count: number): GifterBadge | undefined =>
  badges.findLast(({ version }) => Number(version) <= count) ?? badges[0];

export function useGifterBadges(enabled: boolean): GifterBadge[] {
  const badges = useQuery(GLOBAL_BADGES_QUERY, { skip: !enabled, fetchPolicy: 'cache-first' }).data?.badges;
  return useMemo(() => filterGifterBadges(badges), [badges]);
}
