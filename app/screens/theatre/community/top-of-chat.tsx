import { usePaidPinnedChat } from '#app/community/highlights/pinned-chat/model';
import { LeaderboardCarousel } from '#app/community/leaderboards/strip';
import { ErrorBoundary } from '#app/telemetry';
import { type TheatreLayoutMode, useChannel, useChatHandle } from '#app/theatre-session';
import { useInputSurfaceSelector } from '../chat';
import { PaidPinnedChat } from '../chat/cards';
import { useOffersMakeWay } from '../layout';
import { ColumnHighlightStack } from './column-highlight-stack';

/** Whether the keyboard or a tray has taken the room above the transcript. */
export const useTopOfChatCollapsed = (): boolean =>
  useInputSurfaceSelector((state) => state.inputSurfaceOpen);

export interface TopOfChatProps {
  layoutMode: TheatreLayoutMode;
  /** Whether to hide everything, as an open tray does. */
  makesWay: boolean;
}

/** What the classic chat panel shows above its transcript. */
export function ClassicTopOfChat({ layoutMode, makesWay }: TopOfChatProps) {
  const channelId = useChannel().id;
  const isCollapsed = useTopOfChatCollapsed();
  const hiddenForTray = isCollapsed || makesWay;
  const offersMakeWay = useOffersMakeWay();
  const isCompact = layoutMode === 'landscape-column-chat';
  if (!channelId) return null;
  return (
    <>
      <ErrorBoundary name="LeaderboardStrip" resetKeys={[channelId]}>
        {!hiddenForTray && !offersMakeWay && !isCompact && <LeaderboardCarousel />}
      </ErrorBoundary>
      <ErrorBoundary name="HighlightStack" resetKeys={[channelId]}>
        <ColumnHighlightStack channelId={channelId} hiddenForTray={hiddenForTray} isCompact={isCompact} />
      </ErrorBoundary>
      <PaidPins channelId={channelId} isHidden={isCompact || makesWay} />
    </>
  );
}

/** The messages pinned with Zibs. While hidden, it still collects them. */
function PaidPins({ channelId, isHidden }: { channelId: string; isHidden: boolean }) {
  const pinned = usePaidPinnedChat(channelId);
  const chat = useChatHandle();
  return isHidden ? null : <PaidPinnedChat pinned={pinned} onBuy={() => chat.openTray('cheer')} />;
}
