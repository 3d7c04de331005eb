import { defineMessages } from '#app/components';

export const messages = defineMessages({
  ad: { id: 'N2Jaym', defaultMessage: 'Ad' },
  titleAndDescription: { id: 'UrUpKC', defaultMessage: '<b>{title}</b> {description}' },
  creative: { id: 'FeedAd.creative', defaultMessage: 'Advertisement' },
  creativeOf: { id: 'FeedAd.creativeOf', defaultMessage: 'Advertisement from {advertiser}' },
  learnMore: { id: 'FeedAd.learnMore', defaultMessage: 'Learn more' },
  install: { id: 'FeedAd.install', defaultMessage: 'Install' },
});
