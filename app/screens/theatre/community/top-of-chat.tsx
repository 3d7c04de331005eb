import { useWindowDimensions } from 'react-native';
import { type HighlightStackState, selectCarousel, useHighlightSelector } from '#app/community/highlights';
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
/** A raid's card with its "Leave" button, which no callout may push out. */
const RAID_HEIGHT = 72;

function leastHighlightHeight(state: HighlightStackState, fontScale: number): number {
  const { front } = selectCarousel(state);
  if (front?.expanded) return LEAST_DETAILS_HEIGHT;
  return front?.event.type === 'raid' ? RAID_HEIGHT * fontScale : 0;
}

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
  const { fontScale } = useWindowDimensions();
  const leastHeight = useHighlightSelector((state) => leastHighlightHeight(state, fontScale));
  useTakenRoom('details', isCollapsed ? 0 : leastHeight);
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
