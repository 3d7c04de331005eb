import { formatMessage } from '#web/platform';
import type { ModerationActionData } from '../status';
import type { LoggedMessage, LogPage } from './operations';
import type { ActionToken, ModActionEntry } from './targeted-mod-action-line';

const OWNER = { _: 'ModLogs' };

export type LogEntry = { key: string; date: Date } & (
  | { message: LoggedMessage }
  | { action: ModActionEntry }
);

export const entriesOf = (edges: LogPage['edges'] | undefined): LogEntry[] =>
  (edges ?? []).flatMap(({ cursor, node }, index): LogEntry | [] => {
    if (!node) return [];
    return node.__typename === 'ViewerCardModLogsModActionsMessage'
      ? { key: cursor ?? String(index), date: new Date(node.timestamp ?? ''), action: node }
      : { key: node.id, date: new Date(node.sentAt ?? ''), message: node };
  });

/** What has happened since a chatter's log was fetched: pushed actions and deletions, and polled messages. */
export interface LogUpdates {
  /** The entries, the newest first. */
  entries: readonly LogEntry[];
  /** The logins of the moderators who deleted messages, by message id. */
  deletedBy: ReadonlyMap<string, string>;
}

export const NO_UPDATES: LogUpdates = { entries: [], deletedBy: new Map() };

/** Surrounds the logins in a translated sentence, so that they can be found again and set in bold. */
const MARK = '\u0001';

function sentenceOf({ moderation_action, created_by, target_user_login, args }: ModerationActionData) {
  const names = { by: MARK + created_by + MARK, user: MARK + (target_user_login || args[0] || '') + MARK };
  switch (moderation_action) {
    case 'ban':
      return formatMessage('{by} banned {user}', names, OWNER);
    case 'unban':
      return formatMessage('{by} unbanned {user}', names, OWNER);
    case 'timeout':
      return formatMessage(
        '{by} timed out {user} for {seconds} seconds',
        { ...names, seconds: args[1] },
        OWNER,
      );
    case 'untimeout':
      return formatMessage('{by} lifted the timeout of {user}', names, OWNER);
    case 'warn':
      return formatMessage('{by} warned {user}', names, OWNER);
    default:
      return undefined;
  }
}

const textToken = (text: string): ActionToken => ({ __typename: 'ModActionsLocalizedTextToken', text });
const userToken = (login: string): ActionToken => ({
  __typename: login ? 'User' : 'UserDoesNotExist',
  login,
});

export const withDeletion = (updates: LogUpdates, messageID: string, login: string): LogUpdates =>
  updates.deletedBy.has(messageID)
    ? updates
    : { ...updates, deletedBy: new Map(updates.deletedBy).set(messageID, login) };

/** Adds a pushed action. Returns `updates` itself for an action that the log doesn't list. */
export function withPushedAction(updates: LogUpdates, pushed: ModerationActionData, date: Date): LogUpdates {
  const { moderation_action: kind, args, created_by } = pushed;
  if (kind === 'delete') return args[2] ? withDeletion(updates, args[2], created_by) : updates;
  const sentence = sentenceOf(pushed);
  if (!sentence) return updates;

  const tokens = sentence
    .split(MARK)
    .map((piece, index) => (index % 2 ? userToken(piece) : textToken(piece)));
  const reason = args[kind === 'timeout' ? 2 : 1];
  if (reason) tokens.push(textToken(`: ${reason}`));
  const action: ModActionEntry = {
    __typename: 'ViewerCardModLogsModActionsMessage',
    timestamp: date.toISOString(),
    content: { localizedStringFragments: tokens.map((token) => ({ token })) },
  };
  return {
    ...updates,
    entries: [
      { key: `pushed-${date.getTime()}-${updates.entries.length}`, date, action },
      ...updates.entries,
    ],
  };
}

/**
 * Adds the messages of the `latest` page that are newer than the fetched log. That page's actions are left out, because
 * they are pushed. Returns `updates` itself if there is nothing new.
 */
export function withNewMessages(
  updates: LogUpdates,
  fetched: readonly LogEntry[],
  latest: readonly LogEntry[],
): LogUpdates {
  const known = new Set([...updates.entries, ...fetched].map(({ key }) => key));
  const since = fetched[0]?.date ?? 0;
  const added = latest.filter((entry) => 'message' in entry && !known.has(entry.key) && entry.date >= since);
  if (added.length === 0) return updates;
  const entries = [...added, ...updates.entries].sort((a, b) => b.date.getTime() - a.date.getTime());
  return { ...updates, entries };
}
