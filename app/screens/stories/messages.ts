import { defineMessages } from '#app/components';

export const messages = defineMessages({
  close: { id: 'Stories.close', defaultMessage: 'Close stories' },
  previous: { id: 'Stories.previous', defaultMessage: 'Previous' },
  next: { id: 'Stories.next', defaultMessage: 'Next' },
  picture: { id: 'Stories.picture', defaultMessage: 'Story by {name}, {position} of {count}' },
  failed: { id: 'Stories.failed', defaultMessage: "This story didn't load" },
  gone: { id: 'Stories.gone', defaultMessage: 'This story is no longer available.' },
  skip: { id: 'Stories.skip', defaultMessage: 'Skip' },
});
