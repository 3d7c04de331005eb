import { createContext, type ReactNode, useContext, useMemo, useState } from 'react';
import { useIntl } from 'react-intl';
import { Platform, Pressable, View } from 'react-native';
import { type ChatEvent, type ContentCategory, isRepliableMessage } from '#app/chat';
import { ChatLineHostContext, resolveMaskedRanges, useChatLineHost } from '#app/chat-lines';
import {
  BottomSheet,
  Button,
  CoreText,
  defineMessages,
  formatConjunctionList,
  spacing,
} from '#app/components';

interface HiddenMessage {
  id: string;
  categories: readonly ContentCategory[];
}

interface FilterReveal {
  revealedIds: ReadonlySet<string>;
  ask(message: HiddenMessage): void;
}

const FilterRevealContext = createContext<FilterReveal>({ revealedIds: new Set(), ask() {} });
export const FilterRevealProvider = FilterRevealContext.Provider;

/** The filtered messages that the viewer chose to reveal, after a confirmation. */
export function useFilterReveal() {
  const [revealedIds, setRevealedIds] = useState<ReadonlySet<string>>(new Set());
  const [message, ask] = useState<HiddenMessage | null>(null);
  const [visible, setVisible] = useState(false);
  const reveal = useMemo<FilterReveal>(
    () => ({
      revealedIds,
      ask(hidden) {
        ask(hidden);
        setVisible(true);
      },
    }),
    [revealedIds],
  );
  const close = () => setVisible(false);
  const confirm = () => {
    if (message) setRevealedIds(new Set([...revealedIds, message.id]));
    close();
  };
  return { reveal, sheet: message && { visible, categories: message.categories, confirm, close } };
}

export const mayBeFiltered = (line: ChatEvent): boolean =>
  isRepliableMessage(line) && Boolean(line.contentFlags?.size);

// In a browser no button may hold others, as a message does.
const ROW_ROLE = Platform.OS === 'web' ? 'group' : 'button';

/** A message with words that a filter may hide. A tap on it asks whether to show them. */
export function FilteredRow({ line, children }: { line: ChatEvent; children: ReactNode }) {
  const host = useChatLineHost();
  const { revealedIds, ask } = useContext(FilterRevealContext);
  const { chatFilters, currentUserLogin } = host;
  const isRevealed = revealedIds.has(line.id);
  const openHost = useMemo(() => ({ ...host, chatFilters: undefined }), [host]);
  if (!chatFilters || !isRepliableMessage(line)) return children;
  if (isRevealed) return <ChatLineHostContext value={openHost}>{children}</ChatLineHostContext>;
  if (resolveMaskedRanges(line, currentUserLogin, chatFilters).length === 0) return children;
  const categories = [...(line.contentFlags ?? [])].filter((category) => chatFilters[category]);
  return (
    <Pressable
      role={ROW_ROLE}
      onPress={() => ask({ id: line.id, categories })}
      testID="chat-filtered-message"
    >
      {children}
    </Pressable>
  );
}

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

export function ChatFilterRevealConfirmationSheet({
  visible,
  categories,
  confirm,
  close,
}: NonNullable<ReturnType<typeof useFilterReveal>['sheet']>) {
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
