/*
 * Draws an event as a translated sentence, optionally followed by a second sentence, the user's
 * quoted message and extra children. The sentence is formatted with tag handlers that turn the
 * names in it into pressable text. When a screen reader is on, it is formatted a second time with
 * handlers that keep plain text, and the result labels the whole group. Both versions share the
 * same press handlers, and `useNoticeSource` may replace the icon and add a spoken part.
 */
import type { ReactNode } from 'react';
import { type MessageDescriptor, useIntl } from 'react-intl';
import { StyleSheet } from 'react-native';
import type { ChatAuthor, ChatBadges, ChatEmoteRange } from '#app/chat';
import { CoreText, createThemeStyles, useTheme } from '#app/components';
import { accessibility } from '#app/platform';
import type { LineSurface } from '../line-renderers';
import { Box, InlineText } from '../parts/elements';
import { MessageBody } from '../parts/message-body';
import { isolated, Sentence } from '../parts/sentence';
import { EventLineGroup, eventLineAccessibilityProps, plainChunks } from '../shells/event-line-group';
import { NoticeBodyText } from '../shells/notice-body-text';
import { SystemLine } from '../shells/system-line';
import { useChatLineMaxLines } from '../surroundings/row-settings';
import { useNoticeSource } from './notice-source';

export interface Person {
  login: string;
  displayName: string;
}

/** The `people` of a sentence about the line's own author. */
export const chatterOf = ({ user, displayName }: Pick<ChatAuthor, 'user' | 'displayName'>) => ({
  chatter: { login: user, displayName },
});

export interface Quote {
  displayName: string;
  body: string;
  badges: ChatBadges;
  emotes: readonly ChatEmoteRange[];
}

export interface EventSentenceLineProps {
  /**
   * `type` also forms the line's test id: "raid" would give "chat-raid-line".
   */
  event: { type: string; id: string; sourceRoomID?: string };
  surface: LineSurface;
  /**
   * The sentence. `<strong>` adds emphasis; a tag named in `people` wraps a name that opens a viewer card.
   */
  text: MessageDescriptor;
  values?: Record<string, string | number | boolean>;
  /**
   * The keys must match the tag names in the message, as they become the tag handlers.
   */
  people?: Readonly<Record<string, Person>>;
  /** An optional second sentence. */
  tail?: string;
  /** The message that the user attached. */
  quote?: Quote;
  icon?: ReactNode;
  /** The accent's colour; defaults to the channel's. */
  accentColor?: string;
  highlighted?: boolean;
  children?: ReactNode;
}

const stylesOf = createThemeStyles(({ colors, fontFamily }) =>
  StyleSheet.create({
    strong: { fontFamily: fontFamily.bodySemibold, color: colors.textBase },
    quote: { marginTop: 2 },
  }),
);

/**
 * Each tag in the message needs a handler here too, which is why "strong" is added to the names
 * from `people`.
 */
const readOut = (people: Readonly<Record<string, Person>>) =>
  Object.fromEntries(['strong', ...Object.keys(people)].map((tag) => [tag, plainChunks]));

/** An event line as a sentence, with an optional quoted message. */
export function EventSentenceLine({
  event,
  surface: { onPressUsername, onPressEmote, badgeRegistry, host },
  text,
  values,
  people = {},
  tail = '',
  quote,
  icon,
  accentColor,
  highlighted,
  children,
}: EventSentenceLineProps) {
  const intl = useIntl();
  const maxLines = useChatLineMaxLines();
  const styles = stylesOf(useTheme());
  const source = useNoticeSource(event.sourceRoomID, icon);
  // A quote with a blank body is dropped from both the visible line and the spoken label.
  const message = quote?.body.trim() ? quote : undefined;
  // Gives undefined without a handler or a login, so that name is plain emphasis. A press reports
  // the quoted body, or an empty string when there is no quote.
  const openCardOf = ({ login }: Person) =>
    onPressUsername && login ? () => onPressUsername(login, event.id, quote?.body ?? '') : undefined;
  const pressEmote =
    onPressEmote && ((emoteId: string, token: string) => onPressEmote(emoteId, token, event.id, ''));
  // The outer call binds the person and the inner one is the tag handler. `<strong>` uses it
  // without a person, so it looks like a name but can't be pressed.
  const renderName = (person?: Person) => (chunks: ReactNode) => (
    <InlineText style={styles.strong} onPress={person && openCardOf(person)}>
      {isolated(chunks)}
    </InlineText>
  );
  // `people` with the key `chatter` yields one pair, "chatter" and its handler. These pairs are
  // spread last into the format values, so they win over an entry in `values` with the same key.
  const names = Object.entries(people).map(([tag, person]) => [tag, renderName(person)]);
  const content = (
    <>
      <NoticeBodyText color="alt">
        <Sentence>
          {intl.formatMessage(text, { ...values, strong: renderName(), ...Object.fromEntries(names) })}
          {tail && ` ${tail}`}
        </Sentence>
      </NoticeBodyText>
      {message && (
        <Box style={styles.quote}>
          <CoreText numberOfLines={maxLines}>
            <MessageBody
              body={message.body}
              emotes={message.emotes}
              onPressEmote={pressEmote}
              source={event}
            />
          </CoreText>
        </Box>
      )}
      {children}
    </>
  );
  // Build the label only for screen readers: formatting is expensive, and a fast chat has many events.
  const speech =
    accessibility().get().isScreenReaderOn &&
    eventLineAccessibilityProps(intl, {
      parts: [plainChunks(intl.formatMessage(text, { ...values, ...readOut(people) })), tail, source.spoken],
      message,
      badgeRegistry,
      openURL: host.openURL,
      onPressEmote: pressEmote,
      viewerCards: Object.values(people).flatMap((person) => {
        // People whose card can't be opened are left out, so the screen reader gets no action that
        // does nothing.
        const onOpen = openCardOf(person);
        return onOpen ? [{ displayName: person.displayName, onOpen }] : [];
      }),
    });
  // `||` makes an empty `accentColor` fall back to the channel's colour as well.
  return (
    <SystemLine
      accentColor={accentColor || host.channelPrimaryColorHex}
      highlighted={highlighted}
      icon={source.icon ?? icon}
      testID={`chat-${event.type}-line`}
    >
      {speech ? <EventLineGroup {...speech}>{content}</EventLineGroup> : content}
    </SystemLine>
  );
}
