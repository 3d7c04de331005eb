import { noop } from '#app/platform';
import { useModeratorActionsListener } from '../status';

/** Refetches a query when the channel's shared-ban settings or requests change. The push doesn't say how. */
export function useRefetchOnBansSharingUpdate(channelID: string, refetch: () => Promise<unknown>): void {
  useModeratorActionsListener(
    channelID,
    ({ type }) => {
      if (type === 'bans_sharing_update') refetch().catch(noop);
    },
    refetch,
  );
}
