import type { ApolloClient } from '@apollo/client';
import {
  ASSIGN_LEAD_MOD_MUTATION,
  type Code,
  type Formatter,
  GRANT_VIP_MUTATION,
  grantVIPErrorMessage,
  leadModErrorMessage,
  leadModSuccess,
  MOD_USER_MUTATION,
  modSuccess,
  modUserErrorMessage,
  REVOKE_VIP_MUTATION,
  revokeVIPErrorMessage,
  UNASSIGN_LEAD_MOD_MUTATION,
  UNMOD_USER_MUTATION,
  unleadModErrorMessage,
  unleadModSuccess,
  unmodSuccess,
  unmodUserErrorMessage,
  unvipSuccess,
  vipSuccess,
} from '../operations';
import { type ChangeOutcome, outcomeOf } from './outcome';

const LEAD_MOD_ROLE = 'lead_mod';

interface RolePayload {
  error?: { code?: Code } | null;
  /** Whose role changed. Only the moderator mutations return it. */
  target?: { id: string; login?: string | null } | null;
}

interface RoleTarget {
  channelID: string;
  login: string;
}

interface Role {
  request(client: ApolloClient, target: RoleTarget): Promise<RolePayload | null | undefined>;
  success(intl: Formatter, login: string): string;
  refusal(intl: Formatter, login: string, code: Code): string;
}

const CHANGES = {
  mod: {
    request: (client, { channelID, login: targetLogin }) =>
      client
        .mutate({ mutation: MOD_USER_MUTATION, variables: { input: { channelID, targetLogin } } })
        .then(({ data }) => data?.modUser),
    success: modSuccess,
    refusal: modUserErrorMessage,
  },
  unmod: {
    request: (client, { channelID, login: targetLogin }) =>
      client
        .mutate({ mutation: UNMOD_USER_MUTATION, variables: { input: { channelID, targetLogin } } })
        .then(({ data }) => data?.unmodUser),
    success: unmodSuccess,
    refusal: unmodUserErrorMessage,
  },
  // A VIP mutation's payload counts only when it names the user.
  vip: {
    request: (client, { channelID, login: granteeLogin }) =>
      client
        .mutate({ mutation: GRANT_VIP_MUTATION, variables: { input: { channelID, granteeLogin } } })
        .then(({ data }) => (data?.grantVIP?.grantee?.login ? data.grantVIP : null)),
    success: vipSuccess,
    refusal: grantVIPErrorMessage,
  },
  unvip: {
    request: (client, { channelID, login: revokeeLogin }) =>
      client
        .mutate({ mutation: REVOKE_VIP_MUTATION, variables: { input: { channelID, revokeeLogin } } })
        .then(({ data }) => (data?.revokeVIP?.revokee?.login ? data.revokeVIP : null)),
    success: unvipSuccess,
    refusal: revokeVIPErrorMessage,
  },
} satisfies Record<string, Role>;

export type RoleChange = keyof typeof CHANGES;

/** Makes a chatter a moderator or a VIP of the channel, or ends that. */
export function changeRole(
  client: ApolloClient,
  intl: Formatter,
  change: RoleChange,
  target: RoleTarget,
): Promise<ChangeOutcome<RolePayload>> {
  const { request, success, refusal }: Role = CHANGES[change];
  const { login } = target;
  return outcomeOf(request(client, target), success(intl, login), (code) => refusal(intl, login, code));
}

/** Makes a user a lead moderator of the channel, or ends that. */
export function changeLeadMod(
  client: ApolloClient,
  intl: Formatter,
  change: 'assign' | 'unassign',
  { channelID, login, userID: targetUserID }: RoleTarget & { userID: string },
): Promise<ChangeOutcome> {
  const variables = { input: { channelID, targetUserID, roleID: LEAD_MOD_ROLE } };
  // A payload with neither a code nor the confirmation says that nothing changed.
  if (change === 'assign') {
    const request = client
      .mutate({ mutation: ASSIGN_LEAD_MOD_MUTATION, variables })
      .then(({ data }) => data?.assignChannelRole)
      .then((payload) => (payload?.isAssigned || payload?.error?.code ? payload : null));
    return outcomeOf(request, leadModSuccess(intl, login), (code) => leadModErrorMessage(intl, login, code));
  }
  const request = client
    .mutate({ mutation: UNASSIGN_LEAD_MOD_MUTATION, variables })
    .then(({ data }) => data?.unassignChannelRole)
    .then((payload) => (payload?.isUnassigned || payload?.error?.code ? payload : null));
  return outcomeOf(request, unleadModSuccess(intl, login), (code) =>
    unleadModErrorMessage(intl, login, code),
  );
}
