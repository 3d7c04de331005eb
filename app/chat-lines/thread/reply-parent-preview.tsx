import type { ReactNode } from 'react';
import { useIntl } from 'react-intl';
import { View } from 'react-native';
import {
  type ChatEvent,
  type ChatStore,
  type ChatStoreState,
  isRepliableMessage,
  useChatSelector,
} from '#app/chat';
import { CoreText, defineMessages } from '#app/components';
import { codePointLength } from '../model/code-points';
import { atMentionPrefix, stripAtMention } from '../model/threads';

const messages = defineMessages({
  deleted: { id: 'ReplyPreview.deleted', defaultMessage: 'message deleted by a moderator.' },
  message: { id: 'ReplyPreview.message', defaultMessage: '<author>@{name}</author>: {body}' },
});

const NEWEST_LINES = 60;

export function resolveReplyPreviewState(
  parentDeleted: boolean,
  parentMessageBody: string | null | undefined,
) {
  const hasBody = Boolean(parentMessageBody?.trim());
  return { hasPreview: parentDeleted || hasBody, showDeleted: parentDeleted || !hasBody };
}

/** Removes a reply's leading mention, unless nothing else is left: an empty message would read as deleted. */
const withoutMention = (body: string, name: string): string => {
  const stripped = stripAtMention(body, name);
  return stripped.trim() ? stripped : body;
};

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
  for (let at = lines.length - 1; at >= oldest; at--) {
    const line = lines[at]?.line;
    if (line?.id === parentMsgId) return line;
  }
  return undefined;
}

/** The line without the mention that every reply begins with; its emotes move along. */
function cutMention(line: ChatEvent): ChatEvent {
  if (!isRepliableMessage(line) || !line.reply) return line;
  const name = line.reply.threadParentDisplayName;
  const body = withoutMention(line.body, name);
  if (body === line.body) return line;
  const length = codePointLength(atMentionPrefix(name));
  const emotes = line.emotes
    .filter(({ start }) => start >= length)
    .map((emote) => ({ ...emote, start: emote.start - length, end: emote.end - length }));
  return { ...line, body, emotes };
}

export interface ReplyParentPreviewProps extends ReplyPreviewTextProps {
  chatStore: ChatStore;
  parentMsgId: string;
  threadParentDisplayName?: string;
  parentIsReply: boolean;
  renderLine: (line: ChatEvent) => ReactNode;
}

/** What the viewer is replying to: the line itself while it is among the newest, else its text. */
export function ReplyParentPreview({
  chatStore,
  parentMsgId,
  threadParentDisplayName,
  parentIsReply,
  renderLine,
  ...text
}: ReplyParentPreviewProps) {
  const { parentDeleted, parentMessageBody: body } = text;
  const { showDeleted } = resolveReplyPreviewState(parentDeleted, body);
  const parent = useChatSelector(chatStore, (state) =>
    showDeleted ? undefined : findParent(state, parentMsgId),
  );
  if (parent) return <View pointerEvents="none">{renderLine(cutMention(parent))}</View>;
  const shown =
    parentIsReply && threadParentDisplayName ? withoutMention(body, threadParentDisplayName) : body;
  return <ReplyPreviewText {...text} parentMessageBody={shown} />;
}
