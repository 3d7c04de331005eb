import { useCallback, useLayoutEffect, useRef, useState } from 'react';
import { useWindowDimensions } from 'react-native';
import {
  attentionOf,
  CommunityHighlightEventType,
  type HighlightStackState,
  selectCarousel,
  selectHasRaid,
  selectIsFrontHighlightExpanded,
  useHighlightSelector,
  withRaidCurrent,
} from '#app/community/highlights';
import { usePaidPinnedChat } from '#app/community/highlights/pinned-chat/model';
import { LeaderboardCarousel } from '#app/community/leaderboards/strip';
import { clock } from '#app/platform';
import { ErrorBoundary } from '#app/telemetry';
import { type TheatreLayoutMode, useChannel, useChatHandle } from '#app/theatre-session';
import { useInputSurfaceSelector } from '../chat';
import { PaidPinnedChat } from '../chat/cards';
import { useLeaderboardPlace, useRoomFor, useTakenRoom } from '../layout';
import { useLiveTheatre } from '../state';
import { ColumnHighlightStack } from './column-highlight-stack';

/** A raid's card with its "Leave" button. */
const RAID_HEIGHT = 72;
/** The one line to which the other cards fold. */
const LINE_HEIGHT = 36;

/** Within this time of its first layout, a card has all its parts. */
const OPENING_MS = 500;

/** What nothing may push out of the current highlight if it runs out. */
function selectUrgentHeight(state: HighlightStackState): number {
  const { front } = selectCarousel(state);
  if (!front || front.expanded || attentionOf(front) !== 'runsOut') return 0;
  return front.event.type === CommunityHighlightEventType.Raid ? RAID_HEIGHT : LINE_HEIGHT;
}

/**
 * The height that an expanded card wanted when the viewer opened it, and the function that reports it. What the card
 * gains later scrolls, so that it pushes nothing away.
 */
function useOpenHeight(isOpen: boolean) {
  const [height, setHeight] = useState(0);
  const opening = useRef({ reports: 0, endsAt: 0 });
  useLayoutEffect(() => {
    opening.current = { reports: 0, endsAt: isOpen ? Number.POSITIVE_INFINITY : 0 };
  }, [isOpen]);
  const report = useCallback((next: number) => {
    const now = clock().monotonic();
    // A card that hasn't been laid out, or that another replaces, reports nothing.
    if (next === 0 || now > opening.current.endsAt) return;
    // The first report comes before the layout of the open card, which can take long on a busy phone.
    if (++opening.current.reports === 2) opening.current.endsAt = now + OPENING_MS;
    setHeight(next);
  }, []);
  return [isOpen ? height : 0, report] as const;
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
  // A raid stays in view: it takes along all who haven't declined.
  const keepsRaid = useHighlightSelector(selectHasRaid) && isCollapsed;
  // A banned viewer can't take part.
  const isHidden = useLiveTheatre('gates').activeGate === 'banned' || (isCollapsed && !keepsRaid);
  const room = useRoomFor('highlight');
  const leaderboardPlace = useLeaderboardPlace();
  const isColumn = layoutMode === 'landscape-column-chat';
  const { fontScale } = useWindowDimensions();
  const asShown = (state: HighlightStackState) => (keepsRaid ? withRaidCurrent(state) : state);
  const urgentHeight = useHighlightSelector((state) => selectUrgentHeight(asShown(state)));
  useTakenRoom('runsOut', isHidden ? 0 : urgentHeight * fontScale);
  const isOpen = useHighlightSelector((state) => selectIsFrontHighlightExpanded(asShown(state)));
  const [openHeight, onOpenHeight] = useOpenHeight(isOpen);
  useTakenRoom('opened', isHidden ? 0 : openHeight);
  if (!channelId) return null;
  return (
    <>
      <ErrorBoundary name="LeaderboardStrip" resetKeys={[channelId]}>
        {!isCollapsed && !isColumn && leaderboardPlace === 'strip' && <LeaderboardCarousel />}
      </ErrorBoundary>
      <ErrorBoundary name="HighlightStack" resetKeys={[channelId]}>
        <ColumnHighlightStack
          channelId={channelId}
          hiddenForTray={isHidden || room === 'none'}
          keepsRaid={keepsRaid}
          isCompact={isColumn || room === 'line'}
          onOpenHeight={onOpenHeight}
        />
      </ErrorBoundary>
      <PaidPins channelId={channelId} isHidden={isColumn || room !== 'card' || keepsRaid} />
    </>
  );
}

/** The messages pinned with Zibs. While hidden, it still collects them. */
function PaidPins({ channelId, isHidden }: { channelId: string; isHidden: boolean }) {
  const pinned = usePaidPinnedChat(channelId);
  const chat = useChatHandle();
  return isHidden ? null : <PaidPinnedChat pinned={pinned} onBuy={() => chat.openTray('cheer')} />;
}
