import { useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import type { VodeDerLine } from '#app/chat';
import {
  type BadgeRegistry,
  HeldMessageLine,
  heldActionMessages,
  heldMessageOf,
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
  buttons: { flexDirection: 'row', gap: spacing.s0100, marginTop: spacing.s0100 },
  empty: { alignItems: 'center', paddingVertical: spacing.s0300 },
});

/** `done` must be called exactly once, with whether the service took the decision. */
type Decide = (line: VodeDerLine, done: (isTaken: boolean) => void) => void;

interface QueueRowProps {
  onAllow: Decide;
  onDeny: Decide;
  badgeRegistry: BadgeRegistry;
}

function QueueRow({ line, onAllow, onDeny, badgeRegistry }: QueueRowProps & { line: VodeDerLine }) {
  const intl = useIntl();
  const { resolved, action, allow, deny } = useVodeDerResolution(
    line.caughtMessageId,
    (done) => onAllow(line, done),
    (done) => onDeny(line, done),
  );
  const reason = { caughtReason: REASON_BY_KIND[line.caughtReason], category: line.category };
  return (
    <HeldMessageLine
      message={heldMessageOf(line, action)}
      prompt={resolved ? undefined : vodeDerRejectedPromptText(intl, reason)}
      timestampMs={line.vmxSentTs}
      badgeRegistry={badgeRegistry}
      testID="vodeder-queue-row"
    >
      {!resolved && (
        <View style={styles.buttons}>
          <Button onPress={allow}>{intl.formatMessage(heldActionMessages.allow)}</Button>
          <Button variant="secondary" onPress={deny}>
            {intl.formatMessage(heldActionMessages.deny)}
          </Button>
        </View>
      )}
    </HeldMessageLine>
  );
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
      <View style={lines.length > 0 ? styles.list : styles.empty}>
        {lines.map((line) => (
          <QueueRow key={line.caughtMessageId} line={line} {...row} />
        ))}
        {lines.length === 0 && <CoreText color="alt">{formatMessage(messages.empty)}</CoreText>}
      </View>
    </BottomSheet>
  );
}
