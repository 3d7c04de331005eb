import { useIntl } from 'react-intl';
import { View } from 'react-native';
import type { ContentCategory } from '#app/chat';
import { revealFilteredMessage } from '#app/chat-lines';
import {
  BottomSheet,
  Button,
  CoreText,
  defineMessages,
  formatConjunctionList,
  type HostedSheetProps,
  spacing,
} from '#app/components';

const messages = defineMessages({
  title: { id: 'ChatFilterReveal.title', defaultMessage: 'Show this message?' },
  reason: {
    id: 'ChatFilterReveal.reason',
    defaultMessage: 'Your chat filters hide it because of {categories}.',
  },
  show: { id: 'ChatFilterReveal.show', defaultMessage: 'Show message' },
  keep: { id: 'ChatFilterReveal.keep', defaultMessage: 'Keep it hidden' },
});

const categoryNames = defineMessages({
  // These follow "Your chat filters hide it because of".
  A: { id: 'ChatFilterReveal.aggressive', defaultMessage: 'aggressive language' },
  I: { id: 'ChatFilterReveal.identity', defaultMessage: 'language about who people are' },
  P: { id: 'ChatFilterReveal.profane', defaultMessage: 'swear words' },
  S: { id: 'ChatFilterReveal.explicit', defaultMessage: 'sexual language' },
});

interface ChatFilterRevealConfirmationSheetProps extends HostedSheetProps {
  messageId: string;
  categories: readonly ContentCategory[];
}

/** Asks before it shows a message that the viewer's filters hide. */
export function ChatFilterRevealConfirmationSheet({
  visible,
  onClose,
  messageId,
  categories,
}: ChatFilterRevealConfirmationSheetProps) {
  const intl = useIntl();
  const names = categories.map((category) => intl.formatMessage(categoryNames[category]));
  function reveal(): void {
    revealFilteredMessage(messageId);
    onClose();
  }
  return (
    <BottomSheet
      visible={visible}
      onClose={onClose}
      title={intl.formatMessage(messages.title)}
      testID="chat-filter-reveal"
    >
      <View style={{ gap: spacing.s0200 }}>
        <CoreText>
          {intl.formatMessage(messages.reason, { categories: formatConjunctionList(intl, names) })}
        </CoreText>
        <Button fullWidth onPress={reveal} testID="chat-filter-reveal-confirm">
          {intl.formatMessage(messages.show)}
        </Button>
        <Button fullWidth variant="secondary" onPress={onClose}>
          {intl.formatMessage(messages.keep)}
        </Button>
      </View>
    </BottomSheet>
  );
}
