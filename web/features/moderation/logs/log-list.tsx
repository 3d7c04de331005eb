import { memo } from 'react';
import { DateSeparatorLine, isSameDay } from './date-separator-line';
import type { LogEntry, LogUpdates } from './entries';
import styles from './logs.module.css';
import { MessageLine, type MessageTools } from './message-line';
import { TargetedModActionLine } from './targeted-mod-action-line';

interface LogRowProps extends MessageTools {
  entry: LogEntry;
  startsDay: boolean;
  deletedBy: string | undefined;
}

const LogRow = memo(function LogRow({ entry, startsDay, ...rest }: LogRowProps) {
  return (
    <li>
      {startsDay && <DateSeparatorLine date={entry.date} />}
      {'action' in entry ? (
        <TargetedModActionLine entry={entry.action} />
      ) : (
        <MessageLine message={entry.message} {...rest} />
      )}
    </li>
  );
});

interface LogListProps extends MessageTools {
  fetched: readonly LogEntry[];
  updates: LogUpdates;
}

/** A chatter's lines by day, the newest first. Keep `badges` and `onDelete` stable, or a push re-renders every row. */
export function LogList({ fetched, updates, ...tools }: LogListProps) {
  const entries = [...updates.entries, ...fetched];
  return (
    <ol className={styles.list}>
      {entries.map((entry, index) => {
        const newer = entries[index - 1];
        return (
          <LogRow
            key={entry.key}
            entry={entry}
            startsDay={!newer || !isSameDay(newer.date, entry.date)}
            deletedBy={'message' in entry ? updates.deletedBy.get(entry.message.id) : undefined}
            {...tools}
          />
        );
      })}
    </ol>
  );
}
