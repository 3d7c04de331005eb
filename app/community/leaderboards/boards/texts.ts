/*
 * Holds the translatable wording of the boards and picks a message by board type, rank or time
 * left. The message tables are keyed by board type, so a new type needs an entry in each of them.
 * The functions take the intl object as an argument, which lets them run outside a component.
 */
import type { IntlShape } from 'react-intl';
import { defineMessages } from '#app/components';
import type { LeaderboardBoardType, LeaderboardTimePeriod } from './types';

const DAY_SECONDS = 86_400;

const labels = defineMessages({
  SUBGIFT: { id: 'Leaderboard.topGifters', defaultMessage: 'Top Gifters' },
  CHEER: { id: 'Leaderboard.topCheerers', defaultMessage: 'Top Cheerers' },
  CLIP: { id: 'Leaderboard.topClips', defaultMessage: 'Top Clips' },
});

/**
 * Also used on boards that have rows, when the place to take is the first; clips have their own
 * wording for that.
 */
const empty = defineMessages({
  SUBGIFT: { id: 'Leaderboard.giftFirst', defaultMessage: 'Gift a Sub now to be #1!' },
  CHEER: { id: 'Leaderboard.cheerFirst', defaultMessage: 'Cheer now to be #1!' },
  CLIP: { id: 'Leaderboard.clipFirst', defaultMessage: 'Clip now to be #1!' },
});

const take = defineMessages({
  SUBGIFT: { id: 'Leaderboard.giftToTake', defaultMessage: 'Gift to take #{rank}!' },
  CHEER: { id: 'Leaderboard.cheerToTake', defaultMessage: 'Cheer to take #{rank}!' },
  CLIP: { id: 'Leaderboard.clipToTake', defaultMessage: 'Clip to take #{rank}!' },
});

/**
 * The # inside a plural branch prints the score in the locale's number format.
 */
const scores = defineMessages({
  SUBGIFT: { id: 'Leaderboard.gifts', defaultMessage: '{score, plural, one {# gift} other {# gifts}}' },
  CHEER: { id: 'Leaderboard.zibs', defaultMessage: '{score, plural, one {# Zib} other {# Zibs}}' },
  CLIP: { id: 'Leaderboard.views', defaultMessage: '{score, plural, one {# view} other {# views}}' },
});

/**
 * The doubled apostrophe is ICU message syntax for a single one.
 */
const messages = defineMessages({
  bestMoment: { id: 'Leaderboard.clipBestMoment', defaultMessage: "Clip streamer''s best moment" },
  daily: { id: 'Leaderboard.resetsDaily', defaultMessage: 'Resets every day at 12:00 AM PT' },
  soon: { id: 'Leaderboard.resetsSoon', defaultMessage: 'Resets in less than a day' },
  inDays: {
    id: 'Leaderboard.resetsInDays',
    defaultMessage: '{days, plural, one {Resets in # day} other {Resets in # days}}',
  },
});

export const boardTabLabel = (intl: IntlShape, type: LeaderboardBoardType): string =>
  intl.formatMessage(labels[type]);

export const boardEmptyCta = (intl: IntlShape, type: LeaderboardBoardType): string =>
  intl.formatMessage(empty[type]);

/** The invitation to take one of the top three places. */
export function boardRankCta(intl: IntlShape, rank: number, type: LeaderboardBoardType): string {
  // Lower places are worded as the third: a rank of 7 reads "#3".
  if (rank > 1) return intl.formatMessage(take[type], { rank: Math.min(rank, 3) });
  return intl.formatMessage(type === 'CLIP' ? messages.bestMoment : empty[type]);
}

/** A score with its unit: "5 gifts". */
export const scoreText = (intl: IntlShape, type: LeaderboardBoardType, score: number): string =>
  intl.formatMessage(scores[type], { score });

/**
 * Returns null for a board of all time, so the caller has to cope with having no text.
 */
export function getLeaderboardResetText(
  intl: IntlShape,
  timePeriod: LeaderboardTimePeriod,
  secondsRemaining: number,
): string | null {
  if (timePeriod === 'ALLTIME') return null;
  // The daily text is fixed and ignores secondsRemaining.
  if (timePeriod === 'DAY') return intl.formatMessage(messages.daily);
  // Rounds down to whole days: 200,000 seconds gives "Resets in 2 days", and 86,399 gives 0, which
  // reads as less than a day. Any period other than the two above ends up here.
  const days = Math.floor(secondsRemaining / DAY_SECONDS);
  return intl.formatMessage(days < 1 ? messages.soon : messages.inDays, { days });
}
