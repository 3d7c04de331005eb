import { defineMessages } from '#app/components';

export const videoTypeTitles = defineMessages({
  ARCHIVE: { id: 'UeomhY', defaultMessage: 'Past Broadcasts' },
  UPLOAD: { id: 'Caq7mY', defaultMessage: 'Uploads' },
  // Videos of the best moments.
  HIGHLIGHT: { id: 'BWvYGn', defaultMessage: 'Highlights' },
});

export type ListedVideoType = keyof typeof videoTypeTitles;
