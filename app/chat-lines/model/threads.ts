import {
  type ChatEvent,
  type ChatLineEntry,
  type ChatMessageEvent,
  type ChatReply,
  isChatMessage,
  type RawText,
} from '#app/chat';

/** The message being replied to, and the root of its thread. */
export interface ReplyTarget extends Pick<ChatReply, 'parentContentFlags' | 'parentContentFlagRanges'> {
  parentMsgId: string;
  parentUid: string;
  parentUserLogin: string;
  parentDeleted: boolean;
  parentDisplayName: string;
  parentMessageBody: RawText;
  /** When the parent was sent, in epoch milliseconds by the service's clock; 0 when unknown. */
  parentSentTs: number;
  threadParentMsgId: string;
  threadParentDeleted: boolean;
  threadParentDisplayName: string;
  threadParentUserLogin: string;
}

type KnownReply = Partial<ChatReply> & { threadParentDeleted?: boolean };

export interface ResolvedThread {
  /** The root, or the line asked for when the root has left the transcript. */
  op: ChatEvent;
  threadId: string;
  opUserId: string;
  replies: ChatLineEntry[];
  highlightMessageId: string | null;
  defaultReply: ReplyTarget;
  opReply: ReplyTarget;
}

export function messageToReply(
  message: ChatMessageEvent,
  reply: KnownReply | undefined = message.reply,
): ReplyTarget {
  const parentDeleted = Boolean(message.deleted);
  return {
    parentMsgId: message.id,
    parentUid: message.userId || '',
    parentUserLogin: message.user,
    parentDeleted,
    parentDisplayName: message.displayName,
    parentMessageBody: message.body,
    parentContentFlags: message.contentFlags,
    parentContentFlagRanges: message.contentFlagRanges,
    parentSentTs: message.clientNonce ? 0 : message.vmxSentTs,
    threadParentMsgId: reply?.threadParentMsgId || message.id,
    threadParentDeleted: reply?.threadParentDeleted ?? parentDeleted,
    threadParentDisplayName: reply?.threadParentDisplayName || message.displayName,
    threadParentUserLogin: reply?.threadParentUserLogin || message.user,
  };
}

/** The message replied to is itself a reply. */
export const isReplyTargetParentAReply = (target: ReplyTarget): boolean =>
  target.threadParentMsgId !== target.parentMsgId;

const indexLines = (entries: readonly ChatLineEntry[]): Map<string, ChatEvent> =>
  new Map(entries.filter(({ line }) => line.id).map(({ line }) => [line.id, line]));

/** One step up a thread: the root's id, or the id of the next line to visit. */
function stepUp(line: ChatEvent): { root: string } | { parent: string } {
  if (!isChatMessage(line)) return { root: line.id };
  const { threadParentMsgId, parentMsgId } = line.reply ?? {};
  if (threadParentMsgId) return { root: threadParentMsgId };
  return parentMsgId ? { parent: parentMsgId } : { root: line.id };
}

/** The id of a line's thread root. Pass `index` and `memo` when resolving many lines of one transcript. */
export function resolveThreadRootId(
  entries: readonly ChatLineEntry[],
  line: ChatEvent,
  index: ReadonlyMap<string, ChatEvent> = indexLines(entries),
  memo?: Map<string, string>,
): string {
  const first = stepUp(line);
  if ('root' in first) return first.root;
  const known = memo?.get(line.id);
  if (known !== undefined) return known;

  const chain = new Set([line.id]);
  let root: string | undefined;
  let current = first.parent;
  for (let steps = 0; root === undefined && steps <= entries.length; steps++) {
    const remembered = memo?.get(current);
    const parent = index.get(current);
    if (remembered !== undefined) {
      root = remembered;
    } else if (chain.has(current) || !parent) {
      // A cycle, or the parent has left the transcript.
      root = current;
    } else {
      chain.add(current);
      const next = stepUp(parent);
      if ('root' in next) root = next.root;
      else current = next.parent;
    }
  }
  const found = root ?? current;
  for (const id of chain) memo?.set(id, found);
  return found;
}

export function resolveThread(entries: readonly ChatLineEntry[], line: ChatEvent): ResolvedThread | null {
  if (!isChatMessage(line) || !line.id) return null;
  const index = indexLines(entries);
  const memo = new Map<string, string>();
  const threadId = resolveThreadRootId(entries, line, index, memo);
  const root = index.get(threadId);
  const op = root ?? line;
  const replies = entries.filter(
    ({ line: other }) =>
      other !== root &&
      isChatMessage(other) &&
      other.reply &&
      resolveThreadRootId(entries, other, index, memo) === threadId,
  );

  const defaultReply = messageToReply(line);
  if (isChatMessage(op) && op.deleted) defaultReply.threadParentDeleted = true;
  let opReply = defaultReply;
  if (root && isChatMessage(root)) {
    opReply = messageToReply(root);
  } else if (line.reply?.threadParentUserLogin) {
    const { threadParentUserLogin, threadParentDisplayName } = line.reply;
    opReply = {
      ...defaultReply,
      parentMsgId: threadId,
      parentUid: '',
      parentMessageBody: '',
      parentUserLogin: threadParentUserLogin,
      parentDisplayName: threadParentDisplayName,
      threadParentMsgId: threadId,
    };
  }
  return {
    op,
    threadId,
    opUserId: isChatMessage(op) ? op.userId || '' : '',
    replies,
    highlightMessageId: line.id === threadId ? null : line.id,
    defaultReply,
    opReply,
  };
}

export interface ReplyContextDisplay {
  variant: 'none' | 'minimum' | 'expanded';
  /** The line is a reply to the viewer. */
  selfReplyEmphasis: boolean;
}

/** How much of its parent a reply shows. */
export function resolveReplyContextDisplay({
  currentUserLogin,
  senderLogin,
  parentUserLogin,
  preference,
}: {
  currentUserLogin?: string;
  senderLogin: string;
  parentUserLogin: string;
  preference: string;
}): ReplyContextDisplay {
  const viewer = currentUserLogin?.toLowerCase();
  const answersViewer = Boolean(viewer) && parentUserLogin.toLowerCase() === viewer;
  if (preference !== 'minimum') return { variant: 'expanded', selfReplyEmphasis: answersViewer };
  const isInvolved = answersViewer || (Boolean(viewer) && senderLogin.toLowerCase() === viewer);
  return { variant: isInvolved ? 'none' : 'minimum', selfReplyEmphasis: false };
}

/** Removes a reply's leading mention, unless nothing else is left: an empty message would read as deleted. */
export function stripAtMention(body: string, displayName: string): string {
  const mention = `@${displayName} `;
  const stripped = displayName && body.startsWith(mention) ? body.slice(mention.length) : body;
  return stripped.trim() ? stripped : body;
}
