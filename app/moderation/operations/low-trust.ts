import type { MessageDescriptor } from 'react-intl';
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

// The mutation's `error` is such a code itself.

const notice = (id: string, defaultMessage: string): MessageDescriptor => ({
  id: `Moderation.${id}`,
  defaultMessage,
});

export const monitorErrorMessage = refusalNotice(
  {
    NOT_PERMITTED: notice('monitorForbidden', "You do not have permissions to monitor {login}''s messages"),
    INVALID_UPDATE: notice('alreadyMonitored', "{login}''s messages are already being monitored."),
    INVALID_TARGET: notice('monitorModerator', 'You cannot monitor moderator {login}.'),
  },
  notice('monitorFailed', "Unable to monitor {login}''s messages"),
);
export const restrictErrorMessage = refusalNotice(
  {
    NOT_PERMITTED: notice('restrictForbidden', "You do not have permissions to restrict {login}''s messages"),
    INVALID_UPDATE: notice('alreadyRestricted', "{login}''s messages are already being restricted."),
    INVALID_TARGET: notice('restrictModerator', 'You cannot restrict moderator {login}.'),
  },
  notice('restrictFailed', "Unable to restrict {login}''s messages"),
);
export const unmonitorErrorMessage = refusalNotice(
  {
    NOT_PERMITTED: notice(
      'unmonitorForbidden',
      "You do not have permissions to change users'' monitoring on this channel.",
    ),
    INVALID_UPDATE: notice('notMonitored', "{login}''s messages are not monitored."),
  },
  notice('unmonitorFailed', 'Something went wrong.'),
);
export const unrestrictErrorMessage = refusalNotice(
  {
    NOT_PERMITTED: notice(
      'unrestrictForbidden',
      "You do not have permissions to change users'' restricted status on this channel",
    ),
    INVALID_UPDATE: notice('notRestricted', "{login}''s messages are not restricted."),
  },
  notice('unrestrictFailed', "Unable to stop restricting {login}''s messages."),
);

export const monitorSuccess = loginNotice(notice('monitored', "You are now monitoring {login}''s messages."));
export const unmonitorSuccess = loginNotice(
  notice('unmonitored', "You are no longer monitoring {login}''s messages."),
);
export const restrictSuccess = loginNotice(
  notice('restricted', "You are now restricting {login}''s messages."),
);
export const unrestrictSuccess = loginNotice(
  notice('unrestricted', "You are no longer restricting {login}''s messages."),
);
