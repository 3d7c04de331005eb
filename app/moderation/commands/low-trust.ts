import {
  monitorErrorMessage,
  monitorSuccess,
  restrictErrorMessage,
  restrictSuccess,
  UPDATE_LOW_TRUST_TREATMENT_MUTATION,
  unmonitorErrorMessage,
  unmonitorSuccess,
  unrestrictErrorMessage,
  unrestrictSuccess,
} from '../operations';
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

const COMMANDS = {
  monitor: {
    treatment: 'ACTIVE_MONITORING',
    success: monitorSuccess,
    refusal: monitorErrorMessage,
    onSelf: monitorSelf,
    onBroadcaster: monitorBroadcaster,
  },
  unmonitor: {
    treatment: 'NONE',
    success: unmonitorSuccess,
    refusal: unmonitorErrorMessage,
    onSelf: unmonitorSelf,
    onBroadcaster: unmonitorBroadcaster,
  },
  restrict: {
    treatment: 'RESTRICTED',
    success: restrictSuccess,
    refusal: restrictErrorMessage,
    onSelf: restrictSelf,
    onBroadcaster: restrictBroadcaster,
  },
  unrestrict: {
    treatment: 'NONE',
    success: unrestrictSuccess,
    refusal: unrestrictErrorMessage,
    onSelf: unrestrictSelf,
    onBroadcaster: unrestrictBroadcaster,
  },
} as const;

export function runLowTrust(context: ModerationContext, args: string, command: keyof typeof COMMANDS) {
  const { intl, graphqlClient, channelID, currentUserLogin } = context;
  const { treatment, success, refusal, onSelf, onBroadcaster } = COMMANDS[command];
  const login = parseBanArgs(args)?.targetLogin;
  if (!login) return context.surfaceInfo(lowTrustUsage(intl, command) ?? '');
  if (login.toLowerCase() === currentUserLogin?.toLowerCase()) return context.surfaceInfo(onSelf(intl));
  withUserID(
    context,
    { login, label: 'runLowTrust', notFound: lowTrustUserNotFound(intl, login) },
    (targetID) => {
      if (targetID === channelID) return context.surfaceInfo(onBroadcaster(intl, login));
      const input = { channelID, targetID, treatment };
      context.runMutation(
        graphqlClient.mutate({ mutation: UPDATE_LOW_TRUST_TREATMENT_MUTATION, variables: { input } }),
        ({ data }) => {
          const payload = data?.updateLowTrustUserTreatment;
          if (!payload || payload.error) return context.surfaceError(refusal(intl, login, payload?.error));
          context.surfaceSuccess(success(intl, login));
          context.trackLowTrustAction(treatment, targetID, login);
        },
        refusal(intl, login, null),
      );
    },
  );
}
