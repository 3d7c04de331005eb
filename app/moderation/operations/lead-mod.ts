import { graphql } from '#app/graphql';
import { loginNotice, plainNotice, refusalNotice } from './texts';

export const ASSIGN_LEAD_MOD_MUTATION = graphql(`
  mutation AssignLeadMod($input: AssignChannelRoleInput!) {
    assignChannelRole(input: $input) {
      isAssigned
      error {
        code
      }
    }
  }
`);

export const UNASSIGN_LEAD_MOD_MUTATION = graphql(`
  mutation UnassignLeadMod($input: UnassignChannelRoleInput!) {
    unassignChannelRole(input: $input) {
      isUnassigned
      error {
        code
      }
    }
  }
`);

export const leadModBroadcaster = plainNotice({
  id: 'Moderation.leadModBroadcaster',
  defaultMessage: 'The broadcaster already has every right in this channel.',
});
export const leadModInvalidUser = loginNotice({
  id: 'Moderation.invalidUsernameSentence',
  defaultMessage: 'Invalid username: {login}.',
});
export const leadModSuccess = loginNotice({
  id: 'Moderation.leadModAdded',
  defaultMessage: '{login} is now a lead moderator of this channel.',
});
export const unleadModSuccess = loginNotice({
  id: 'Moderation.leadModRemoved',
  defaultMessage: '{login} is no longer a lead moderator of this channel.',
});

export const leadModErrorMessage = refusalNotice(
  {
    ALREADY_ASSIGNED: {
      id: 'Moderation.alreadyLeadMod',
      defaultMessage: '{login} is already a lead moderator of this channel.',
    },
    PERMISSION_DENIED: {
      id: 'Moderation.leadModForbidden',
      defaultMessage: 'Only the broadcaster can assign lead moderators.',
    },
    ROLE_COUNT_LIMIT_REACHED: {
      id: 'Moderation.maxLeadMods',
      defaultMessage: 'This channel has reached the maximum number of lead moderators.',
    },
    USER_IS_BANNED: {
      id: 'Moderation.leadModBanned',
      defaultMessage:
        '{login} is banned in this channel. You must unban this user before granting lead moderator status.',
    },
    CANNOT_BE_ASSIGNED: {
      id: 'Moderation.leadModInvalid',
      defaultMessage: '{login} cannot be added as a lead moderator.',
    },
    CANNOT_ASSIGN_BROADCASTER_A_ROLE: {
      id: 'Moderation.leadModIsBroadcaster',
      defaultMessage: 'You cannot assign the broadcaster as a lead moderator.',
    },
  },
  { id: 'Moderation.leadModFailed', defaultMessage: 'Unable to add lead moderator. Please try again.' },
);

export const unleadModErrorMessage = refusalNotice(
  {
    NOT_ASSIGNED: {
      id: 'Moderation.notLeadMod',
      defaultMessage: '{login} is not a lead moderator of this channel.',
    },
    PERMISSION_DENIED: {
      id: 'Moderation.unleadModForbidden',
      defaultMessage: 'Only the broadcaster can remove lead moderators.',
    },
  },
  { id: 'Moderation.unleadModFailed', defaultMessage: 'Unable to remove lead moderator. Please try again.' },
);
