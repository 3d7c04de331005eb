import { changeLeadMod, changeRole, type RoleChange } from '../actions';
import { type Formatter, leadModBroadcaster, leadModInvalidUser } from '../operations';
import { parseSingleLogin } from './arguments';
import type { ModerationContext } from './context';
import { leadModUsage, modUsage, unleadModUsage, unmodUsage, unvipUsage, vipUsage } from './notices';
import { withUserID } from './user-lookup';

/** Makes a runner for a command that takes exactly one login. */
const withLogin =
  (usage: (intl: Formatter) => string, run: (context: ModerationContext, login: string) => void) =>
  (context: ModerationContext, args: string): void => {
    const login = parseSingleLogin(args);
    if (login) run(context, login);
    else context.surfaceInfo(usage(context.intl));
  };

const roleCommand = (change: RoleChange, usage: (intl: Formatter) => string) =>
  withLogin(usage, (context, login) => {
    const { intl, graphqlClient, channelID } = context;
    context.runChange(
      changeRole(graphqlClient, intl, change, { channelID, login }),
      ({ notice, payload }) => {
        if (change === 'mod') context.surfaceFeedEchoedSuccess(notice);
        else context.surfaceSuccess(notice);
        const target = payload?.target;
        if (target) context.trackChatModeration(change, target.id, target.login ?? login);
      },
    );
  });

export const runMod = roleCommand('mod', modUsage);
export const runUnmod = roleCommand('unmod', unmodUsage);
export const runVip = roleCommand('vip', vipUsage);
export const runUnvip = roleCommand('unvip', unvipUsage);

function runLeadModChange(
  context: ModerationContext,
  change: 'assign' | 'unassign',
  target: { login: string; userID: string },
): void {
  const { intl, graphqlClient, channelID } = context;
  context.runChange(changeLeadMod(graphqlClient, intl, change, { channelID, ...target }), ({ notice }) =>
    context.surfaceSuccess(notice),
  );
}

export const runLeadMod = withLogin(leadModUsage, (context, login) => {
  const { intl, channelID } = context;
  withUserID(context, { login, label: 'runLeadMod', notFound: leadModInvalidUser(intl, login) }, (userID) => {
    if (userID === channelID) context.surfaceInfo(leadModBroadcaster(intl));
    else runLeadModChange(context, 'assign', { login, userID });
  });
});

export const runUnleadMod = withLogin(unleadModUsage, (context, login) => {
  const notFound = leadModInvalidUser(context.intl, login);
  withUserID(context, { login, label: 'runUnleadMod', notFound }, (userID) =>
    runLeadModChange(context, 'unassign', { login, userID }),
  );
});
