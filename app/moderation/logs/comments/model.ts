import type { IntlShape } from 'react-intl';
import { defineMessages } from '#app/components';
import { parseTimeOrZero, toPhoneTime } from '#app/platform';
import type { CommentNode, SharingSettingsData } from './documents';

const MINUTE_MS = 60_000;
const DAY_MS = 86_400_000;

const messages = defineMessages({
  now: { id: 'ModComment.now', defaultMessage: 'now' },
  minutes: {
    id: 'ModComment.minutesAgo',
    defaultMessage: '{minutes, plural, one {# minute ago} other {# minutes ago}}',
  },
  hours: {
    id: 'ModComment.hoursAgo',
    defaultMessage: '{hours, plural, one {# hour ago} other {# hours ago}}',
  },
});

export interface VCMLComment {
  id: string;
  author: { id: string; login: string; displayName: string; chatColor: string | null } | null;
  text: string;
  timestampMs: number;
  isShareable: boolean;
  isSharedFromAnotherChannel: boolean;
  channel: { id: string; login: string; primaryColorHex: string | null } | null;
}

type Edges = readonly { node?: CommentNode | null }[];

function vcmlCommentFromNode(
  node: CommentNode | null | undefined,
  isSharedFromAnotherChannel: boolean,
): VCMLComment | null {
  if (!node?.text) return null;
  const { author, channel } = node;
  return {
    id: node.id,
    author: author
      ? {
          id: author.id,
          login: author.login ?? '',
          displayName: author.displayName ?? author.login ?? '',
          chatColor: author.chatColor ?? null,
        }
      : null,
    text: node.text,
    timestampMs: parseTimeOrZero(node.timestamp),
    isShareable: Boolean(node.isShareable),
    isSharedFromAnotherChannel,
    channel: channel
      ? { id: channel.id, login: channel.login ?? '', primaryColorHex: channel.primaryColorHex ?? null }
      : null,
  };
}

/** Merges two lists of comments, newest first. A comment that is in both counts as the channel's own. */
export function mergeComments(ownEdges: Edges, sharedEdges: Edges): VCMLComment[] {
  const byId = new Map<string, VCMLComment>();
  for (const comment of [
    ...ownEdges.map(({ node }) => vcmlCommentFromNode(node, false)),
    ...sharedEdges.map(({ node }) => vcmlCommentFromNode(node, true)),
  ]) {
    if (comment && !byId.has(comment.id)) byId.set(comment.id, comment);
  }
  return [...byId.values()].sort((a, b) => b.timestampMs - a.timestampMs);
}

/** Settings that failed to load count as sharing allowed. */
export function readIsModCommentsSharingDisabled(data: SharingSettingsData | undefined): boolean {
  const settings = data?.channel?.moderationSettings?.bansSharingSettings;
  return settings?.__typename === 'BansSharingSettings' && Boolean(settings.isModCommentsSharingDisabled);
}

/** A relative time during a comment's first day, then its date. */
export function formatCommentDate(timestampMs: number, intl: IntlShape, nowMs: number): string {
  const age = Math.max(0, nowMs - toPhoneTime(timestampMs));
  if (age >= DAY_MS)
    return intl.formatDate(timestampMs, { year: 'numeric', month: 'numeric', day: 'numeric' });
  const minutes = Math.floor(age / MINUTE_MS);
  if (minutes >= 60) return intl.formatMessage(messages.hours, { hours: Math.floor(minutes / 60) });
  return minutes >= 1 ? intl.formatMessage(messages.minutes, { minutes }) : intl.formatMessage(messages.now);
}
