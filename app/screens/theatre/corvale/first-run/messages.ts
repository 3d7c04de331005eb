/*
 * Holds the texts of the card and the coach marks, with their default English wording.
 */
import { defineMessages } from '#app/components';

/**
 * The keys `chatHeight`, `switchToClassic` and `rotate` must match the names of the marks: the
 * control anchors look their label up as `messages[mark]`.
 */
export const messages = defineMessages({
  cardTitle: { id: 'CorvaleFirstRun.cardTitle', defaultMessage: 'Streams now fill your screen' },
  cardBody: {
    id: 'CorvaleFirstRun.cardBody',
    defaultMessage:
      'Watch edge to edge, with chat right over the video. Tap the video for the controls, or slide it down to keep browsing.',
  },
  cardDismiss: { id: 'CorvaleFirstRun.cardDismiss', defaultMessage: 'Start Watching' },
  chatHeight: { id: 'CorvaleFirstRun.chatHeight', defaultMessage: 'Tap chat to change its size' },
  switchToClassic: {
    id: 'CorvaleFirstRun.switchToClassic',
    defaultMessage: 'Switch to the classic view any time',
  },
  rotate: { id: 'CorvaleFirstRun.rotate', defaultMessage: 'Rotate to watch sideways' },
  closeMark: { id: 'CorvaleFirstRun.closeMark', defaultMessage: 'Close tip' },
});
