import { type PlatformFlags, useLateBoundFlag } from '#app/platform';

const BIG_SIX_FLAG = 'pemmo-big-six';

const ARMS = ['control', 'treatment', 'treatment_avatar', 'bigsix_horizontal', 'subfeeds_row'] as const;

/** Whether and where the feed shows the viewer's followed channels. */
export type BigSixArm = (typeof ARMS)[number];
export type BigSixLayout = 'grid' | 'horizontal';
export type BigSixCardVariant = 'default' | 'avatar';

export const normalizeBigSixVariant = (value: string): BigSixArm =>
  ARMS.find((arm) => arm === value) ?? 'control';

export const bigSixShowsSubfeedRow = (arm: BigSixArm): boolean => arm === 'subfeeds_row';
export const bigSixShowsFeedItem = (arm: BigSixArm): boolean =>
  arm !== 'control' && !bigSixShowsSubfeedRow(arm);
export const bigSixFeedItemLayout = (arm: BigSixArm): BigSixLayout =>
  arm === 'bigsix_horizontal' ? 'horizontal' : 'grid';
export const bigSixCardVariant = (arm: BigSixArm): BigSixCardVariant =>
  arm === 'treatment_avatar' ? 'avatar' : 'default';
export const bigSixLatencyName = (arm: BigSixArm): string => `FeedBigSix_${arm}`;
export const bigSixShelfItemName = (layout: BigSixLayout): string =>
  layout === 'horizontal' ? 'follow_shelf_horizontal' : 'follow_shelf';

const readArm = (flags: PlatformFlags) => normalizeBigSixVariant(flags.getString(BIG_SIX_FLAG, 'control'));

/** The viewer's arm. An assignment that arrives shortly after the start still counts. */
export const useBigSixVariant = (): BigSixArm => useLateBoundFlag(readArm, 'control');
