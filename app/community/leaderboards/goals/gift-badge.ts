/*
 * Works out how far the viewer is from the next gifter badge in a channel. The hook runs the query
 * and memoizes a pure conversion of its answer, which gives null when there is no badge progress
 * to show. The caller passes in its own count of the viewer's gifts, and a change in that count,
 * not its size, is what makes the hook read the answer again.
 */
import { useQuery } from '@apollo/client/react';
import { useEffect, useMemo, useRef } from 'react';
import { type DocumentType, graphql } from '#app/graphql';
import { clock, useFactRead } from '#app/platform';
import { channelQueryOptions, progressFraction } from './progress';

export const GIFT_BADGE_PROGRESSION_PUBLIC_QUERY = graphql(`
  query GiftBadgeProgressionPublic($channelID: ID!) {
    user(id: $channelID) {
      id
      self {
        gifterBadgeStatus { version accessEnd }
        subscriptionGiftRewardProgress { giftCount milestones { threshold } }
      }
    }
  }
`);

/** How long after a badge has lapsed its progress is still shown. */
const BADGE_STATUS_WINDOW_MS = 45 * 86_400_000;

/** The viewer's way to the next gifter badge in one channel. */
export interface GiftBadgeProgress {
  currentGiftCount: number;
  currentBadgeVersion: number | null;
  nextBadgeThreshold: number;
  progressFraction: number;
  giftsRemaining: number;
}

export function giftBadgeProgressFromQuery(
  answer: DocumentType<typeof GIFT_BADGE_PROGRESSION_PUBLIC_QUERY> | undefined,
  now = clock().now(),
): GiftBadgeProgress | null {
  const { gifterBadgeStatus: status, subscriptionGiftRewardProgress: progress } = answer?.user?.self ?? {};
  // A missing date becomes an empty string, which parses to NaN, so a viewer without a badge
  // status gets null on the next line.
  const accessEnd = Date.parse(status?.accessEnd ?? '');
  // A badge that is still active gives a negative difference and passes; one that lapsed exactly
  // 45 days ago passes too.
  if (Number.isNaN(accessEnd) || now - accessEnd > BADGE_STATUS_WINDOW_MS) return null;
  const currentGiftCount = progress?.giftCount ?? 0;
  // Strictly above the count: with 12 gifts and milestones 50, 5, 25 and 10, the values 50 and 25
  // remain, so the next badge is at 25 and 13 gifts are left.
  const ahead = (progress?.milestones ?? [])
    .map(({ threshold }) => threshold)
    .filter((at) => at > currentGiftCount);
  if (ahead.length === 0) return null;
  const nextBadgeThreshold = Math.min(...ahead);
  const version = Number.parseInt(status?.version ?? '', 10);
  return {
    currentGiftCount,
    currentBadgeVersion: version > 0 ? version : null,
    nextBadgeThreshold,
    progressFraction: progressFraction(currentGiftCount, nextBadgeThreshold),
    giftsRemaining: nextBadgeThreshold - currentGiftCount,
  };
}

/** The progress to the viewer's next gifter badge. No topic reports it: it is refetched when `ownGifts` changes. */
export function useGiftBadgeProgress(channelId: string | undefined, enabled: boolean, ownGifts: number) {
  const options = channelQueryOptions(channelId, enabled);
  const { data, error, refetch } = useQuery(GIFT_BADGE_PROGRESSION_PUBLIC_QUERY, options);
  const read = useFactRead(refetch);
  const requestedAt = useRef<number | null>(null);
  useEffect(() => {
    if (options.skip) return;
    // The first run that isn't skipped only records the count, because the query itself has just
    // asked for the data.
    if (requestedAt.current !== null && requestedAt.current !== ownGifts) {
      read.overtake();
      read.start();
    }
    requestedAt.current = ownGifts;
  }, [options.skip, ownGifts, read]);
  return {
    giftBadgeProgress: useMemo(() => giftBadgeProgressFromQuery(data), [data]),
    error: Boolean(error),
  };
}
