import type { MessageDescriptor } from 'react-intl';
import { graphql } from '#app/graphql';
import { loginNotice, refusalNotice } from './texts';

export const MOD_USER_MUTATION = graphql(`
  mutation ModUser($input: ModUserInput!) {
    modUser(input: $input) {
      channel {
        id
        login
      }
      target {
        id
        login
      }
      error {
        code
      }
    }
  }
`);

export const UNMOD_USER_MUTATION = graphql(`
  mutation UnmodUser($input: UnmodUserInput!) {
    unmodUser(input: $input) {
      channel {
        id
        login
      }
      target {
        id
        login
      }
      error {
        code
      }
    }
  }
`);

export const GRANT_VIP_MUTATION = graphql(`
  mutation GrantVIP($input: GrantVIPInput!) {
    grantVIP(input: $input) {
      channel {
        id
      }
      grantee {
        id
        login
      }
      error {
        code
      }
    }
  }
`);

export const REVOKE_VIP_MUTATION = graphql(`
  mutation RevokeVIP($input: RevokeVIPInput!) {
    revokeVIP(input: $input) {
      channel {
        id
      }
      revokee {
        id
        login
      }
      error {
        code
      }
    }
  }
`);

const forbidden: MessageDescriptor = {
  id: 'Moderation.roleForbidden',
  defaultMessage: "You don''t have permission to perform that action.",
};
const unknownModerator: MessageDescriptor = {
  id: 'Moderation.invalidUsername',
  defaultMessage: 'Invalid username: {login}',
};
const unknownVIP: MessageDescriptor = {
  id: 'Moderation.invalidUsernameSentence',
  defaultMessage: 'Invalid username: {login}.',
};

export const modUserErrorMessage = refusalNotice(
  {
    FORBIDDEN: forbidden,
    TARGET_ALREADY_MOD: {
      id: 'Moderation.alreadyMod',
      defaultMessage: '{login} is already a moderator of this channel.',
    },
    TARGET_IS_CHAT_BANNED: {
      id: 'Moderation.modBanned',
      defaultMessage:
        '{login} is banned in this channel. You must unban this user before granting mod status.',
    },
    MAX_MODS_REACHED_FOR_CHANNEL: {
      id: 'Moderation.maxMods',
      defaultMessage:
        'This channel has reached the maximum number of moderators. Please remove existing moderators before adding more.',
    },
    TARGET_IS_INVALID: {
      id: 'Moderation.modInvalid',
      defaultMessage: '{login} cannot be added as a Moderator.',
    },
    TARGET_NOT_FOUND: unknownModerator,
  },
  { id: 'Moderation.modFailed', defaultMessage: 'Unable to add moderator.' },
);

export const unmodUserErrorMessage = refusalNotice(
  {
    FORBIDDEN: forbidden,
    TARGET_NOT_FOUND: unknownModerator,
    TARGET_NOT_MOD: {
      id: 'Moderation.notMod',
      defaultMessage: '{login} is currently not a moderator of this channel.',
    },
  },
  { id: 'Moderation.unmodFailed', defaultMessage: 'Unable to remove moderator.' },
);

export const grantVIPErrorMessage = refusalNotice(
  {
    GRANTEE_NOT_FOUND: unknownVIP,
    FORBIDDEN: forbidden,
    GRANTEE_ALREADY_VIP: {
      id: 'Moderation.alreadyVIP',
      defaultMessage: '{login} is already a VIP of this channel.',
    },
    GRANTEE_CHAT_BANNED: {
      id: 'Moderation.vipBanned',
      defaultMessage:
        '{login} is banned in this channel. You must unban this user before granting VIP status.',
    },
    MAX_VIPS_REACHED: {
      id: 'Moderation.maxVIPs',
      defaultMessage:
        'Unable to add VIP. Visit the Achievements page on your dashboard to learn how to unlock additional VIP slots.',
    },
    VIP_ACHIEVEMENT_INCOMPLETE: {
      id: 'Moderation.vipLocked',
      defaultMessage:
        'Unable to add VIP. Visit the Achievements page on your dashboard to learn how to unlock this feature.',
    },
  },
  { id: 'Moderation.vipFailed', defaultMessage: 'Unable to add VIP.' },
);

export const revokeVIPErrorMessage = refusalNotice(
  {
    REVOKEE_NOT_FOUND: unknownVIP,
    FORBIDDEN: forbidden,
    REVOKEE_NOT_VIP: {
      id: 'Moderation.notVIP',
      defaultMessage: '{login} is not a VIP of this channel.',
    },
  },
  { id: 'Moderation.unvipFailed', defaultMessage: 'Unable to remove VIP.' },
);

export const modSuccess = loginNotice({
  id: 'Moderation.modAdded',
  defaultMessage: '{login} is now a moderator of this channel.',
});
export const unmodSuccess = loginNotice({
  id: 'Moderation.modRemoved',
  defaultMessage: '{login} is no longer a moderator of this channel.',
});
export const vipSuccess = loginNotice({
  id: 'Moderation.vipAdded',
  defaultMessage: '{login} is now a VIP of this channel.',
});
export const unvipSuccess = loginNotice({
  id: 'Moderation.vipRemoved',
  defaultMessage: '{login} is no longer a VIP of this channel.',
});
