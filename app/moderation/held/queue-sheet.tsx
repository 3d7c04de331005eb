import { memo, useEffect, useState } from 'react';
import { useIntl } from 'react-intl';
import { type GestureResponderEvent, StyleSheet, View } from 'react-native';
import type { VodeDerLine } from '#app/chat';
import {
  type BadgeRegistry,
  HeldMessageLine,
  heldActionMessages,
  heldMessageOf,
  heldOutcomeMessages,
  useVodeDerResolution,
  vodeDerRejectedPromptText,
} from '#app/chat-lines';
import { BottomSheet, Button, CoreText, DoubleTapShield, defineMessages, spacing } from '#app/components';
import { clock, useLatestRef, useScreenReaderEnabled } from '#app/platform';
import { CAUGHT_REASON } from '#app/pubsub';

const messages = defineMessages({
  title: { id: 'VodeDerQueue.title', defaultMessage: 'VodeDer Queue' },
  empty: { id: 'VodeDerQueue.empty', defaultMessage: 'No messages are waiting for review.' },
});

const REASON_BY_KIND = {
  vodeder: CAUGHT_REASON.vodeDer,
  baseline: CAUGHT_REASON.baseline,
  blockedterm: CAUGHT_REASON.channelBlockedTerm,
  privateblockedterm: CAUGHT_REASON.channelBlockedTerm,
};

const styles = StyleSheet.create({
  // Cancels the margin of the lines' frames.
  list: { marginHorizontal: -8, paddingBottom: spacing.s0100 },
  decision: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    alignContent: 'center',
    gap: spacing.s0100,
    marginTop: spacing.s0100,
  },
  empty: { alignItems: 'center', paddingVertical: spacing.s0300 },
});

/** A raid's hundreds of rows would take a phone seconds, so each frame adds some. */
const ROWS_A_FRAME = 20;
/** How long decided messages keep their places after the last decision or touch. */
const REST_MS = 4000;

/** `done` must be called exactly once, with whether the service took the decision. */
type Decide = (line: VodeDerLine, done: (isTaken: boolean) => void) => void;

interface QueueRowProps {
  onAllow: Decide;
  onDeny: Decide;
  badgeRegistry: BadgeRegistry;
}

const QueueRow = memo(function QueueRow({
  line,
  isWaiting,
  onAllow,
  onDeny,
  badgeRegistry,
}: QueueRowProps & { line: VodeDerLine; isWaiting: boolean }) {
  const intl = useIntl();
  const { action, allow, deny } = useVodeDerResolution(
    line.caughtMessageId,
    (done) => onAllow(line, done),
    (done) => onDeny(line, done),
  );
  const reason = { caughtReason: REASON_BY_KIND[line.caughtReason], category: line.category };
  const message = heldMessageOf(line, action);
  const status = message.status === 'PENDING' && !isWaiting ? 'EXPIRED' : message.status;
  const isOpen = status === 'PENDING';
  /** A decided row is as high as it was with its buttons and their prompt, so that the rows below stay where they are. */
  const [rowHeight, setRowHeight] = useState(0);
  const [buttonsHeight, setButtonsHeight] = useState(0);
  return (
    <View
      style={!isOpen && { minHeight: rowHeight }}
      onLayout={({ nativeEvent }) => isOpen && setRowHeight(nativeEvent.layout.height)}
    >
      <HeldMessageLine
        message={{ ...message, status }}
        prompt={isOpen ? vodeDerRejectedPromptText(intl, reason) : undefined}
        hidesOutcome
        timestampMs={line.vmxSentTs}
        badgeRegistry={badgeRegistry}
        testID="vodeder-queue-row"
      >
        <View
          style={[styles.decision, !isOpen && { minHeight: buttonsHeight }]}
          onLayout={({ nativeEvent }) => isOpen && setButtonsHeight(nativeEvent.layout.height)}
        >
          {isOpen ? (
            <>
              <Button onPress={allow}>{intl.formatMessage(heldActionMessages.allow)}</Button>
              <Button variant="secondary" onPress={deny}>
                {intl.formatMessage(heldActionMessages.deny)}
              </Button>
            </>
          ) : (
            <CoreText color="alt" bold>
              {intl.formatMessage(heldOutcomeMessages[status])}
            </CoreText>
          )}
        </View>
      </HeldMessageLine>
    </View>
  );
});

/**
 * The waiting messages, and the decided ones for a while. Without these, the next message's buttons would move under a
 * finger that is on its way to theirs. They leave together, once nothing was decided or touched for `REST_MS`.
 */
function useQueueLines(isOpen: boolean, waiting: readonly VodeDerLine[]) {
  const [wasOpen, setWasOpen] = useState(isOpen);
  const [lines, setLines] = useState(waiting);
  const [count, setCount] = useState(ROWS_A_FRAME);
  const [clearings, setClearings] = useState(0);
  const [isTouched, setTouched] = useState(false);
  // Its focus may be on a decided row.
  const hasScreenReader = useScreenReaderEnabled();
  if (isOpen !== wasOpen) {
    setWasOpen(isOpen);
    if (isOpen) setCount(ROWS_A_FRAME);
  }
  const before = isOpen && !wasOpen ? [] : lines;
  const known = new Set(before.map(({ caughtMessageId }) => caughtMessageId));
  const added = isOpen ? waiting.filter(({ caughtMessageId }) => !known.has(caughtMessageId)) : [];
  const shown = before === lines && added.length === 0 ? lines : [...before, ...added];
  if (shown !== lines) setLines(shown);

  const hasMore = isOpen && count < shown.length;
  useEffect(() => {
    if (!hasMore) return;
    const frame = requestAnimationFrame(() => setCount(count + ROWS_A_FRAME));
    return () => cancelAnimationFrame(frame);
  }, [hasMore, count]);

  const latestWaiting = useLatestRef(waiting);
  const decided = shown.length - waiting.length;
  const mayClear = isOpen && decided > 0 && !isTouched && !hasScreenReader;
  // biome-ignore lint/correctness/useExhaustiveDependencies: each decision starts the pause anew.
  useEffect(() => {
    if (!mayClear) return;
    const timer = clock().setTimeout(() => {
      setLines(latestWaiting.current);
      setClearings((count) => count + 1);
    }, REST_MS);
    return () => clock().clearTimeout(timer);
  }, [mayClear, decided, latestWaiting]);

  const onTouch = ({ nativeEvent }: GestureResponderEvent) => setTouched(nativeEvent.touches.length > 0);
  const touchProps = { onTouchStart: onTouch, onTouchEnd: onTouch, onTouchCancel: onTouch };
  return { shown: shown.slice(0, count), clearings, touchProps };
}

export interface VodeDerQueueSheetProps extends QueueRowProps {
  visible: boolean;
  onClose(): void;
  /** The held messages, oldest first. */
  messages: readonly VodeDerLine[];
}

/** The held messages that wait for a moderator's decision. */
export function VodeDerQueueSheet({ visible, onClose, messages: lines, ...row }: VodeDerQueueSheetProps) {
  const { formatMessage } = useIntl();
  const waiting = new Set(lines.map(({ caughtMessageId }) => caughtMessageId));
  const { shown, clearings, touchProps } = useQueueLines(visible, lines);
  return (
    <BottomSheet
      visible={visible}
      onClose={onClose}
      // A fixed height: otherwise each new message would move the buttons under the moderator's finger.
      initialDetent={70}
      title={formatMessage(messages.title)}
      headerActionsEnd={<BottomSheet.HeaderCloseAction onPress={onClose} testID="vodeder-queue-close" />}
      testID="vodeder-queue"
    >
      {shown.length > 0 && (
        <View style={styles.list} {...touchProps}>
          {shown.map((line) => (
            <QueueRow
              key={line.caughtMessageId}
              line={line}
              isWaiting={waiting.has(line.caughtMessageId)}
              {...row}
            />
          ))}
          <DoubleTapShield content={clearings} />
        </View>
      )}
      {lines.length === 0 && (
        <View style={styles.empty}>
          <CoreText color="alt">{formatMessage(messages.empty)}</CoreText>
        </View>
      )}
    </BottomSheet>
  );
}
