export { RowTags } from './row-tags';
export { useFollowingRowTagSets } from './tag-sets';
export { useFollowingRowWatchStreak } from './watch-streak';
