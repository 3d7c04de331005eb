import { withNotice } from '../actions';
import { ALREADY_SET, requestShieldMode, shieldGenericError } from '../modes';
import type { ModerationContext } from './context';
import { shieldAlreadyDeactivated, shieldAlreadyOn, shieldTooFast } from './notices';

export function runShield(context: ModerationContext, turnOn: boolean): void {
  const { intl, graphqlClient, channelID } = context;
  const onCacheError = (error: unknown, step: string) => context.reportError(error, `runShield.${step}`);
  async function change() {
    const outcome = await requestShieldMode(graphqlClient, { channelID, turnOn, onCacheError });
    if (outcome.status === 'refused' && outcome.code === ALREADY_SET) {
      context.surfaceInfo((turnOn ? shieldAlreadyOn : shieldAlreadyDeactivated)(intl));
      return { isDone: false, notice: null } as const;
    }
    return withNotice(outcome, '', (code) =>
      (code === 'TOO_FAST' ? shieldTooFast : shieldGenericError)(intl),
    );
  }
  context.runChange(change(), ({ payload }) => {
    const isActive = payload?.isActive ?? turnOn;
    context.onShieldSuccess?.(isActive);
    context.trackShieldActivate(isActive);
  });
}
