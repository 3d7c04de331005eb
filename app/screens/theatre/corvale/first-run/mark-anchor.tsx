/*
 * Links the tour's logic to places on the stage. Each anchor counts itself while mounted, and the
 * tour reads the counts to learn which marks have somewhere to point. The chosen mark comes back
 * through `activeMark` in the mark store, and the matching anchor draws the bubble. Dismissing it
 * retires the mark there, which lets the next one be chosen.
 */
import { useEffect } from 'react';
import { useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import { create } from 'zustand';
import { type CorvaleFtueMark, useCorvaleFtueMarkStore } from '../stores';
import { CorvaleCoachMark } from './coach-mark';
import { messages } from './messages';

const CHAT_HEIGHT_MARK_MS = 10_000;

type ControlMark = 'switchToClassic' | 'rotate';

/** How many anchors of each mark are mounted. */
const useAnchorCounts = create<Record<CorvaleFtueMark, number>>(() => ({
  chatHeight: 0,
  switchToClassic: 0,
  rotate: 0,
}));

export const useIsMarkAnchored = (mark: CorvaleFtueMark): boolean =>
  useAnchorCounts((counts) => counts[mark] > 0);

/**
 * Counts instead of setting a flag, so that anchors may overlap: if a second one mounts before the
 * first leaves, the count goes 1, 2, 1 and the mark stays anchored.
 */
function useCountAnchor(mark: CorvaleFtueMark): void {
  useEffect(() => {
    // The updater reads the latest counts, and zustand merges the one changed key into the others.
    const count = (step: number) => useAnchorCounts.setState((counts) => ({ [mark]: counts[mark] + step }));
    count(1);
    return () => count(-1);
  }, [mark]);
}

/** Lies over the control that a mark points at, and shows the mark when its turn comes. */
export function CorvaleCoachMarkAnchor({ mark }: { mark: ControlMark }) {
  const { formatMessage } = useIntl();
  // Must come before the early return. A mark becomes active only if it is anchored, so an anchor
  // that counted itself only while active would never get its turn.
  useCountAnchor(mark);
  const isActive = useCorvaleFtueMarkStore((state) => state.activeMark === mark);
  if (!isActive) return null;
  return (
    <CorvaleCoachMark
      label={formatMessage(messages[mark])}
      placement={mark === 'rotate' ? 'top' : 'left'}
      onDismiss={() => useCorvaleFtueMarkStore.getState().retire(mark)}
      testID={mark === 'rotate' ? 'corvale-rotate-mark' : 'corvale-classic-mark'}
    />
  );
}

/** Shows the chat-height mark where it is mounted: on the transcript's top edge. */
export function CorvaleChatMarkAnchor() {
  const { formatMessage } = useIntl();
  useCountAnchor('chatHeight');
  const isActive = useCorvaleFtueMarkStore((state) => state.activeMark === 'chatHeight');
  if (!isActive) return null;
  return (
    <View style={styles.chatMark}>
      <CorvaleCoachMark
        label={formatMessage(messages.chatHeight)}
        placement="top"
        autoDismissMs={CHAT_HEIGHT_MARK_MS}
        onDismiss={() => useCorvaleFtueMarkStore.getState().retire('chatHeight')}
        testID="corvale-chat-height-mark"
      />
    </View>
  );
}

/**
 * With no height it takes no room in the layout, and the bubble's anchor lands on the edge where
 * this is mounted.
 */
const styles = StyleSheet.create({ chatMark: { height: 0, pointerEvents: 'none' } });
