import { useState } from 'react';
import { type ModLogsTabKey, useModLogsCountData } from './counts';
import { useRefetchOnStrike } from './use-refetch-on-strike';

const TRACKED_AS = { messages: 'messages', actions: 'mod_actions', comments: 'mod_comments' } as const;

type Identified = { id: string } | null | undefined;

interface CardPermissionData {
  currentUser?: Identified;
  targetUser?: Identified;
  channelUser?: Identified;
  channel?: { moderationSettings?: { canAccessViewerCardModLogs?: boolean | null } | null } | null;
}

export function shouldShowModLogs(
  data: CardPermissionData | undefined,
  canViewModerationActions: boolean,
): boolean {
  const viewerId = data?.currentUser?.id;
  if (!viewerId || viewerId === data.targetUser?.id) return false;
  if (viewerId === data.channelUser?.id) return true;
  return canViewModerationActions && data.channel?.moderationSettings?.canAccessViewerCardModLogs === true;
}

interface ViewerCardModLogsInput {
  channelID: string;
  targetUserID: string | undefined;
  data: CardPermissionData | undefined;
  canViewModerationActions: boolean;
  strikeData:
    | {
        chatModeratorStrikeStatus?: Partial<
          Record<'banDetails' | 'timeoutDetails' | 'warningDetails', Identified>
        > | null;
      }
    | undefined;
  trackExpand(section: (typeof TRACKED_AS)[ModLogsTabKey]): void;
}

/** The viewer card's summary of the mod logs, and which of their tabs is open. */
export function useViewerCardModLogs(input: ViewerCardModLogsInput) {
  const { channelID, targetUserID, strikeData } = input;
  const [openModLogsTab, setOpenTab] = useState<ModLogsTabKey | null>(null);
  const showModLogs = shouldShowModLogs(input.data, input.canViewModerationActions);
  const skip = !showModLogs || !targetUserID;
  const { counts, refetch } = useModLogsCountData(channelID, targetUserID ?? '', skip);

  const status = strikeData?.chatModeratorStrikeStatus;
  // An optimistic strike gets another id when the service has taken it, and only then do the logs list it.
  const strikeIds = [status?.banDetails, status?.timeoutDetails, status?.warningDetails].map(
    (strike) => strike?.id ?? '',
  );
  const strikeKey = strikeData && !skip ? strikeIds.join() : undefined;
  useRefetchOnStrike(strikeKey, refetch);

  return {
    showModLogs,
    counts,
    isTargetModerated: strikeIds.some(Boolean),
    strikeKey,
    openModLogsTab: showModLogs ? openModLogsTab : null,
    onSelectTab(tab: ModLogsTabKey) {
      input.trackExpand(TRACKED_AS[tab]);
      setOpenTab(tab);
    },
    onBack: () => setOpenTab(null),
  };
}
