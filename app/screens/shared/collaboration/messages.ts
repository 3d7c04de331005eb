import { defineMessages } from '#app/components';

export const collaborationMessages = defineMessages({
  title: { id: 'Collaboration.title', defaultMessage: 'Streaming Together' },
  follow: { id: 'Collaboration.follow', defaultMessage: 'Follow' },
  // The viewer follows already.
  following: { id: 'Collaboration.following', defaultMessage: 'Following' },
  viewers: {
    id: 'Collaboration.viewers',
    defaultMessage: '{count, plural, one {{viewers} viewer} other {{viewers} viewers}}',
  },
});
