import { defineMessages } from '#app/components';

export const messages = defineMessages({
  details: { id: 'CorvaleIdentity.details', defaultMessage: 'Show stream details' },
  detailsFor: { id: 'CorvaleIdentity.detailsFor', defaultMessage: 'Show stream details for {username}' },
  dj: { id: 'CorvaleIdentity.dj', defaultMessage: 'Official Vexora DJ' },
  verified: { id: 'ChannelMetadata.partner', defaultMessage: 'Verified Partner' },
  guests: { id: 'ChannelMetadata.guests', defaultMessage: '+{count}' },
  guestsLabel: {
    id: 'CorvaleIdentity.guestsLabel',
    defaultMessage: '{count, plural, one {# collaborator} other {# collaborators}}',
  },
});
