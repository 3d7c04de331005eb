/*
 * Holds the texts of the pinned message bar, its menu and its errors as descriptors for
 * `formatMessage`.
 */
import { defineMessages } from '#app/components';

/**
 * The names in braces must match the values that callers pass, so renaming one means changing both
 * sides. `pinner` receives an element with badges rather than a string. `minutes` must be a number
 * for the plural to work: 1 gives "Unpin in 1 minute" and 5 gives "Unpin in 5 minutes".
 */
export const messages = defineMessages({
  pinnedBy: { id: 'PinnedMessage.pinnedBy', defaultMessage: 'Pinned by {pinner}' },
  pinned: { id: 'PinnedMessage.pinned', defaultMessage: 'Pinned message' },
  replyingTo: { id: 'PinnedMessage.replyingTo', defaultMessage: 'Replying to @{name}: {body}' },
  menu: { id: 'PinnedMessage.menu', defaultMessage: 'Pinned message options' },
  changeTime: { id: 'PinnedMessage.changeTime', defaultMessage: 'Change pin time' },
  unpinAfterMinutes: {
    id: 'PinnedMessage.unpinAfterMinutes',
    defaultMessage: 'Unpin in {minutes, plural, one {# minute} other {# minutes}}',
  },
  keepPinned: { id: 'PinnedMessage.keepPinned', defaultMessage: 'Keep until unpinned' },
  unpin: { id: 'PinnedMessage.unpin', defaultMessage: 'Unpin message' },
  delete: { id: 'PinnedMessage.delete', defaultMessage: 'Unpin and delete message' },
  unableToUpdate: { id: 'PinnedMessage.unableToUpdate', defaultMessage: 'Unable to update' },
  forbidden: {
    id: 'PinnedMessage.forbidden',
    defaultMessage: '{creatorName} does not allow mods to update chat messages.',
  },
  rateLimited: {
    id: 'PinnedMessage.rateLimited',
    defaultMessage: 'Messages were pinned or unpinned too quickly. Please try again in a few seconds.',
  },
  failed: { id: 'PinnedMessage.failed', defaultMessage: 'Something went wrong. Please try again.' },
});
