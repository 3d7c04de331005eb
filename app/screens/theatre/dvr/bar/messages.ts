import { defineMessages } from '#app/components';

export const messages = defineMessages({
  bar: { id: 'Rewind.bar', defaultMessage: 'Rewind' },
  live: { id: 'ApxQGD', defaultMessage: 'Live' },
});
