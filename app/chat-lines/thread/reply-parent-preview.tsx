/*
 * Shows the message that a reply is aimed at, in one of two forms. ReplyParentPreview first
 * settles whether the parent is deleted or has no text, and only otherwise searches the newest
 * lines of the chat store for it. A line that is found goes through cutMention and then to the
 * caller's renderLine. In the remaining cases ReplyPreviewText shows the quoted text with its
 * author, or a notice that the message was deleted.
 */
import { type ReactNode, useMemo } from 'react';
import { useIntl } from 'react-intl';
import { View } from 'react-native';
import {
  type ChatEvent,
  type ChatStore,
  type ChatStoreState,
  isDeletedMessage,
  isRepliableMessage,
  rawTextOf,
  useChatSelector,
} from '#app/chat';
import { CoreText, defineMessages } from '#app/components';
import { withheldMessages } from '../message/message-text';
import { type CodePointRange, codePointLength } from '../model/code-points';
import { type QuotedMessage, readQuote } from '../model/read-message';
import { type ReplyTarget, stripAtMention } from '../model/threads';
import { useChatReader } from '../surroundings/revealed-messages';

const messages = defineMessages({
  deleted: { id: 'ReplyPreview.deleted', defaultMessage: 'message deleted by a moderator.' },
  message: { id: 'ReplyPreview.message', defaultMessage: '<author>@{name}</author>: {body}' },
});

/**
 * Bounds the search, which runs inside a store selector. With 200 lines, the indexes 199 down to
 * 140 are looked at.
 */
const NEWEST_LINES = 60;

/**
 * Text of nothing but spaces counts as missing. A missing text is shown as deleted even without
 * the deleted flag, but then hasPreview is false: (false, " ") gives hasPreview false and
 * showDeleted true.
 */
export function resolveReplyPreviewState(
  parentDeleted: boolean,
  parentMessageBody: string | null | undefined,
) {
  const hasBody = Boolean(parentMessageBody?.trim());
  return { hasPreview: parentDeleted || hasBody, showDeleted: parentDeleted || !hasBody };
}

export interface ReplyPreviewTextProps {
  parentDisplayName: string;
  parentMessageBody: string;
  parentDeleted: boolean;
}

export function ReplyPreviewText(props: ReplyPreviewTextProps) {
  const { parentDisplayName: name, parentMessageBody: body, parentDeleted } = props;
  const intl = useIntl();
  const { showDeleted } = resolveReplyPreviewState(parentDeleted, body);
  const author = (chunks: ReactNode) => <CoreText bold>{chunks}</CoreText>;
  return (
    <CoreText type="caption" color="alt-2" numberOfLines={2} italic={showDeleted}>
      {showDeleted
        ? intl.formatMessage(messages.deleted)
        : intl.formatMessage(messages.message, { author, name, body })}
    </CoreText>
  );
}

function findParent({ lines }: ChatStoreState, parentMsgId: string): ChatEvent | undefined {
  const oldest = Math.max(0, lines.length - NEWEST_LINES);
  // Goes from the newest line backwards and stops at the first match.
  for (let at = lines.length - 1; at >= oldest; at--) {
    const line = lines[at]?.line;
    if (line?.id === parentMsgId) return line;
  }
  return undefined;
}

/** The line without the mention that every reply begins with. What is marked in its text moves along. */
function cutMention(line: ChatEvent): ChatEvent {
  if (!isRepliableMessage(line)) return line;
  // The frame of somebody's first message belongs in the transcript.
  const message = { ...line, isFirstMessage: false };
  // The mention is cut with the name of the thread's root author. A line that isn't a reply passes
  // an empty name.
  const whole = rawTextOf(line.body);
  const body = stripAtMention(whole, line.reply?.threadParentDisplayName ?? '');
  if (body === whole) return message;
  const length = codePointLength(whole) - codePointLength(body);
  // Only the start is held at 0. With a length of 5, a range from 2 to 8 that straddles the cut
  // becomes 0 to 3, and one from 0 to 3 becomes 0 to -2, which covers nothing.
  const move = <Range extends CodePointRange>(range: Range): Range => ({
    ...range,
    start: Math.max(0, range.start - length),
    end: range.end - length,
  });
  return {
    ...message,
    body,
    emotes: line.emotes.filter(({ start }) => start >= length).map(move),
    // A range within the mention becomes empty. Without any, the whole text would count as flagged.
    contentFlagRanges: line.contentFlagRanges?.map(move),
    gif: line.gif && { ...line.gif, start: line.gif.start - length },
  };
}

export interface ReplyParentPreviewProps
  extends QuotedMessage,
    Pick<ReplyTarget, 'parentDisplayName' | 'parentUid' | 'parentSentTs' | 'parentDeleted'> {
  chatStore: ChatStore;
  parentIsReply: boolean;
  renderLine: (line: ChatEvent) => ReactNode;
}

/** What the viewer is replying to: the line itself while it is among the newest, else its text. */
export function ReplyParentPreview({ chatStore, renderLine, ...quoted }: ReplyParentPreviewProps) {
  const { parentMsgId, parentUserLogin, parentDisplayName, parentUid, parentIsReply } = quoted;
  const { formatMessage } = useIntl();
  const reader = useChatReader();
  const sent = { id: parentMsgId, user: parentUserLogin, vmxSentTs: quoted.parentSentTs };
  // Either the caller's flag or the store's record is enough, so a parent that is deleted while
  // the preview is open changes to the notice.
  const parentDeleted = useChatSelector(
    chatStore,
    (state) => quoted.parentDeleted || isDeletedMessage(sent, state),
  );
  const isBlocked = useChatSelector(chatStore, ({ blockedGate }) =>
    blockedGate.blockedUserIds.has(parentUid),
  );
  // The root author's name is passed on only if the parent is itself a reply, because only then
  // does its text begin with a mention of them.
  const threadParentDisplayName = parentIsReply ? quoted.threadParentDisplayName : '';
  const body = readQuote({ ...quoted, threadParentDisplayName }, reader);
  const { showDeleted } = resolveReplyPreviewState(parentDeleted, body);
  // A parent that must show as deleted isn't looked up, so its line can't be rendered in place of
  // the notice.
  const parent = useChatSelector(chatStore, (state) =>
    showDeleted ? undefined : findParent(state, parentMsgId),
  );
  // cutMention builds a new object, so it is kept for as long as the store holds the same parent
  // line.
  const line = useMemo(() => parent && cutMention(parent), [parent]);
  if (line) return <View pointerEvents="none">{renderLine(line)}</View>;
  // The notice for a blocked author replaces the quoted text. If the parent is deleted as well,
  // ReplyPreviewText shows the deletion instead.
  return (
    <ReplyPreviewText
      parentDisplayName={parentDisplayName}
      parentMessageBody={isBlocked ? formatMessage(withheldMessages.blocked) : body}
      parentDeleted={parentDeleted}
    />
  );
}
