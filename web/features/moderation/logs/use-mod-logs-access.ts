import { useQuery } from '@apollo/client/react';
import { usePageStore } from '#web/platform';
import { MOD_LOGS_ACCESS_QUERY } from './operations';

/** Whether the channel lets its moderators read the mod logs. The owner always may. */
export function useModLogsAccess({ channelID }: { channelID: string | null | undefined }) {
  const userID = usePageStore((state) => state.currentUser?.id);
  const { data, loading, error } = useQuery(MOD_LOGS_ACCESS_QUERY, {
    variables: { channelID: channelID ?? '' },
    skip: !channelID,
  });
  return {
    loading,
    hasFailed: error !== undefined,
    modsCanAccessVCML: data?.channel?.moderationSettings?.canAccessViewerCardModLogs === true,
    isOwner: Boolean(channelID) && channelID === userID,
  };
}
