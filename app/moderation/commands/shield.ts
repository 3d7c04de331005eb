import { requestShieldMode, shieldGenericError } from '../modes';
import type { ModerationContext } from './context';
import { shieldAlreadyDeactivated, shieldAlreadyOn, shieldTooFast } from './notices';

export function runShield(context: ModerationContext, turnOn: boolean): void {
  const { intl, graphqlClient, channelID } = context;
  const onCacheError = (error: unknown, step: string) => context.reportError(error, `runShield.${step}`);
  context.runMutation(
    requestShieldMode(graphqlClient, { channelID, turnOn, onCacheError }),
    (outcome) => {
      if (outcome.isDone) {
        context.onShieldSuccess?.(outcome.isActive);
        context.trackShieldActivate(outcome.isActive);
      } else if (outcome.code === 'ALREADY_SET') {
        context.surfaceInfo((turnOn ? shieldAlreadyOn : shieldAlreadyDeactivated)(intl));
      } else context.surfaceError((outcome.code === 'TOO_FAST' ? shieldTooFast : shieldGenericError)(intl));
    },
    shieldGenericError(intl),
  );
}
