import { memo, useState } from 'react';
import { Button } from '#web/core-ui/buttons';
import { LayoutBox } from '#web/core-ui/layout';
import { formatMessage, useGroupFocusFallback } from '#web/platform';
import { DateSeparatorLine, isSameDay } from './date-separator-line';
import type { LogEntry, LogUpdates } from './entries';
import styles from './logs.module.css';
import { MessageLine, type MessageTools } from './message-line';
import { TargetedModActionLine } from './targeted-mod-action-line';

const OWNER = { _: 'ModLogs' };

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

/** How far the phone's clock may be behind the service's. Pushed actions are dated by the phone. */
const CLOCK_TOLERANCE_MS = 5000;

const shownIn = (entries: readonly LogEntry[]) => ({
  keys: new Set(entries.map(({ key }) => key)),
  lastActionAt: entries.find((entry) => 'action' in entry)?.date.getTime() ?? 0,
});

/**
 * A chatter's lines by day, the newest first. New ones wait behind a button: else the list would move down while a
 * moderator aims at a message to delete. Keep `badges` and `onDelete` stable, or a push re-renders every row.
 */
export function LogList({ fetched, updates, ...tools }: LogListProps) {
  const all = [...updates.entries, ...fetched];
  const [shown, setShown] = useState(() => shownIn(all));
  // New ones can also belong between those that show: messages arrive later than actions.
  const oldestShown = all.findLastIndex(({ key }) => shown.keys.has(key));
  const entries = all.filter((entry, index) => {
    if (index > oldestShown || shown.keys.has(entry.key)) return true;
    // A pushed action has another key once the log is read again. Its date tells that it has shown.
    const isFetchedAction = 'action' in entry && index >= updates.entries.length;
    return isFetchedAction && entry.date.getTime() <= shown.lastActionAt + CLOCK_TOLERANCE_MS;
  });
  const waiting = all.length - entries.length;
  return (
    <div>
      {/* Always there, since the list would also move when it appears. */}
      <LayoutBox {...useGroupFocusFallback()}>
        <Button
          variant="text"
          fullWidth
          disabled={waiting === 0}
          onClick={() => setShown(shownIn(all))}
          data-counts={waiting > 0 || undefined}
        >
          {formatMessage(
            '{count, plural, =0 {Nothing new} one {Show # new entry} other {Show # new entries}}',
            { count: waiting },
            OWNER,
          )}
        </Button>
      </LayoutBox>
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
    </div>
  );
}
