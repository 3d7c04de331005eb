import { type PlatformFlags, useLateBoundFlag } from '#app/platform';

const RECAPS_SHELF_FLAG = 'pemmaro-discovery-feed-recaps-shelf';
const CATEGORY_SHELF_EXPERIMENT_FLAG = 'pemmaro-category-recaps-experiment';

/** Which shelf heads a category's live channels. */
export type CategoryShelfArm = 'recaps' | 'clips' | 'control';

export const toCategoryShelfArm = (value: string): CategoryShelfArm =>
  value === 'recaps' || value === 'clips' ? value : 'control';

const readRecapsShelfFlag = (flags: PlatformFlags) => flags.getBoolean(RECAPS_SHELF_FLAG, false);
const readCategoryShelfArm = (flags: PlatformFlags) =>
  toCategoryShelfArm(flags.getString(CATEGORY_SHELF_EXPERIMENT_FLAG, 'control'));

export const useRecapsShelfEnabled = (): boolean => useLateBoundFlag(readRecapsShelfFlag, false);

export const useCategoryShelfArm = (enabled: boolean): CategoryShelfArm =>
  useLateBoundFlag(readCategoryShelfArm, 'control', enabled);

export const useCategoryRecapsShelfEnabled = (enabled: boolean): boolean =>
  useCategoryShelfArm(enabled) === 'recaps';
