/*
 * Holds back a viewer's first message in a channel until they accept its chat rules, and draws the
 * sheet that lists them. The gate combines the queried rules with a stored list of accepted chats.
 * When it holds a message back, it keeps the caller's callback and opens the sheet; accepting
 * stores the key and runs that callback after the sheet has closed. Closing without accepting
 * stores nothing, so the next attempt is asked again.
 */
import { useApolloClient, useQuery } from '@apollo/client/react';
import { useCallback, useEffect, useRef } from 'react';
import { useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import {
  Avatar,
  BottomSheet,
  Button,
  CoreText,
  defineMessages,
  spacing,
  useDeferUntilClosed,
} from '#app/components';
import { type DocumentType, graphql } from '#app/graphql';
import { noop, useKeyedState, useLatestRef, type ViewerId } from '#app/platform';
import { createStorageKey, getStorageValue, setStorageValue, useStorage } from '#app/storage';

export const CHAT_RULES_QUERY = graphql(`
  query Chat_ChatRules($channelLogin: String!) {
    channel: user(login: $channelLogin) {
      id
      profileImageURL(width: 600)
      chatSettings {
        rules
      }
    }
  }
`);

/** The channel's chat rules; null when it has none. */
export function getChatRules(
  answer: DocumentType<typeof CHAT_RULES_QUERY> | null | undefined,
): string[] | null {
  const rules = answer?.channel?.chatSettings?.rules;
  // One rule with text is enough to return the whole list, blanks included. [" ", "Be kind"] comes
  // back unchanged, while [" "] gives null. The sheet leaves out the blank ones when it draws.
  return rules?.some((rule) => rule.trim() !== '') ? rules : null;
}

/** "viewer:channel" for each chat whose rules somebody has read on this device, the newest last. */
const acceptedChatRules = createStorageKey<readonly string[]>('acceptedChatRules', []);
const MAX_ACCEPTED = 500;

/** Asks for the channel's rules ahead of `useChatRulesGate`, which mounts after the viewer can write. */
export function usePrefetchChatRules(channelLogin: string, enabled: boolean): void {
  const client = useApolloClient();
  useEffect(() => {
    if (!enabled || channelLogin === '') return;
    // Uses the same query and variables as the gate, so the gate can find the answer in Apollo's
    // cache. A failure is dropped here because the gate runs the query itself.
    client.query({ query: CHAT_RULES_QUERY, variables: { channelLogin } }).catch(noop);
  }, [client, channelLogin, enabled]);
}

/** Shows the channel's rules once to everybody who is about to write there for the first time. */
export function useChatRulesGate({
  channelLogin,
  viewerID,
  enabled,
}: {
  channelLogin: string;
  viewerID: ViewerId;
  enabled: boolean;
}) {
  const { data } = useQuery(CHAT_RULES_QUERY, {
    variables: { channelLogin },
    skip: !enabled || !viewerID || channelLogin === '',
  });
  const accepted = useStorage(acceptedChatRules);
  const key = `${viewerID}:${channelLogin}`;
  // Null while the query is loading or has failed, as well as for a channel without rules. In
  // these cases the gate lets messages through.
  const rules = enabled && viewerID ? getChatRules(data) : null;
  // Before the storage is hydrated, its value may lack a key that was accepted earlier. Waiting
  // for it keeps the sheet from asking such a viewer again.
  const isPending = rules !== null && accepted.isHydrated && !accepted.value.includes(key);
  // Lets `gate` and `accept` read current values without depending on them, so their identities
  // don't change with every answer or channel.
  const latest = useLatestRef({ key, isPending });
  // Accepting must never count for a channel that the theatre has changed to meanwhile.
  const [visible, setVisible] = useKeyedState(key, false);
  const close = useCallback(() => setVisible(false), [setVisible]);
  const { deferUntilClosed, onClosed } = useDeferUntilClosed({ show: visible, onClose: close });
  // Holds the callback of the latest call that was held back; a second held call replaces the
  // first.
  const resume = useRef(noop);

  /** Returns true when the rules must be accepted first; `onAccepted` then runs once they are. */
  const gate = useCallback(
    (onAccepted: () => void): boolean => {
      const { key, isPending } = latest.current;
      // Reads the storage directly as well, because `isPending` dates from the last render and may
      // still be true just after the rules were accepted.
      if (!isPending || getStorageValue(acceptedChatRules).includes(key)) return false;
      resume.current = onAccepted;
      setVisible(true);
      return true;
    },
    [latest, setVisible],
  );
  const accept = useCallback(() => {
    // Makes room for the new key by dropping the oldest. With 500 stored, slice(-499) keeps the
    // newest 499, and the added key makes 500 again. A shorter list is kept whole.
    const others = getStorageValue(acceptedChatRules).slice(1 - MAX_ACCEPTED);
    setStorageValue(acceptedChatRules, [...others, latest.current.key]);
    // The key is stored before this runs, so a resumed send that asks the gate again finds the
    // chat accepted.
    deferUntilClosed(() => resume.current());
  }, [latest, deferUntilClosed]);
  return {
    isPending,
    gate,
    sheet: { visible, rules, avatarURL: data?.channel?.profileImageURL, accept, close, onClosed },
  };
}

export type ChatRulesGate = ReturnType<typeof useChatRulesGate>;

const messages = defineMessages({
  title: { id: 'ChatRules.title', defaultMessage: 'Chat rules of {channel}' },
  accept: { id: 'ChatRules.accept', defaultMessage: 'Got It' },
});

const styles = StyleSheet.create({
  body: { gap: spacing.s0200, alignItems: 'center' },
  rules: { alignSelf: 'stretch', gap: spacing.s0100 },
  rule: { flexDirection: 'row', gap: spacing.s0100 },
  text: { flex: 1 },
});

/**
 * Blank rules are filtered out before numbering, so the numbers have no gaps: ["A", "", "B"] is
 * shown as 1. A and 2. B.
 */
export function ChatRulesSheet({
  visible,
  rules,
  avatarURL,
  accept,
  close,
  onClosed,
  channelName,
}: ChatRulesGate['sheet'] & { channelName: string }) {
  const { formatMessage } = useIntl();
  return (
    <BottomSheet
      visible={visible}
      onClose={close}
      onClosed={onClosed}
      title={formatMessage(messages.title, { channel: channelName })}
      titleAlignment="center"
      testID="chat-rules"
    >
      <View style={styles.body}>
        <Avatar size={64} src={avatarURL} alt="" userLogin={channelName} />
        <View style={styles.rules}>
          {rules
            ?.filter((rule) => rule.trim() !== '')
            .map((rule, index) => (
              <View key={rule} style={styles.rule}>
                <CoreText color="alt-2" tabularNums>{`${index + 1}.`}</CoreText>
                <View style={styles.text}>
                  <CoreText>{rule}</CoreText>
                </View>
              </View>
            ))}
        </View>
        <Button fullWidth onPress={accept} testID="chat-rules-accept">
          {formatMessage(messages.accept)}
        </Button>
      </View>
    </BottomSheet>
  );
}
