import { useState } from 'react';
import { useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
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
import { BottomSheet, Button, CoreText, defineMessages, spacing } from '#app/components';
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

/** `done` must be called exactly once, with whether the service took the decision. */
type Decide = (line: VodeDerLine, done: (isTaken: boolean) => void) => void;

interface QueueRowProps {
  onAllow: Decide;
  onDeny: Decide;
  badgeRegistry: BadgeRegistry;
}

function QueueRow({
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
}

/**
 * All messages that have waited since the sheet opened. Without the decided ones, the next message's buttons would move
 * under a finger that is on its way to theirs.
 */
function useLinesSinceOpening(isOpen: boolean, waiting: readonly VodeDerLine[]): readonly VodeDerLine[] {
  const [wasOpen, setWasOpen] = useState(isOpen);
  const [lines, setLines] = useState(waiting);
  if (isOpen !== wasOpen) setWasOpen(isOpen);
  const before = isOpen && !wasOpen ? [] : lines;
  const known = new Set(before.map(({ caughtMessageId }) => caughtMessageId));
  const added = isOpen ? waiting.filter(({ caughtMessageId }) => !known.has(caughtMessageId)) : [];
  if (before === lines && added.length === 0) return lines;
  const next = [...before, ...added];
  setLines(next);
  return next;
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
  const shown = useLinesSinceOpening(visible, lines);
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
        <View style={styles.list}>
          {shown.map((line) => (
            <QueueRow
              key={line.caughtMessageId}
              line={line}
              isWaiting={waiting.has(line.caughtMessageId)}
              {...row}
            />
          ))}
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
