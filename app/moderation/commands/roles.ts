import {
  ASSIGN_LEAD_MOD_MUTATION,
  type Code,
  type Formatter,
  GRANT_VIP_MUTATION,
  grantVIPErrorMessage,
  leadModBroadcaster,
  leadModErrorMessage,
  leadModInvalidUser,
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
import { parseSingleLogin } from './arguments';
import type { ModerationContext } from './context';
import { leadModUsage, modUsage, unleadModUsage, unmodUsage, unvipUsage, vipUsage } from './notices';
import { withUserID } from './user-lookup';

const LEAD_MOD_ROLE = 'lead_mod';

type Refusal = (intl: Formatter, login: string, code: Code) => string;

/** A role mutation's payload; nullish when the response doesn't confirm or refuse the change. */
type RoleRequest<Payload> = Promise<(Payload & { error?: { code?: Code } | null }) | null | undefined>;

/** Makes a runner for a command that takes exactly one login. */
const withLogin =
  (usage: (intl: Formatter) => string, run: (context: ModerationContext, login: string) => void) =>
  (context: ModerationContext, args: string): void => {
    const login = parseSingleLogin(args);
    if (login) run(context, login);
    else context.surfaceInfo(usage(context.intl));
  };

function changeRole<Payload>(
  context: ModerationContext,
  login: string,
  request: RoleRequest<Payload>,
  refusal: Refusal,
  onChanged: (payload: Payload) => void,
): void {
  const explain = (code?: Code) => refusal(context.intl, login, code);
  context.runMutation(
    request,
    (payload) => {
      if (!payload || payload.error?.code) context.surfaceError(explain(payload?.error?.code));
      else onChanged(payload);
    },
    explain(),
  );
}

export const runMod = withLogin(modUsage, (context, login) => {
  const { intl, graphqlClient, channelID } = context;
  const request = graphqlClient
    .mutate({ mutation: MOD_USER_MUTATION, variables: { input: { channelID, targetLogin: login } } })
    .then(({ data }) => data?.modUser);
  changeRole(context, login, request, modUserErrorMessage, ({ target }) => {
    context.surfaceFeedEchoedSuccess(modSuccess(intl, login));
    if (target) context.trackChatModeration('mod', target.id, target.login ?? login);
  });
});

export const runUnmod = withLogin(unmodUsage, (context, login) => {
  const { intl, graphqlClient, channelID } = context;
  const request = graphqlClient
    .mutate({ mutation: UNMOD_USER_MUTATION, variables: { input: { channelID, targetLogin: login } } })
    .then(({ data }) => data?.unmodUser);
  changeRole(context, login, request, unmodUserErrorMessage, ({ target }) => {
    context.surfaceSuccess(unmodSuccess(intl, login));
    if (target) context.trackChatModeration('unmod', target.id, target.login ?? login);
  });
});

export const runVip = withLogin(vipUsage, (context, login) => {
  const { intl, graphqlClient, channelID } = context;
  const request = graphqlClient
    .mutate({ mutation: GRANT_VIP_MUTATION, variables: { input: { channelID, granteeLogin: login } } })
    .then(({ data }) => (data?.grantVIP?.grantee?.login ? data.grantVIP : null));
  changeRole(context, login, request, grantVIPErrorMessage, () =>
    context.surfaceSuccess(vipSuccess(intl, login)),
  );
});

export const runUnvip = withLogin(unvipUsage, (context, login) => {
  const { intl, graphqlClient, channelID } = context;
  const request = graphqlClient
    .mutate({ mutation: REVOKE_VIP_MUTATION, variables: { input: { channelID, revokeeLogin: login } } })
    .then(({ data }) => (data?.revokeVIP?.revokee?.login ? data.revokeVIP : null));
  changeRole(context, login, request, revokeVIPErrorMessage, () =>
    context.surfaceSuccess(unvipSuccess(intl, login)),
  );
});

export const runLeadMod = withLogin(leadModUsage, (context, login) => {
  const { intl, graphqlClient, channelID } = context;
  withUserID(
    context,
    { login, label: 'runLeadMod', notFound: leadModInvalidUser(intl, login) },
    (targetUserID) => {
      if (targetUserID === channelID) return context.surfaceInfo(leadModBroadcaster(intl));
      const input = { channelID, targetUserID, roleID: LEAD_MOD_ROLE };
      const request = graphqlClient
        .mutate({ mutation: ASSIGN_LEAD_MOD_MUTATION, variables: { input } })
        .then(({ data }) => data?.assignChannelRole);
      changeRole(context, login, request, leadModErrorMessage, ({ isAssigned }) => {
        if (isAssigned) context.surfaceSuccess(leadModSuccess(intl, login));
        else context.surfaceError(leadModErrorMessage(intl, login, null));
      });
    },
  );
});

export const runUnleadMod = withLogin(unleadModUsage, (context, login) => {
  const { intl, graphqlClient, channelID } = context;
  withUserID(
    context,
    { login, label: 'runUnleadMod', notFound: leadModInvalidUser(intl, login) },
    (targetUserID) => {
      const input = { channelID, targetUserID, roleID: LEAD_MOD_ROLE };
      const request = graphqlClient
        .mutate({ mutation: UNASSIGN_LEAD_MOD_MUTATION, variables: { input } })
        .then(({ data }) => data?.unassignChannelRole);
      changeRole(context, login, request, unleadModErrorMessage, ({ isUnassigned }) => {
        if (isUnassigned) context.surfaceSuccess(unleadModSuccess(intl, login));
        else context.surfaceError(unleadModErrorMessage(intl, login, null));
      });
    },
  );
});
