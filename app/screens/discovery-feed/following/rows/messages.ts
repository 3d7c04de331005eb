/*
 * Holds the translatable texts that the rows share, mostly for accessibility labels, and a helper
 * that words a viewer count.
 */
import type { IntlShape } from 'react-intl';
import { defineMessages, formatCompactNumber, shortCount } from '#app/components';

/**
 * Plural messages choose their wording by count: tagList gives "Tag, Cozy" for 1 and starts with
 * "Tags," for 2.
 */
export const rowMessages = defineMessages({
  category: { id: 'gxbU5w', defaultMessage: 'Category, {categoryName}' },
  tagList: { id: 'GOHllp', defaultMessage: '{count, plural, one {Tag, {tagList}} other {Tags, {tagList}}}' },
  viewers: {
    id: 'FollowingRow.viewers',
    defaultMessage: '{count, plural, one {{viewers} viewer} other {{viewers} viewers}}',
  },
  collaborators: { id: 'FollowingRow.collaborators', defaultMessage: 'Streaming with {names}' },
  // A button: opens the stream.
  watch: { id: 'FollowingRow.watch', defaultMessage: 'Watch' },
  openProfile: { id: 'FollowingRow.openProfile', defaultMessage: 'Go to {displayName}' },
});

export const CATEGORY_A11Y_LABEL = rowMessages.category;
export const TAG_LIST_A11Y_LABEL = rowMessages.tagList;

/**
 * The count only selects the plural form; the number people read comes from the separately
 * formatted viewers.
 */
export const formatViewers = (intl: IntlShape, count: number): string =>
  intl.formatMessage(rowMessages.viewers, {
    count: shortCount(count),
    viewers: formatCompactNumber(intl, count),
  });
