import { defineMessages } from '#app/components';

export const videoTypeTitles = defineMessages({
  ARCHIVE: { id: 'VideoType.archive', defaultMessage: 'Past Broadcasts' },
  UPLOAD: { id: 'VideoType.upload', defaultMessage: 'Uploads' },
  HIGHLIGHT: { id: 'VideoType.highlight', defaultMessage: 'Highlights' },
});

export type ListedVideoType = keyof typeof videoTypeTitles;
