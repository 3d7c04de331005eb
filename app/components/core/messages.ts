/*
 * Defines the translatable label that a loading spinner has by default.
 */
import { defineMessages } from '../format';

export const messages = defineMessages({
  loading: { id: 'Components.loading', defaultMessage: 'Loading' },
});
