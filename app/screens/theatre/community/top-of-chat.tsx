import { useState } from 'react';
import { usePaidPinnedChat } from '#app/community/highlights/pinned-chat/model';
import { LeaderboardCarousel } from '#app/community/leaderboards/strip';
import { ErrorBoundary } from '#app/telemetry';
import { type TheatreLayoutMode, useChannel, useChatHandle } from '#app/theatre-session';
import { useInputSurfaceSelector } from '../chat';
import { PaidPinnedChat } from '../chat/cards';
import { useLeaderboardPlace, useRoomFor, useTakenRoom } from '../layout';
import { ColumnHighlightStack } from './column-highlight-stack';

/** Less of an expanded highlight is of no use. */
const LEAST_DETAILS_HEIGHT = 240;

/** Whether the keyboard or a tray has taken the room above the transcript. */
export const useTopOfChatCollapsed = (): boolean =>
  useInputSurfaceSelector((state) => state.inputSurfaceOpen);

export interface TopOfChatProps {
  layoutMode: TheatreLayoutMode;
}

/** What the classic chat panel shows above its transcript. */
export function ClassicTopOfChat({ layoutMode }: TopOfChatProps) {
  const channelId = useChannel().id;
  const isCollapsed = useTopOfChatCollapsed();
  const room = useRoomFor('highlight');
  const leaderboardPlace = useLeaderboardPlace();
  const isColumn = layoutMode === 'landscape-column-chat';
  const [isExpanded, setExpanded] = useState(false);
  useTakenRoom('details', isExpanded && !isCollapsed ? LEAST_DETAILS_HEIGHT : 0);
  if (!channelId) return null;
  return (
    <>
      <ErrorBoundary name="LeaderboardStrip" resetKeys={[channelId]}>
        {!isCollapsed && !isColumn && leaderboardPlace === 'strip' && <LeaderboardCarousel />}
      </ErrorBoundary>
      <ErrorBoundary name="HighlightStack" resetKeys={[channelId]}>
        <ColumnHighlightStack
          channelId={channelId}
          hiddenForTray={isCollapsed || room === 'none'}
          isCompact={isColumn || room === 'line'}
          onExpandedChange={setExpanded}
        />
      </ErrorBoundary>
      <PaidPins channelId={channelId} isHidden={isColumn || room !== 'card'} />
    </>
  );
}

/** The messages pinned with Zibs. While hidden, it still collects them. */
function PaidPins({ channelId, isHidden }: { channelId: string; isHidden: boolean }) {
  const pinned = usePaidPinnedChat(channelId);
  const chat = useChatHandle();
  return isHidden ? null : <PaidPinnedChat pinned={pinned} onBuy={() => chat.openTray('cheer')} />;
}
