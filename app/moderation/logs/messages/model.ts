import type { ChatEmoteRange, ChatEvent } from '#app/chat';
import {
  type CodePointRange,
  type HeldMessage,
  JUDGING_MODERATOR,
  readMessage,
  reconstructBody,
} from '#app/chat-lines';
import { clock, parseTimeOrZero, toServiceTime } from '#app/platform';
import { caughtReasonKind, isKnownCaughtReason, type VodeDerQueueEntry } from '#app/pubsub';
import { type ActionFragment, actionFragmentOf, type DateItem, withDateItems } from '../list';
import type { CaughtNode, MessageEdge } from './documents';

// VCML: the viewer card's mod logs.

export interface VCMLSender {
  id: string;
  login: string;
  displayName: string;
  chatColor: string | null;
  badges: { setID: string; version: string }[];
}

interface Entry {
  id: string;
  sentAtMs: number;
}

interface Written extends Entry {
  sender: VCMLSender;
  body: string;
  emotes: readonly ChatEmoteRange[];
}

export interface VCMLChatMessage extends Written {
  kind: 'chat';
  isDeleted: boolean;
  deletedBy?: string;
}

const STATUSES = ['PENDING', 'DENIED', 'EXPIRED', 'ALLOWED'] as const;
const REASONS = ['VODEDER', 'BASELINE', 'CHANNEL_BLOCKED_TERMS', 'LOW_TRUST_RESTRICTED'] as const;

export interface VCMLCaughtMessage extends Written {
  kind: 'caught';
  moderatedRanges: readonly CodePointRange[];
  status: HeldMessage['status'];
  reason: (typeof REASONS)[number] | 'INVALID';
  category?: string;
  vodederLevel?: number;
  blockedTermIsPrivate?: boolean;
  hasBlockedTerms?: boolean;
  resolverDisplayName?: string;
  resolverLogin?: string;
  resolverChatColor?: string | null;
  resolvedAtMs?: number;
}

export interface VCMLModActionMessage extends Entry {
  kind: 'modaction';
  fragments: ActionFragment[];
  fallbackString: string;
}

export type VCMLMessage = VCMLChatMessage | VCMLCaughtMessage | VCMLModActionMessage;
export type VCMLListItem = { kind: 'message'; key: string; message: VCMLMessage } | DateItem;

const edgeSender = (sender: CaughtNode['sender']): VCMLSender => ({
  id: sender?.id ?? '',
  login: sender?.login ?? '',
  displayName: sender?.displayName ?? sender?.login ?? '',
  chatColor: sender?.chatColor ?? null,
  badges: (sender?.displayBadges ?? []).flatMap((badge) =>
    badge ? { setID: badge.setID ?? '', version: badge.version ?? '' } : [],
  ),
});

function caughtFromNode(node: CaughtNode): VCMLCaughtMessage {
  const { mainReason, vodederFailure, blockedTermFailure } = node.caughtMessageReason ?? {};
  const { category, level } = vodederFailure ?? {};
  const { resolver } = node;
  const resolvedAtMs = parseTimeOrZero(node.resolvedAt);
  return {
    kind: 'caught',
    id: node.id,
    sentAtMs: parseTimeOrZero(node.sentAt),
    sender: edgeSender(node.sender),
    ...reconstructBody(node.content),
    status: STATUSES.find((status) => status === node.status) ?? 'EXPIRED',
    reason: REASONS.find((reason) => reason === mainReason) ?? 'INVALID',
    ...(category && category !== 'INVALID' && { category }),
    ...(typeof level === 'number' && { vodederLevel: level }),
    ...(blockedTermFailure && {
      blockedTermIsPrivate: Boolean(blockedTermFailure.includesPrivateTerm),
      hasBlockedTerms: Boolean(blockedTermFailure.termsFound?.length),
    }),
    ...(resolver?.displayName && { resolverDisplayName: resolver.displayName }),
    ...(resolver?.login && { resolverLogin: resolver.login }),
    ...(resolver && { resolverChatColor: resolver.chatColor ?? null }),
    ...(resolvedAtMs > 0 && { resolvedAtMs }),
  };
}

export function vcmlFromEdge(edge: MessageEdge | null | undefined): VCMLMessage | null {
  const node = edge?.node;
  switch (node?.__typename) {
    case 'ViewerCardModLogsChatMessage': {
      const { body, emotes } = reconstructBody(node.content);
      const deletedBy = node.lastUpdatedBy?.displayName;
      return {
        kind: 'chat',
        id: node.id,
        sentAtMs: parseTimeOrZero(node.sentAt),
        sender: edgeSender(node.sender),
        body,
        emotes,
        isDeleted: Boolean(node.isDeleted),
        ...(deletedBy && { deletedBy }),
      };
    }
    case 'ViewerCardModLogsCaughtMessage':
      return caughtFromNode(node);
    case 'ViewerCardModLogsModActionsMessage':
      return {
        kind: 'modaction',
        id: `modaction-${edge?.cursor}`,
        sentAtMs: parseTimeOrZero(node.timestamp),
        fragments: (node.content?.localizedStringFragments ?? []).map(
          ({ token }) => actionFragmentOf(token) ?? { kind: 'text', text: '' },
        ),
        fallbackString: node.content?.fallbackString ?? '',
      };
    default:
      return null;
  }
}

/** Converts a chat line for the mod logs. Null for notices, and for history, which the fetched pages hold. */
export function vcmlFromChatLine(line: ChatEvent): VCMLChatMessage | null {
  if ((line.type !== 'chat' && line.type !== 'firstchatter') || line.isHistorical) return null;
  return {
    kind: 'chat',
    id: line.id,
    sentAtMs: line.vmxSentTs,
    sender: {
      id: line.userId,
      login: line.user,
      displayName: line.displayName,
      chatColor: line.color || null,
      badges: [...line.badges].map(([setID, version]) => ({ setID, version })),
    },
    body: readMessage(line, JUDGING_MODERATOR).whole.body,
    emotes: line.emotes,
    isDeleted: Boolean(line.deleted),
  };
}

const REASON_OF_KIND = {
  vodeder: 'VODEDER',
  baseline: 'BASELINE',
  blockedterm: 'CHANNEL_BLOCKED_TERMS',
  privateblockedterm: 'CHANNEL_BLOCKED_TERMS',
} as const;

/** Converts an entry of the VodeDer queue, if the target sent it. */
export function vcmlFromAMQ(entry: VodeDerQueueEntry, targetUserID: string): VCMLCaughtMessage | null {
  const { caughtMessageId, senderUserId, userLogin, category } = entry;
  if (!caughtMessageId || senderUserId !== targetUserID) return null;
  return {
    kind: 'caught',
    id: caughtMessageId,
    sentAtMs: toServiceTime(clock().now()),
    sender: {
      id: senderUserId,
      login: userLogin,
      displayName: entry.displayName || userLogin,
      chatColor: null,
      badges: [],
    },
    body: entry.body,
    emotes: [],
    moderatedRanges: [],
    status: entry.status,
    reason: isKnownCaughtReason(entry.caughtReason) ? REASON_OF_KIND[caughtReasonKind(entry)] : 'INVALID',
    ...(category && { category }),
  };
}

/** Whether the logs list a message. A held one that was allowed has gone to chat, and is listed as a chat message. */
const isRenderedMessage = (message: VCMLMessage) => message.kind !== 'caught' || message.status !== 'ALLOWED';

/** Merges two lists of messages, newest first. Of two messages with one id, that of `first` stays. */
export function mergeMessages(first: readonly VCMLMessage[], second: readonly VCMLMessage[]): VCMLMessage[] {
  const byId = new Map<string, VCMLMessage>();
  for (const message of [...first, ...second]) {
    if (isRenderedMessage(message) && !byId.has(message.id)) byId.set(message.id, message);
  }
  return [...byId.values()].sort((a, b) => b.sentAtMs - a.sentAtMs || (a.id < b.id ? 1 : -1));
}

export const buildVCMLListItems = (messages: readonly VCMLMessage[]): VCMLListItem[] =>
  withDateItems(
    messages.map((message) => ({ kind: 'message' as const, key: message.id, message })),
    ({ message }) => message.sentAtMs,
  );
