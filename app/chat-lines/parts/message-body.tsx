/*
 * Turns a message's text and ranges into a run of strings and inline parts. The body is first
 * split by segmentsOf, which reuses earlier segments for the same `source`; each segment then goes
 * to the part for its kind. Styles for the whole message, such as bold or highlighted, go on one
 * element around the run, while moderation and masking are styled per segment.
 */
import { useIntl } from 'react-intl';
import { StyleSheet, type TextStyle } from 'react-native';
import type { ChatEmoteRange } from '#app/chat';
import { createThemeStyles, defineMessages, useTheme } from '#app/components';
import type { CodePointRange } from '../model/code-points';
import type { MentionContext, MessageBodySegment } from '../model/segments';
import { useChatCheermoteLookup } from '../surroundings/cheermotes';
import { UnpublishedIndicator } from './badges';
import { CheerPart } from './cheer';
import { InlineText } from './elements';
import { EmotePart } from './emote';
import { segmentsOf } from './kept-segments';
import { LinkPart } from './link';
import { MentionPart } from './mention';

const messages = defineMessages({
  unpublished: { id: 'ChatMessage.unpublished', defaultMessage: 'Only you can see this message' },
});

const stylesOf = createThemeStyles(({ colors, fontFamily, radii }) => {
  // The order must match the arguments that MessageBody gives to `look`: action, bold,
  // strikethrough, highlighted. A flag's position picks both its style here and its bit in the
  // cache key.
  const looks: TextStyle[] = [
    { fontStyle: 'italic' },
    { fontFamily: fontFamily.bodySemibold },
    { color: colors.textAlt2, textDecorationLine: 'line-through' },
    { backgroundColor: colors.backgroundMessageHighlighted, borderRadius: radii.small },
  ];
  const combined = new Map<number, TextStyle>();
  return {
    /** Returns the style for a combination of flags, cached per combination. */
    look(...isOn: (boolean | undefined)[]): TextStyle | undefined {
      // Each flag adds its own power of two, so no two combinations share a key: action and
      // strikethrough, at positions 0 and 2, give 1 + 4 = 5.
      const key = isOn.reduce((sum, on, at) => (on ? sum + 2 ** at : sum), 0);
      let style = combined.get(key);
      // A key of 0 means that no flag is on. The result is then undefined, which tells MessageBody
      // to render no element around the text.
      if (!style && key > 0) {
        const look: TextStyle = Object.assign({}, ...looks.filter((_, at) => isOn[at]));
        style = StyleSheet.create({ look }).look;
        // Handing out the same object each time also matters to InlineText on the web, which
        // caches resolved styles by object identity.
        combined.set(key, style);
      }
      return style;
    },
    ...StyleSheet.create({
      moderated: { color: colors.textError, backgroundColor: colors.backgroundAlt2 },
      masked: { color: colors.textAlt2 },
    }),
  };
});

export interface MessageBodyProps {
  body: string;
  emotes: readonly ChatEmoteRange[];
  /** Opens links, in place of the line host's `openURL`. */
  openURL?: (url: string) => void;
  onPressEmote?: (emoteId: string, token: string) => void;
  /** The message was sent with "/me". */
  action?: boolean;
  strikethrough?: boolean;
  highlighted?: boolean;
  unpublished?: boolean;
  /** Enables cheer parsing. */
  hasZibs?: boolean;
  bold?: boolean;
  mentionContext?: MentionContext;
  /** The parts of the text that the viewer's filters hide. */
  maskedRanges?: readonly CodePointRange[];
  /** The parts of the text that moderation flagged. */
  moderatedRanges?: readonly CodePointRange[];
  /** The line that the text belongs to: the cache key for its segments. */
  source?: object;
}

/** The text of a message, as a run inside the text around it. */
export function MessageBody(props: MessageBodyProps) {
  const { action, strikethrough, highlighted, unpublished, bold, hasZibs = false } = props;
  const lookup = useChatCheermoteLookup();
  const styles = stylesOf(useTheme());
  const { body, emotes, mentionContext, maskedRanges, moderatedRanges } = props;
  // This object is new on every render, which doesn't defeat the cache: segmentsOf compares the
  // fields, not the object.
  const segments = segmentsOf(props.source, {
    body,
    emotes,
    mentionContext,
    hasZibs,
    lookup,
    maskedRanges,
    moderatedRanges,
  });

  const renderSegment = (segment: MessageBodySegment) => {
    const { key, text } = segment;
    const marked = segment.moderated ? styles.moderated : undefined;
    switch (segment.kind) {
      case 'text': {
        // Masking wins over moderation, so text that is both gets the masked colour without the
        // error background.
        const style = segment.masked ? styles.masked : marked;
        // Most segments need no style, and a bare string is the cheapest to render.
        if (!style) return text;
        return (
          <InlineText key={key} style={style}>
            {text}
          </InlineText>
        );
      }
      case 'emote':
        // The moderated style isn't passed to emotes, since EmotePart takes no style.
        return <EmotePart key={key} emoteId={segment.emoteId} token={text} onPress={props.onPressEmote} />;
      case 'link':
        // A segment without a `url` opens its own text, by LinkPart's default.
        return <LinkPart key={key} text={text} url={segment.url} openURL={props.openURL} style={marked} />;
      case 'mention':
        return <MentionPart key={key} text={text} relationship={segment.relationship} style={marked} />;
      case 'cheer':
        return (
          <CheerPart
            key={key}
            amount={segment.amount}
            imageURL={segment.imageURLDark}
            imageURLStatic={segment.imageURLDarkStatic}
            color={segment.color}
          />
        );
    }
  };

  const content = (
    <>
      {unpublished && <UnpublishedLabel />}
      {segments.map(renderSegment)}
    </>
  );
  // Keep this order: `look` knows its flags only by position.
  const look = styles.look(action, bold, strikethrough, highlighted);
  return look ? <InlineText style={look}>{content}</InlineText> : content;
}

/**
 * A component of its own, so that the `useIntl` hook runs only for unpublished messages and not
 * for each line.
 */
function UnpublishedLabel() {
  return <UnpublishedIndicator label={useIntl().formatMessage(messages.unpublished)} />;
}
