/*
 * Holds texts that the sheet, its header and its pages look up from one place.
 */
import { defineMessages } from '#app/components';

export const messages = defineMessages({
  title: { id: 'QuickCheer.title', defaultMessage: 'Quick Cheer' },
  addMessage: { id: 'QuickCheer.addMessage', defaultMessage: 'Add a message' },
  sent: { id: 'QuickCheer.sent', defaultMessage: 'Cheered {zibs, plural, one {# Zib} other {# Zibs}}' },
});
