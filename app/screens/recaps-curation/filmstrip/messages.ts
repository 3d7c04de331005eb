import { defineMessages } from '#app/components';

export const messages = defineMessages({
  available: { id: 'RecapsCuration.availableClips', defaultMessage: 'Available clips' },
  recap: { id: 'RecapsCuration.yourRecap', defaultMessage: 'Your Recap' },
  fill: { id: 'RecapsCuration.fill', defaultMessage: '{count, number} of {max, number} in Recap' },
  showAvailable: {
    id: 'RecapsCuration.showAvailable',
    defaultMessage: 'Show {count, plural, one {# available clip} other {# available clips}}',
  },
  showRecap: {
    id: 'RecapsCuration.showRecap',
    defaultMessage: 'Show your Recap, {count, plural, one {# clip} other {# clips}}',
  },
  itemInRecap: {
    id: 'RecapsCuration.itemInRecap',
    defaultMessage: '{title}, {position, number} of {count, number} in your Recap',
  },
  noMatch: { id: 'RecapsCuration.noMatch', defaultMessage: 'No clips match this filter.' },
  filter: { id: 'RecapsCuration.filter', defaultMessage: 'Sort and filter clips' },
  sortBy: { id: 'RecapsCuration.sortBy', defaultMessage: 'Sort by' },
  clippedBy: { id: 'RecapsCuration.clippedByHeading', defaultMessage: 'Clipped by' },
  popular: { id: 'RecapsCuration.sortPopular', defaultMessage: 'Most popular' },
  recent: { id: 'RecapsCuration.sortRecent', defaultMessage: 'Newest first' },
  chronological: { id: 'RecapsCuration.sortChronological', defaultMessage: 'Stream order' },
  CREATOR: { id: 'RecapsCuration.roleCreator', defaultMessage: 'You ({count, number})' },
  EDITOR: { id: 'RecapsCuration.roleEditor', defaultMessage: 'Editors ({count, number})' },
  COMMUNITY: { id: 'RecapsCuration.roleCommunity', defaultMessage: 'Community ({count, number})' },
});
