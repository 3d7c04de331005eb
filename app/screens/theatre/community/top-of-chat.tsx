import { useCallback } from 'react';
import { StyleSheet, View } from 'react-native';
import {
  awaitsChoice,
  type HighlightStackState,
  isRaid,
  runsOut,
  selectCarousel,
  selectIsFrontHighlightExpanded,
  useHighlightSelector,
} from '#app/community/highlights';
import { usePaidPinnedChat } from '#app/community/highlights/pinned-chat/model';
import { LeaderboardCarousel } from '#app/community/leaderboards/strip';
import { spacing, useTextScale } from '#app/components';
import { clock, useKeyedState } from '#app/platform';
import { ErrorBoundary } from '#app/telemetry';
import { type TheatreLayoutMode, useChannel, useChatHandle } from '#app/theatre-session';
import { useInputSurfaceSelector } from '../chat';
import { PaidPinnedChat } from '../chat/cards';
import { USUAL, useLeaderboardPlace, useRoomFor, useTakenRoom } from '../layout';
import { useLiveTheatre } from '../state';
import { ColumnHighlightStack } from './column-highlight-stack';

/** The height of the lines above chat, which nothing may push out. `isFolded` says whether they are all that shows. */
function selectLinesHeight(state: HighlightStackState, isFolded: boolean): number {
  const { highlights, front } = selectCarousel(state);
  return highlights
    .filter((item) => (isFolded ? isRaid(item) : item !== front && runsOut(item)))
    .reduce((height, item) => height + (isRaid(item) ? USUAL.raidLine : USUAL.line), 0);
}

/** The height of the lines that polls and predictions have above the keyboard. */
const selectQuestionsHeight = (state: HighlightStackState): number =>
  selectCarousel(state).highlights.filter((item) => !isRaid(item) && awaitsChoice(item)).length * USUAL.line;

/** What the front card gets before anything else: a raid all of it, the others that run out a line. */
function selectLeastCard(state: HighlightStackState): 'card' | 'line' | 'none' {
  const { front } = selectCarousel(state);
  if (!front || !runsOut(front)) return 'none';
  return isRaid(front) ? 'card' : 'line';
}

/** What the stack leaves above and below its card. */
const CARD_MARGINS = 2 * spacing.s0050;

/** Within this time of its first layout, a card has all its parts. */
const OPENING_MS = 500;

const UNOPENED = { height: 0, reports: 0, endsAt: Number.POSITIVE_INFINITY };

/**
 * The heights that the front card wants, folded and expanded, and the function that reports them. An expanded card gets
 * what it wanted when the viewer opened it. What it gains later scrolls, so that it pushes nothing away.
 */
function useWantedHeights(frontId: string | undefined, isOpen: boolean) {
  const [card, setCard] = useKeyedState(frontId, 0);
  // A line can open its card in place of another open one.
  const [opened, setOpened] = useKeyedState(isOpen && frontId, UNOPENED);
  const report = useCallback(
    (height: number, isExpanded: boolean) => {
      // A card that hasn't been laid out reports nothing.
      if (height === 0) return;
      if (!isExpanded) return setCard(height + CARD_MARGINS);
      const now = clock().monotonic();
      setOpened((last) => {
        if (now > last.endsAt) return last;
        // The first report comes before the layout of the open card, which can take long on a busy phone.
        const endsAt = last.reports === 1 ? now + OPENING_MS : last.endsAt;
        return { height, reports: last.reports + 1, endsAt };
      });
    },
    [setCard, setOpened],
  );
  return { card, opened: opened.height, report };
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
  // A banned viewer can't take part.
  const isBanned = useLiveTheatre('gates').activeGate === 'banned';
  const room = useRoomFor('highlight');
  const isAway = isBanned || isCollapsed;
  const hasRaid = useRoomFor('hasRaid');
  const hasEvents = useRoomFor('hasEvents');
  const chat = useChatHandle();
  const endTyping = useCallback(() => {
    chat.closeTray();
    chat.dismissComposerKeyboard();
  }, [chat]);
  const leaderboardPlace = useLeaderboardPlace();
  const isColumn = layoutMode === 'landscape-column-chat';
  const textScale = useTextScale();
  const frontId = useHighlightSelector((state) => selectCarousel(state).front?.id);
  const series = useHighlightSelector(({ highlights }) => highlights.map(({ id }) => id).join(' '));
  const isOpen = useHighlightSelector(selectIsFrontHighlightExpanded);
  const leastCard = useHighlightSelector(selectLeastCard);
  const linesHeight = useHighlightSelector((state) => selectLinesHeight(state, isCollapsed));
  const wanted = useWantedHeights(frontId, isOpen);
  const least = { card: wanted.card || USUAL.card * textScale, line: USUAL.line * textScale, none: 0 };
  useTakenRoom('lines', isBanned ? 0 : linesHeight * textScale);
  useTakenRoom('questions', useHighlightSelector(selectQuestionsHeight) * textScale);
  useTakenRoom('card', wanted.card);
  useTakenRoom('runsOut', isAway || wanted.opened > 0 ? 0 : least[leastCard]);
  // Without room it would never be laid out, and so never be measured.
  useTakenRoom('opened', isAway || !isOpen ? 0 : wanted.opened || least.card);
  if (!channelId) return null;
  return (
    <>
      <ErrorBoundary name="LeaderboardStrip" resetKeys={[channelId]}>
        {!isCollapsed && !isColumn && leaderboardPlace === 'strip' && <LeaderboardCarousel />}
      </ErrorBoundary>
      <ErrorBoundary name="HighlightStack" resetKeys={[channelId, series]}>
        <View style={isBanned || (isCollapsed && !hasRaid) ? styles.hidden : styles.stack}>
          <ColumnHighlightStack
            channelId={channelId}
            hiddenForTray={isAway}
            // In the column, the keyboard closes after each message.
            keepsQuestions={hasEvents && !isColumn}
            onOpenLine={isCollapsed ? endTyping : undefined}
            hasRoom={room !== 'none'}
            isCompact={isColumn || room === 'line'}
            onHeight={wanted.report}
          />
        </View>
      </ErrorBoundary>
      <PaidPins channelId={channelId} isHidden={isColumn || room !== 'card' || isCollapsed} />
    </>
  );
}

/** The messages pinned with Zibs. While hidden, it still collects them. */
function PaidPins({ channelId, isHidden }: { channelId: string; isHidden: boolean }) {
  const pinned = usePaidPinnedChat(channelId);
  const chat = useChatHandle();
  return isHidden ? null : <PaidPinnedChat pinned={pinned} onBuy={() => chat.openTray('cheer')} />;
}

const styles = StyleSheet.create({
  hidden: { display: 'none' },
  stack: { flexShrink: 1, minHeight: 0, zIndex: 1 },
});
