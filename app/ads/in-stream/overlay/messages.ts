/*
 * Holds the overlay's translatable texts. `countdown` takes the finished `ad` or `adInPod` text as
 * `{ad}`: "Ad 1 of 2" and "00:15" become "Ad 1 of 2 · 00:15". The `number` arguments are formatted
 * for the viewer's locale.
 */
import { defineMessages } from '#app/components';

export const messages = defineMessages({
  showControls: { id: 'TheatreAd.showControls', defaultMessage: 'Show ad controls' },
  hideControls: { id: 'TheatreAd.hideControls', defaultMessage: 'Hide ad controls' },
  ad: { id: 'TheatreAd.ad', defaultMessage: 'Ad' },
  adInPod: { id: 'TheatreAd.adInPod', defaultMessage: 'Ad {position, number} of {count, number}' },
  countdown: { id: 'TheatreAd.countdown', defaultMessage: '{ad} · {time}' },
  learnMore: { id: 'TheatreAd.learnMore', defaultMessage: 'Learn more' },
  mute: { id: 'TheatreAd.mute', defaultMessage: 'Mute' },
  unmute: { id: 'TheatreAd.unmute', defaultMessage: 'Unmute' },
  unmutePrompt: { id: 'TheatreAd.unmutePrompt', defaultMessage: 'Tap to unmute' },
});
