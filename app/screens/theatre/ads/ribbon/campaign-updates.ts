import type { ChannelSkin } from '#app/ads/sponsorships';
import { clock } from '#app/platform';
import type { SponsorshipCampaignInstanceUpdate } from '#app/pubsub';

const TOKEN_COOLDOWN_MS = 30_000;

export interface CampaignActions {
  refetch(): void;
  refreshToken(): void;
  /** The campaign has withdrawn the progression that the skin shows. */
  disable(progression: string): void;
}

/** Applies one channel's campaign updates. `stop` cancels what is still pending. */
export function createCampaignUpdates(getActions: () => CampaignActions) {
  const cancels = new Set<() => void>();
  let cancelCooldown: (() => void) | undefined;
  let isRefreshWanted = false;

  function after(ms: number, run: () => void): () => void {
    const timer = clock().setTimeout(() => {
      cancels.delete(cancel);
      run();
    }, ms);
    function cancel(): void {
      cancels.delete(cancel);
      clock().clearTimeout(timer);
    }
    cancels.add(cancel);
    return cancel;
  }

  function requestVideoTokenRefresh(force: boolean): void {
    isRefreshWanted = cancelCooldown !== undefined && !force;
    if (isRefreshWanted) return;
    cancelCooldown?.();
    cancelCooldown = after(TOKEN_COOLDOWN_MS, () => {
      cancelCooldown = undefined;
      if (isRefreshWanted) requestVideoTokenRefresh(false);
    });
    getActions().refreshToken();
  }

  return {
    apply(update: SponsorshipCampaignInstanceUpdate, shown: ChannelSkin['tracking'] | undefined): void {
      if (update.lastEvent.type === 'CAMPAIGN_INSTANCE_USER_PROGRESS') return;
      const { id, activationProgressions: listed } = update.campaignInstance;
      const progression = shown?.campaignInstanceId === id && shown.activationProgression;
      const isWithdrawn = !!progression && !listed.some((each) => each.id === progression);
      if (isWithdrawn) getActions().disable(progression);
      const skipRefetch = isWithdrawn && listed.length === 0;
      if (skipRefetch && !update.requiresVideoTokenRefresh) return;
      after(update.fetchDelaySeconds * 1000, () => {
        if (!skipRefetch) getActions().refetch();
        if (update.requiresVideoTokenRefresh) requestVideoTokenRefresh(isWithdrawn);
      });
    },
    stop(): void {
      for (const cancel of [...cancels]) cancel();
      cancelCooldown = undefined;
      isRefreshWanted = false;
    },
  };
}
