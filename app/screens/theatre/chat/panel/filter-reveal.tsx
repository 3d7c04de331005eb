import { useCallback, useState } from 'react';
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

interface ChatFilterRevealConfirmationSheetProps {
  visible: boolean;
  categories: readonly ContentCategory[];
  confirm(): void;
  close(): void;
}

function ChatFilterRevealConfirmationSheet({
  visible,
  categories,
  confirm,
  close,
}: ChatFilterRevealConfirmationSheetProps) {
  const intl = useIntl();
  const names = categories.map((category) => intl.formatMessage(categoryNames[category]));
  return (
    <BottomSheet
      visible={visible}
      onClose={close}
      title={intl.formatMessage(messages.title)}
      testID="chat-filter-reveal"
    >
      <View style={{ gap: spacing.s0200 }}>
        <CoreText>
          {intl.formatMessage(messages.reason, { categories: formatConjunctionList(intl, names) })}
        </CoreText>
        <Button fullWidth onPress={confirm} testID="chat-filter-reveal-confirm">
          {intl.formatMessage(messages.show)}
        </Button>
        <Button fullWidth variant="secondary" onPress={close}>
          {intl.formatMessage(messages.keep)}
        </Button>
      </View>
    </BottomSheet>
  );
}

/** Asks before it shows a message that the viewer's filters hide. `askToReveal` is stable. */
export function useFilterReveal() {
  const [asked, setAsked] = useState<{
    id: string;
    categories: readonly ContentCategory[];
    visible: boolean;
  } | null>(null);
  const askToReveal = useCallback(
    (id: string, categories: readonly ContentCategory[]) => setAsked({ id, categories, visible: true }),
    [],
  );
  const close = () => setAsked((last) => last && { ...last, visible: false });
  const revealSheet = asked && (
    <ChatFilterRevealConfirmationSheet
      visible={asked.visible}
      categories={asked.categories}
      confirm={() => {
        revealFilteredMessage(asked.id);
        close();
      }}
      close={close}
    />
  );
  return { askToReveal, revealSheet };
}
