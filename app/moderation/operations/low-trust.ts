import { defineMessages } from '#app/components';
import { graphql } from '#app/graphql';
import { loginNotice, refusalNotice } from './texts';

/** How closely moderators watch a chatter. */
export type LowTrustTreatment = 'ACTIVE_MONITORING' | 'RESTRICTED' | 'NONE';

/** Shared by the query and the mutation, so that a change replaces the cached result. */
export const LOW_TRUST_USER_FRAGMENT = graphql(`
  fragment LowTrustUserFields on LowTrustUserProperties {
    id
    types
    treatment {
      type
      updatedAt
      updatedBy {
        id
        login
        displayName
      }
    }
    banEvasion {
      likelihood
      evaluatedAt
    }
    potentialHarasser {
      likelihood
      evaluatedAt
    }
    sharedBanChannels {
      id
      name
      displayName
    }
    channelSharedBansUpdatedAt
  }
`);

export const UPDATE_LOW_TRUST_TREATMENT_MUTATION = graphql(`
  mutation UpdateLowTrustUserTreatment($input: UpdateLowTrustUserTreatmentInput!) {
    updateLowTrustUserTreatment(input: $input) {
      error
      properties {
        ...LowTrustUserFields
      }
    }
  }
`);

export const LOW_TRUST_USER_PROPERTIES_QUERY = graphql(`
  query LowTrustUserProperties($targetUserID: ID!, $channelID: ID!) {
    lowTrustUserProperties(channelID: $channelID, userID: $targetUserID) {
      ...LowTrustUserFields
    }
  }
`);

const messages = defineMessages({
  monitorForbidden: {
    id: 'Moderation.monitorForbidden',
    defaultMessage: "You do not have permissions to monitor {login}''s messages",
  },
  alreadyMonitored: {
    id: 'Moderation.alreadyMonitored',
    defaultMessage: "{login}''s messages are already being monitored.",
  },
  monitorModerator: {
    id: 'Moderation.monitorModerator',
    defaultMessage: 'You cannot monitor moderator {login}.',
  },
  monitorFailed: { id: 'Moderation.monitorFailed', defaultMessage: "Unable to monitor {login}''s messages" },
  restrictForbidden: {
    id: 'Moderation.restrictForbidden',
    defaultMessage: "You do not have permissions to restrict {login}''s messages",
  },
  alreadyRestricted: {
    id: 'Moderation.alreadyRestricted',
    defaultMessage: "{login}''s messages are already being restricted.",
  },
  restrictModerator: {
    id: 'Moderation.restrictModerator',
    defaultMessage: 'You cannot restrict moderator {login}.',
  },
  restrictFailed: {
    id: 'Moderation.restrictFailed',
    defaultMessage: "Unable to restrict {login}''s messages",
  },
  unmonitorForbidden: {
    id: 'Moderation.unmonitorForbidden',
    defaultMessage: "You do not have permissions to change users'' monitoring on this channel.",
  },
  notMonitored: { id: 'Moderation.notMonitored', defaultMessage: "{login}''s messages are not monitored." },
  unmonitorFailed: { id: 'Moderation.unmonitorFailed', defaultMessage: 'Something went wrong.' },
  unrestrictForbidden: {
    id: 'Moderation.unrestrictForbidden',
    defaultMessage: "You do not have permissions to change users'' restricted status on this channel",
  },
  notRestricted: {
    id: 'Moderation.notRestricted',
    defaultMessage: "{login}''s messages are not restricted.",
  },
  unrestrictFailed: {
    id: 'Moderation.unrestrictFailed',
    defaultMessage: "Unable to stop restricting {login}''s messages.",
  },
  monitored: { id: 'Moderation.monitored', defaultMessage: "You are now monitoring {login}''s messages." },
  unmonitored: {
    id: 'Moderation.unmonitored',
    defaultMessage: "You are no longer monitoring {login}''s messages.",
  },
  restricted: { id: 'Moderation.restricted', defaultMessage: "You are now restricting {login}''s messages." },
  unrestricted: {
    id: 'Moderation.unrestricted',
    defaultMessage: "You are no longer restricting {login}''s messages.",
  },
});

// The mutation's `error` is one of these codes.

export const monitorErrorMessage = refusalNotice(
  {
    NOT_PERMITTED: messages.monitorForbidden,
    INVALID_UPDATE: messages.alreadyMonitored,
    INVALID_TARGET: messages.monitorModerator,
  },
  messages.monitorFailed,
);
export const restrictErrorMessage = refusalNotice(
  {
    NOT_PERMITTED: messages.restrictForbidden,
    INVALID_UPDATE: messages.alreadyRestricted,
    INVALID_TARGET: messages.restrictModerator,
  },
  messages.restrictFailed,
);
export const unmonitorErrorMessage = refusalNotice(
  {
    NOT_PERMITTED: messages.unmonitorForbidden,
    INVALID_UPDATE: messages.notMonitored,
  },
  messages.unmonitorFailed,
);
export const unrestrictErrorMessage = refusalNotice(
  {
    NOT_PERMITTED: messages.unrestrictForbidden,
    INVALID_UPDATE: messages.notRestricted,
  },
  messages.unrestrictFailed,
);

export const monitorSuccess = loginNotice(messages.monitored);
export const unmonitorSuccess = loginNotice(messages.unmonitored);
export const restrictSuccess = loginNotice(messages.restricted);
export const unrestrictSuccess = loginNotice(messages.unrestricted);
