import { useLayoutEffect } from 'react';
import { useDevSimulators, useViewerVisit } from '#app/platform';
import { ErrorBoundary } from '#app/telemetry';
import { AfterChat } from '#app/theatre-session';
import { FetchSupplementaryProvider } from '../../kernel';
import type { HighlightKind, HighlightServiceProps } from '../registry';
import { useHighlightStack } from '../store';
import { HighlightAnnouncements } from './announcements';
import { SessionHighlightAttention } from './attention';
import { SessionHighlightReaper } from './reaper';

interface SessionProps extends HighlightServiceProps {
  kinds: readonly HighlightKind[];
}

/**
 * Keeps the nearest stack and the events bar filled for a channel. Another channel starts with new services, and so does
 * a log-out: cards and entries show what the viewer has staked, voted and asked for.
 */
export function TheatreSessionHighlights({
  channelId,
  ...props
}: Omit<SessionProps, 'channelId'> & { channelId: string | undefined }) {
  const visit = useViewerVisit();
  if (!channelId) return null;
  return <SessionHighlightServices key={`${channelId}/${visit}`} {...props} channelId={channelId} />;
}

function SessionHighlightServices({ kinds, ...host }: SessionProps) {
  const { bar } = host;
  const stack = useHighlightStack();
  const Simulators = useDevSimulators();
  useLayoutEffect(
    () => () => {
      stack.removeAll();
      bar?.removeAll();
    },
    [stack, bar],
  );
  return (
    <FetchSupplementaryProvider fetchSupplementary>
      <SessionHighlightReaper />
      <SessionHighlightAttention />
      <HighlightAnnouncements />
      <Services kinds={kinds.filter(({ startsWithChat }) => startsWithChat)} host={host} />
      <AfterChat>
        <Services kinds={kinds.filter(({ startsWithChat }) => !startsWithChat)} host={host} />
      </AfterChat>
      {Simulators && <Simulators channelID={host.channelId} channelLogin={host.channelLogin} />}
    </FetchSupplementaryProvider>
  );
}

const Services = ({ kinds, host }: { kinds: readonly HighlightKind[]; host: HighlightServiceProps }) =>
  kinds.map(
    ({ registration: { type }, Service }) =>
      Service && (
        <ErrorBoundary key={type} name={`HighlightService:${type}`}>
          <Service {...host} />
        </ErrorBoundary>
      ),
  );
