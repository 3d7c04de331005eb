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
import { useChatLineMaxLines } from '../settings/row-settings';
import { EventLineGroup, eventLineAccessibilityProps, plainChunks } from '../shells/event-line-group';
import { NoticeBodyText } from '../shells/notice-body-text';
import { SystemLine } from '../shells/system-line';

export interface Person {
  login: string;
  displayName: string;
}

/** For sentences about the line's own author. */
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
  event: { type: string; id: string };
  surface: LineSurface;
  /** `<strong>` marks what stands out; a tag named in `people` holds a name that opens a viewer card. */
  text: MessageDescriptor;
  values?: Record<string, string | number | boolean>;
  people?: Readonly<Record<string, Person>>;
  /** A second sentence, where there is more to tell. */
  tail?: string;
  /** What the person wrote with it. */
  quote?: Quote;
  icon?: ReactNode;
  /** The channel's colour without one. */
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

const readOut = (people: Readonly<Record<string, Person>>) =>
  Object.fromEntries(['strong', ...Object.keys(people)].map((tag) => [tag, plainChunks]));

/** An event told in a sentence: who did what, and the words that came with it. */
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
  const message = quote?.body.trim() ? quote : undefined;
  const openCardOf = ({ login }: Person) =>
    onPressUsername && login ? () => onPressUsername(login, event.id, quote?.body ?? '') : undefined;
  const renderName = (person?: Person) => (chunks: ReactNode) => (
    <InlineText style={styles.strong} onPress={person && openCardOf(person)}>
      {isolated(chunks)}
    </InlineText>
  );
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
              openURL={host.openURL}
              onPressEmote={onPressEmote && ((id, token) => onPressEmote(id, token, event.id, ''))}
              source={event}
            />
          </CoreText>
        </Box>
      )}
      {children}
    </>
  );
  // Made only for who hears it: the words are dear, and a fast chat has many events.
  const speech =
    accessibility().get().isScreenReaderOn &&
    eventLineAccessibilityProps(intl, {
      parts: [plainChunks(intl.formatMessage(text, { ...values, ...readOut(people) })), tail],
      message,
      badgeRegistry,
      viewerCards: Object.values(people).flatMap((person) => {
        const onOpen = openCardOf(person);
        return onOpen ? [{ displayName: person.displayName, onOpen }] : [];
      }),
    });
  return (
    <SystemLine
      accentColor={accentColor || host.channelPrimaryColorHex}
      highlighted={highlighted}
      icon={icon}
      testID={`chat-${event.type}-line`}
    >
      {speech ? <EventLineGroup {...speech}>{content}</EventLineGroup> : content}
    </SystemLine>
  );
}
