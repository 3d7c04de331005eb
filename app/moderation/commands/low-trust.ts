import { changeMonitoring, type MonitoringChange } from '../actions';
import { parseBanArgs } from './arguments';
import type { ModerationContext } from './context';
import {
  lowTrustUsage,
  lowTrustUserNotFound,
  monitorBroadcaster,
  monitorSelf,
  restrictBroadcaster,
  restrictSelf,
  unmonitorBroadcaster,
  unmonitorSelf,
  unrestrictBroadcaster,
  unrestrictSelf,
} from './notices';
import { withUserID } from './user-lookup';

const NOTICES = {
  monitor: { onSelf: monitorSelf, onBroadcaster: monitorBroadcaster },
  unmonitor: { onSelf: unmonitorSelf, onBroadcaster: unmonitorBroadcaster },
  restrict: { onSelf: restrictSelf, onBroadcaster: restrictBroadcaster },
  unrestrict: { onSelf: unrestrictSelf, onBroadcaster: unrestrictBroadcaster },
};

export function runLowTrust(context: ModerationContext, args: string, command: MonitoringChange) {
  const { intl, graphqlClient, channelID, currentUserLogin } = context;
  const { onSelf, onBroadcaster } = NOTICES[command];
  const login = parseBanArgs(args)?.targetLogin;
  if (!login) return context.surfaceInfo(lowTrustUsage(intl, command) ?? '');
  if (login.toLowerCase() === currentUserLogin?.toLowerCase()) return context.surfaceInfo(onSelf(intl));
  withUserID(
    context,
    { login, label: 'runLowTrust', notFound: lowTrustUserNotFound(intl, login) },
    (userID) => {
      if (userID === channelID) return context.surfaceInfo(onBroadcaster(intl, login));
      const request = changeMonitoring(graphqlClient, intl, command, { channelID, login, userID });
      context.runChange(request, ({ notice, treatment }) => {
        context.surfaceSuccess(notice);
        context.trackLowTrustAction(treatment, userID, login);
      });
    },
  );
}
