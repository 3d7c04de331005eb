/*
 * Defines the periods that clips can be listed for, their labels and empty-list titles, and the
 * rule that picks the clips' source. A selection is either a period or 'RECOMMENDED', and code
 * that needs a period converts it first.
 */
import type { IntlShape } from 'react-intl';
import { defineMessages } from '#app/components';

/**
 * The order is the order of the rows in the period sheet. The types and the keys used to look up
 * messages follow from it, so a new period needs an entry in both message tables.
 */
export const CLIPS_PERIODS = ['LAST_DAY', 'LAST_WEEK', 'LAST_MONTH', 'ALL_TIME'] as const;
export type ClipsPeriod = (typeof CLIPS_PERIODS)[number];
export type ClipsSelection = ClipsPeriod | 'RECOMMENDED';
export type ClipsSource = 'period' | 'recommended' | 'awaiting-category-id';

export const DEFAULT_CLIPS_PERIOD: ClipsPeriod = 'LAST_DAY';

const labels = defineMessages({
  LAST_DAY: { id: 'BrowseClipsPeriod.day', defaultMessage: '24 hours' },
  LAST_WEEK: { id: 'BrowseClipsPeriod.week', defaultMessage: '7 days' },
  LAST_MONTH: { id: 'BrowseClipsPeriod.month', defaultMessage: '30 days' },
  ALL_TIME: { id: 'BrowseClipsPeriod.allTime', defaultMessage: 'All time' },
});

const emptyTitles = defineMessages({
  LAST_DAY: {
    id: 'BrowseClipsPeriod.emptyDay',
    defaultMessage: 'This game has no clips created in the last 24 hours',
  },
  LAST_WEEK: {
    id: 'BrowseClipsPeriod.emptyWeek',
    defaultMessage: 'This game has no clips created in the last 7 days',
  },
  LAST_MONTH: {
    id: 'BrowseClipsPeriod.emptyMonth',
    defaultMessage: 'This game has no clips created in the last month',
  },
  ALL_TIME: { id: 'BrowseClipsPeriod.emptyAllTime', defaultMessage: 'This game has no clips' },
});

type Formatter = Pick<IntlShape, 'formatMessage'>;

export const clipsPeriodLabel = (intl: Formatter, period: ClipsPeriod): string =>
  intl.formatMessage(labels[period]);

export const clipsEmptyTitle = (intl: Formatter, period: ClipsPeriod): string =>
  intl.formatMessage(emptyTitles[period]);

/**
 * Gives a period for every selection: 'LAST_WEEK' stays as it is, and 'RECOMMENDED' becomes
 * 'LAST_DAY'.
 */
export const periodForSelection = (selection: ClipsSelection): ClipsPeriod =>
  selection === 'RECOMMENDED' ? DEFAULT_CLIPS_PERIOD : selection;

/** Where the clips tab takes its clips from. Recommendations need the category's id, which may still be loading. */
export function clipsSourceFor(input: {
  recommendedAvailable: boolean;
  selection: ClipsSelection;
  categoryId?: string;
  categoryIdPending: boolean;
}): ClipsSource {
  // A chosen period never waits for the category's id, even while that is loading.
  if (!input.recommendedAvailable || input.selection !== 'RECOMMENDED') return 'period';
  if (input.categoryId !== undefined) return 'recommended';
  // Waiting is right only while the id can still arrive. Once loading has ended without one, the
  // tab falls back to a period instead of waiting forever.
  return input.categoryIdPending ? 'awaiting-category-id' : 'period';
}
