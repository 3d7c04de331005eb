import { usePaidPinnedChat } from '#app/community/highlights/pinned-chat/model';
import { LeaderboardCarousel } from '#app/community/leaderboards/strip';
import { ErrorBoundary } from '#app/telemetry';
import { type TheatreLayoutMode, useChannel, useChatHandle } from '#app/theatre-session';
import { useInputSurfaceSelector } from '../chat';
import { PaidPinnedChat } from '../chat/cards';
import { ColumnHighlightStack } from './column-highlight-stack';

/** Whether the keyboard or a tray has taken the room above the transcript. */
export const useTopOfChatCollapsed = (): boolean =>
  useInputSurfaceSelector((state) => state.inputSurfaceOpen);

/** What the classic chat panel shows above its transcript. */
export function ClassicTopOfChat({ layoutMode }: { layoutMode: TheatreLayoutMode }) {
  const channelId = useChannel().id;
  const hiddenForTray = useTopOfChatCollapsed();
  const isCompact = layoutMode === 'landscape-column-chat';
  if (!channelId) return null;
  return (
    <>
      <ErrorBoundary name="LeaderboardStrip" resetKeys={[channelId]}>
        {!hiddenForTray && !isCompact && <LeaderboardCarousel />}
      </ErrorBoundary>
      <ErrorBoundary name="HighlightStack" resetKeys={[channelId]}>
        <ColumnHighlightStack channelId={channelId} hiddenForTray={hiddenForTray} isCompact={isCompact} />
      </ErrorBoundary>
      <PaidPins channelId={channelId} isHidden={isCompact} />
    </>
  );
}

/** The landscape column has no room for the rail, but its list is kept for the way back. */
function PaidPins({ channelId, isHidden }: { channelId: string; isHidden: boolean }) {
  const pinned = usePaidPinnedChat(channelId);
  const chat = useChatHandle();
  return isHidden ? null : <PaidPinnedChat pinned={pinned} onBuy={() => chat.openTray('cheer')} />;
}
