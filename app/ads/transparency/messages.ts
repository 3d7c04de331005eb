import { defineMessages } from '#app/components';

export const messages = defineMessages({
  title: { id: 'AdTransparency.title', defaultMessage: 'About this ad' },
  sponsorshipTitle: { id: 'AdTransparency.sponsorshipTitle', defaultMessage: 'About this sponsorship' },
  loadFailed: { id: 'AdTransparency.loadFailed', defaultMessage: "We couldn't load this information." },
  retry: { id: 'AdTransparency.retry', defaultMessage: 'Try again' },
});
