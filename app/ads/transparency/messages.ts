/*
 * Holds the titles and the load-failure text of the transparency sheets, with English defaults.
 */
import { defineMessages } from '#app/components';

export const messages = defineMessages({
  title: { id: 'AdTransparency.title', defaultMessage: 'About this ad' },
  sponsorshipTitle: { id: 'AdTransparency.sponsorshipTitle', defaultMessage: 'About this sponsorship' },
  loadFailed: { id: 'AdTransparency.loadFailed', defaultMessage: "This information didn't load" },
});
