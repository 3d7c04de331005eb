import type { FactQuery } from '#app/platform';
import { useModeratorActionsListener } from '../status';

/** Refetches a query when the channel's shared-ban settings or requests change. The push doesn't say how. */
export function useRefetchOnBansSharingUpdate(channelID: string, query: FactQuery): void {
  useModeratorActionsListener(
    channelID,
    ({ type }, reread) => {
      if (type === 'bans_sharing_update') reread();
    },
    query,
  );
}
