import type { MessageDescriptor } from 'react-intl';
import { type Formatter, loginNotice, ofCode, plainNotice } from '../operations';

// Notices that only commands show. In a message, '<' is an escaped "<".

export const banUsage = plainNotice({
  id: 'ModerationCommand.banUsage',
  defaultMessage: 'Usage: "/ban \'<\'username> [reason]" - Ban a user from this chat.',
});
export const banMissingUser = plainNotice({
  id: 'ModerationCommand.banMissingUser',
  defaultMessage: 'Name the user to ban.',
});
export const timeoutUsage = plainNotice({
  id: 'ModerationCommand.timeoutUsage',
  defaultMessage:
    'Usage: "/timeout \'<\'username> [duration] [reason]" - Keep a user from chatting for a while: 10 minutes, or a duration such as 90, 5m or 1h30m.',
});
export const timeoutMissingUser = plainNotice({
  id: 'ModerationCommand.timeoutMissingUser',
  defaultMessage: 'Name the user to time out.',
});
export const timeoutInvalidDuration = plainNotice({
  id: 'ModerationCommand.timeoutInvalidDuration',
  defaultMessage: 'A timeout must last at least 1 second.',
});
export const unbanMissingUser = plainNotice({
  id: 'ModerationCommand.unbanMissingUser',
  defaultMessage: 'Usage: "/unban \'<\'username>" - Lift a ban.',
});
export const untimeoutMissingUser = plainNotice({
  id: 'ModerationCommand.untimeoutMissingUser',
  defaultMessage: 'Usage: "/untimeout \'<\'username>" - Lift a timeout.',
});

export const warnMissingUser = plainNotice({
  id: 'ModerationCommand.warnMissingUser',
  defaultMessage:
    "Usage: \"/warn '<'username> '<'reason>\" - Give a user a warning that they must acknowledge.",
});
export const warnMissingReason = plainNotice({
  id: 'ModerationCommand.warnMissingReason',
  defaultMessage: "A warning needs a reason: \"/warn '<'username> '<'reason>\".",
});
export const warnGenericError = plainNotice({
  id: 'ModerationCommand.warnGenericError',
  defaultMessage: 'Unable to warn user.',
});
export const warnSuccess = loginNotice({
  id: 'ModerationCommand.warnSuccess',
  defaultMessage: '{login} has been warned.',
});

export const modUsage = plainNotice({
  id: 'ModerationCommand.modUsage',
  defaultMessage: 'Usage: "/mod \'<\'username>" - Make a user a moderator.',
});
export const unmodUsage = plainNotice({
  id: 'ModerationCommand.unmodUsage',
  defaultMessage: 'Usage: "/unmod \'<\'username>" - Remove a moderator.',
});
export const vipUsage = plainNotice({
  id: 'ModerationCommand.vipUsage',
  defaultMessage: 'Usage: "/vip \'<\'username>" - Make a user a VIP.',
});
export const unvipUsage = plainNotice({
  id: 'ModerationCommand.unvipUsage',
  defaultMessage: 'Usage: "/unvip \'<\'username>" - Remove a VIP.',
});
export const leadModUsage = plainNotice({
  id: 'ModerationCommand.leadModUsage',
  defaultMessage: 'Usage: "/leadmod \'<\'username>" - Make a user a lead moderator.',
});
export const unleadModUsage = plainNotice({
  id: 'ModerationCommand.unleadModUsage',
  defaultMessage: 'Usage: "/unleadmod \'<\'username>" - Remove a lead moderator.',
});

export const monitorSelf = plainNotice({
  id: 'ModerationCommand.monitorSelf',
  defaultMessage: 'You cannot monitor yourself.',
});
export const unmonitorSelf = plainNotice({
  id: 'ModerationCommand.unmonitorSelf',
  defaultMessage: 'You cannot stop the monitoring of your own messages.',
});
export const restrictSelf = plainNotice({
  id: 'ModerationCommand.restrictSelf',
  defaultMessage: 'You cannot restrict yourself.',
});
export const unrestrictSelf = plainNotice({
  id: 'ModerationCommand.unrestrictSelf',
  defaultMessage: 'You cannot lift your own restriction.',
});
export const monitorBroadcaster = plainNotice({
  id: 'ModerationCommand.monitorBroadcaster',
  defaultMessage: 'You cannot monitor the broadcaster.',
});
export const unmonitorBroadcaster = plainNotice({
  id: 'ModerationCommand.unmonitorBroadcaster',
  defaultMessage: 'The broadcaster is never monitored.',
});
export const restrictBroadcaster = plainNotice({
  id: 'ModerationCommand.restrictBroadcaster',
  defaultMessage: 'You cannot restrict the broadcaster.',
});
export const unrestrictBroadcaster = loginNotice({
  id: 'ModerationCommand.unrestrictBroadcaster',
  defaultMessage: '{login} is the broadcaster, and is never restricted.',
});
export const lowTrustUserNotFound = loginNotice({
  id: 'ModerationCommand.lowTrustUserNotFound',
  defaultMessage: 'There is no user named {login}.',
});

const LOW_TRUST_USAGES: Record<string, MessageDescriptor> = {
  monitor: {
    id: 'ModerationCommand.monitorUsage',
    defaultMessage:
      "Usage: \"/monitor '<'username>\" - Start monitoring a user''s messages. Use \"/unmonitor '<'username>\" to Stop monitoring user.",
  },
  unmonitor: {
    id: 'ModerationCommand.unmonitorUsage',
    defaultMessage: "Usage: \"/unmonitor '<'username>\" - Stop monitoring a user''s messages.",
  },
  restrict: {
    id: 'ModerationCommand.restrictUsage',
    defaultMessage:
      "Usage: \"/restrict '<'username>\" - Start restricting a user''s messages. Use \"/unrestrict '<'username>\" to Stop restricting user.",
  },
  unrestrict: {
    id: 'ModerationCommand.unrestrictUsage',
    defaultMessage: "Usage: \"/unrestrict '<'username>\" - Stop restricting a user''s messages.",
  },
};

export function lowTrustUsage(intl: Formatter, command: string): string | undefined {
  const usage = ofCode(LOW_TRUST_USAGES, command);
  return usage && intl.formatMessage(usage);
}

export const shieldAlreadyOn = plainNotice({
  id: 'ModerationCommand.shieldAlreadyOn',
  defaultMessage: 'Shield Mode is already on.',
});
export const shieldAlreadyDeactivated = plainNotice({
  id: 'ModerationCommand.shieldAlreadyDeactivated',
  defaultMessage: 'Shield Mode is already off.',
});
export const shieldTooFast = plainNotice({
  id: 'ModerationCommand.shieldTooFast',
  defaultMessage: 'Shield Mode was changed a moment ago. Please try again shortly.',
});
