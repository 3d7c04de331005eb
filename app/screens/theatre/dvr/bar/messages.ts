import { defineMessages } from '#app/components';

export const messages = defineMessages({
  bar: { id: 'Rewind.bar', defaultMessage: 'Rewind' },
  // A button: back to the live moment.
  live: { id: 'ApxQGD', defaultMessage: 'Live' },
});
