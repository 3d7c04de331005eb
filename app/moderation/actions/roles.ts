/*
 * Gives and takes away the roles of moderator, VIP and lead moderator. For the first two,
 * `changeRole` looks the change up in a table that holds its request, its texts and the code for
 * "nothing to change"; `changeLeadMod` handles the third by itself, as it works by user id and not
 * by login. Both reduce the response to a payload that counts or to null, pass it through
 * `saveLatest`, and let `withNotice` choose the text.
 */
import type { ApolloClient } from '@apollo/client';
import { saveLatest } from '#app/platform';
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
import { type ChangeOutcome, withNotice } from './outcome';

const LEAD_MOD_ROLE = 'lead_mod';

interface RolePayload {
  error?: { code?: Code } | null;
  /** Whose role changed. Only the moderator mutations return it. */
  target?: { id: string; login?: string | null } | null;
}

/**
 * The login does two jobs: it names the user in the request and in the notice.
 */
interface RoleTarget {
  channelID: string;
  login: string;
}

interface Role {
  /** Opposite changes share one. */
  subject: string;
  /**
   * The refusal that says the user is already in the wanted state, such as TARGET_ALREADY_MOD for
   * `mod`.
   */
  unchangedCode: string;
  /**
   * Resolves with null or undefined when the response has no payload that counts, and rejects when
   * the request fails.
   */
  request(client: ApolloClient, target: RoleTarget): Promise<RolePayload | null | undefined>;
  success(intl: Formatter, login: string): string;
  refusal(intl: Formatter, login: string, code: Code): string;
}

/**
 * `satisfies` checks each entry against `Role` but keeps the exact keys, from which `RoleChange`
 * is derived.
 */
const CHANGES = {
  mod: {
    subject: 'mod',
    unchangedCode: 'TARGET_ALREADY_MOD',
    request: (client, { channelID, login: targetLogin }) =>
      client
        .mutate({ mutation: MOD_USER_MUTATION, variables: { input: { channelID, targetLogin } } })
        .then(({ data }) => data?.modUser),
    success: modSuccess,
    refusal: modUserErrorMessage,
  },
  unmod: {
    subject: 'mod',
    unchangedCode: 'TARGET_NOT_MOD',
    request: (client, { channelID, login: targetLogin }) =>
      client
        .mutate({ mutation: UNMOD_USER_MUTATION, variables: { input: { channelID, targetLogin } } })
        .then(({ data }) => data?.unmodUser),
    success: unmodSuccess,
    refusal: unmodUserErrorMessage,
  },
  // A VIP mutation's payload counts only when it names the user.
  vip: {
    subject: 'vip',
    unchangedCode: 'GRANTEE_ALREADY_VIP',
    // A response whose `grantee` is null or has no login gives null here, just as a missing
    // payload does.
    request: (client, { channelID, login: granteeLogin }) =>
      client
        .mutate({ mutation: GRANT_VIP_MUTATION, variables: { input: { channelID, granteeLogin } } })
        .then(({ data }) => (data?.grantVIP?.grantee?.login ? data.grantVIP : null)),
    success: vipSuccess,
    refusal: grantVIPErrorMessage,
  },
  unvip: {
    subject: 'vip',
    unchangedCode: 'REVOKEE_NOT_VIP',
    // The same rule as for `vip`, but the user is under `revokee`.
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
export async function changeRole(
  client: ApolloClient,
  intl: Formatter,
  change: RoleChange,
  target: RoleTarget,
): Promise<ChangeOutcome<RolePayload>> {
  // Typed as the general `Role`, so the code below treats the entries alike.
  const { subject, unchangedCode, request, success, refusal }: Role = CHANGES[change];
  const { channelID, login } = target;
  // For mira in channel 900, `mod` and `unmod` share the subject mod/900/mira and differ in value.
  // The VIP changes use vip/900/mira, so the two roles don't get in each other's way.
  const outcome = await saveLatest({
    subject: `${subject}/${channelID}/${login}`,
    value: change,
    send: () => request(client, target),
    unchangedCode,
  });
  return withNotice(outcome, success(intl, login), (code) => refusal(intl, login, code));
}

/** Makes a user a lead moderator of the channel, or ends that. */
export async function changeLeadMod(
  client: ApolloClient,
  intl: Formatter,
  change: 'assign' | 'unassign',
  { channelID, login, userID: targetUserID }: RoleTarget & { userID: string },
): Promise<ChangeOutcome> {
  // Both directions send the same input; the login isn't in it and serves the notice only.
  const variables = { input: { channelID, targetUserID, roleID: LEAD_MOD_ROLE } };
  const isAssigned = change === 'assign';
  // A payload with neither a code nor the confirmation says that nothing changed.
  async function assign() {
    const { data } = await client.mutate({ mutation: ASSIGN_LEAD_MOD_MUTATION, variables });
    const payload = data?.assignChannelRole;
    // `{ isAssigned: false, error: null }` becomes null. A payload with the code ALREADY_ASSIGNED
    // is kept, because `saveLatest` needs that code to compare with `unchangedCode`.
    return payload?.isAssigned || payload?.error?.code ? payload : null;
  }
  async function unassign() {
    const { data } = await client.mutate({ mutation: UNASSIGN_LEAD_MOD_MUTATION, variables });
    const payload = data?.unassignChannelRole;
    // The confirmation has another name here, `isUnassigned`; the rule is the same as in `assign`.
    return payload?.isUnassigned || payload?.error?.code ? payload : null;
  }
  // The subject uses the user id, as the request does. Assigning and unassigning share it, so they
  // count as changes to one thing.
  const outcome = await saveLatest<RolePayload>({
    subject: `lead-mod/${channelID}/${targetUserID}`,
    value: change,
    send: isAssigned ? assign : unassign,
    unchangedCode: isAssigned ? 'ALREADY_ASSIGNED' : 'NOT_ASSIGNED',
  });
  // The success text is built whatever the outcome; the refusal text is built only if the change
  // has failed.
  return withNotice(outcome, (isAssigned ? leadModSuccess : unleadModSuccess)(intl, login), (code) =>
    (isAssigned ? leadModErrorMessage : unleadModErrorMessage)(intl, login, code),
  );
}
