/*
 * Converts the GraphQL answer for one message and its replies into the data that chat lines are
 * built from. flattenChatReplies passes the root and its reply nodes through toThreadMessage,
 * which joins text fragments, adds up cheers, parses flags and describes the quoted parent. Nodes
 * without a sender are dropped, and a root without one makes the whole answer null. The result
 * lacks a kind and a channel until toMessageLine adds them, so that call comes last.
 */
import {
  type ChatMessageEvent,
  type ChatReply,
  findGif,
  parseContentFlagRanges,
  parseContentFlags,
  parseGifsTag,
} from '#app/chat';
import { type DocumentType, graphql } from '#app/graphql';
import { parseTimeOrZero } from '#app/platform';
import { joinFragments } from '../model/fragments';

// RememberedChatMessageFragment spreads this fragment by its name, so the return value isn't
// needed here.
graphql(`
  fragment RememberedChatParentFragment on ChatMessage {
    id
    deletedAt
    content {
      text
    }
    sender {
      id
      login
      displayName
    }
    flags
  }
`);

/**
 * Reads $channelID, so a query that spreads this fragment must declare that variable. The root and
 * its replies share this one shape, which lets toThreadMessage convert both.
 */
const REMEMBERED_MESSAGE_FRAGMENT = graphql(`
  fragment RememberedChatMessageFragment on ChatMessage {
    id
    deletedAt
    sentAt
    content {
      text
      fragments {
        text
        content {
          __typename
          ... on Emote {
            id
          }
          ... on User {
            id
          }
          ... on CheermoteToken {
            zibsAmount
            prefix
            tier
          }
        }
      }
    }
    sender {
      id
      login
      displayName
    }
    senderBadges(channelID: $channelID) {
      id
      setID
      version
    }
    senderChatColor
    isAction
    flags
    gifs
    parentMessage {
      ...RememberedChatParentFragment
    }
    threadParentMessage {
      ...RememberedChatParentFragment
    }
  }
`);

export const CHAT_REPLIES_QUERY = graphql(`
  query ChatReplies($messageID: ID!, $channelID: ID) {
    message(id: $messageID) {
      ...RememberedChatMessageFragment
      replies {
        totalCount
        nodes {
          ...RememberedChatMessageFragment
        }
      }
    }
  }
`);

export type ChatRepliesAnswer = DocumentType<typeof CHAT_REPLIES_QUERY>;
type Node = DocumentType<typeof REMEMBERED_MESSAGE_FRAGMENT>;

/** A message as the replies query returns it: without a kind or a channel. */
export type ThreadMessage = Pick<
  ChatMessageEvent,
  | 'id'
  | 'userId'
  | 'user'
  | 'displayName'
  | 'body'
  | 'color'
  | 'badges'
  | 'emotes'
  | 'zibs'
  | 'vmxSentTs'
  | 'deleted'
  | 'isAction'
  | 'contentFlags'
  | 'contentFlagRanges'
  | 'gif'
  | 'reply'
>;

export interface ChatReplies {
  op: ThreadMessage;
  replies: ThreadMessage[];
  /**
   * The server's count if it sent one. It can exceed replies.length, since dropped nodes aren't
   * subtracted from it.
   */
  totalCount: number;
}

function fragmentsToBodyAndEmotes(content: Node['content']) {
  const fragments = content?.fragments ?? [];
  if (fragments.length === 0) return { body: content?.text ?? '', emotes: [] };
  // Emote positions come from the joined text. The pieces "😀 " and emote "XY" give the body "😀 XY"
  // with the emote at 2 to 3: code points, with the end included.
  return joinFragments(
    fragments.map(({ text, content: piece }) => ({
      text: text ?? '',
      emoteId: piece?.__typename === 'Emote' ? piece.id : undefined,
    })),
  );
}

/** The Zibs of a cheer. Without them its cheermotes would show as text. */
function zibsOf(content: Node['content']): number | undefined {
  const amounts = (content?.fragments ?? []).map(({ content: piece }) =>
    piece?.__typename === 'CheermoteToken' ? (piece.zibsAmount ?? 0) : 0,
  );
  // A sum of 0 becomes undefined, so a message without cheermotes has no amount at all. Pieces of
  // 100 and 50 give 150.
  return amounts.reduce((sum, amount) => sum + amount, 0) || undefined;
}

/**
 * An empty display name falls back to the login in its original case, while the login itself is
 * lower-cased: "Ada" with "" gives "ada" and "Ada". Without a sender both are empty.
 */
const namesOf = ({ sender }: Pick<Node, 'sender'>) => ({
  login: (sender?.login ?? '').toLowerCase(),
  displayName: sender?.displayName || sender?.login || '',
});

function replyOf({ parentMessage: parent, threadParentMessage }: Node): ChatReply | undefined {
  if (!parent) return undefined;
  // When the answer names no thread root, the parent itself is taken as the root.
  const root = threadParentMessage ?? parent;
  const [parentNames, rootNames] = [namesOf(parent), namesOf(root)];
  // A deleted parent's text is blanked here, and resolveReplyPreviewState reads an empty text as
  // deleted.
  return {
    parentMsgId: parent.id,
    parentDisplayName: parentNames.displayName,
    parentUserLogin: parentNames.login,
    parentUserId: parent.sender?.id ?? '',
    parentMessageBody: parent.deletedAt ? '' : (parent.content?.text ?? ''),
    parentContentFlags: parseContentFlags(parent.flags ?? undefined),
    parentContentFlagRanges: parseContentFlagRanges(parent.flags ?? undefined),
    threadParentMsgId: root.id,
    threadParentDisplayName: rootNames.displayName,
    threadParentUserLogin: rootNames.login,
  };
}

export function toThreadMessage(node: Node): ThreadMessage | null {
  const { sender } = node;
  if (!sender) return null;
  const { login, displayName } = namesOf(node);
  // The GIF below is looked up in this same joined body, so its position fits the text that is
  // shown.
  const text = fragmentsToBodyAndEmotes(node.content);
  const flags = node.flags ?? undefined;
  return {
    id: node.id,
    userId: sender.id,
    user: login,
    displayName,
    ...text,
    zibs: zibsOf(node.content),
    color: node.senderChatColor ?? '',
    badges: new Map((node.senderBadges ?? []).map(({ setID, version }) => [setID ?? '', version ?? ''])),
    vmxSentTs: parseTimeOrZero(node.sentAt),
    deleted: Boolean(node.deletedAt),
    isAction: Boolean(node.isAction),
    contentFlags: parseContentFlags(flags),
    contentFlagRanges: parseContentFlagRanges(flags),
    gif: findGif(parseGifsTag(node.gifs ?? undefined), text.body),
    reply: replyOf(node),
  };
}

/** Converts a thread message into a chat line. */
export const toMessageLine = (message: ThreadMessage, channel: string) => ({
  ...message,
  type: 'chat' as const,
  channel,
  isFirstMessage: false,
});

/** The thread's messages; none without a root or its author. */
export function flattenChatReplies(answer: ChatRepliesAnswer | null | undefined): ChatReplies | null {
  const root = answer?.message;
  const op = root ? toThreadMessage(root) : null;
  if (!root || !op) return null;
  // Null nodes and nodes without a sender both end as an empty array, which flatMap removes.
  const replies = (root.replies?.nodes ?? []).flatMap((node) => (node && toThreadMessage(node)) || []);
  // Without a count from the server, the replies that survived the conversion are counted.
  return { op, replies, totalCount: root.replies?.totalCount ?? replies.length };
}
