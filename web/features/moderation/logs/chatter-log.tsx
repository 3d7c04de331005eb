/*
 * Shows one chatter's log in a channel, or the state that stands in for it. `useModLog` supplies
 * the fetched entries, the later updates and the flags, and this component picks what to render
 * from them.
 */
import { Button } from '#web/core-ui/buttons';
import { TextElement } from '#web/core-ui/layout';
import { formatMessage } from '#web/platform';
import { PageLoading } from '../../page-parts';
import { AccessDenied, LoadFailed } from '../page-states';
import { LogList } from './log-list';
import type { MessageTools } from './message-line';
import { useModLog } from './use-mod-log';

const OWNER = { _: 'ModLogs' };

interface ChatterLogProps extends Pick<MessageTools, 'badges'> {
  channelID: string;
  targetID: string;
}

export function ChatterLog({ channelID, targetID, badges }: ChatterLogProps) {
  const { fetched, updates, onDelete, ...log } = useModLog(channelID, targetID);
  // The order matters: loading, failure and refusal are ruled out first, so an empty list below
  // isn't mistaken for a chatter who wrote nothing.
  if (log.isLoading) return <PageLoading />;
  if (log.hasFailed) return <LoadFailed />;
  if (log.isRefused) return <AccessDenied />;
  // Updates count too, so a single pushed action is enough to show the list before any message has
  // been fetched.
  if (fetched.length + updates.entries.length === 0) {
    return (
      <TextElement color="alt-2" textAlign="center" padding={{ y: 4 }}>
        {formatMessage("This user hasn't written anything here.", OWNER)}
      </TextElement>
    );
  }
  return (
    <>
      <LogList {...{ fetched, updates, badges, onDelete }} />
      {log.hasOlder && (
        <Button
          variant="secondary"
          size="large"
          fullWidth
          state={log.isLoadingOlder ? 'loading' : 'default'}
          onClick={log.loadOlder}
        >
          {formatMessage('Show older messages', OWNER)}
        </Button>
      )}
    </>
  );
}
