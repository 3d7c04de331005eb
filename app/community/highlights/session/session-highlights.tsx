import { useLayoutEffect } from 'react';
import { useDevSimulators } from '#app/platform';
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

/** Keeps the nearest stack and the events bar filled for a channel. Another channel starts with new services. */
export function TheatreSessionHighlights({
  channelId,
  ...props
}: Omit<SessionProps, 'channelId'> & { channelId: string | undefined }) {
  return channelId ? <SessionHighlightServices key={channelId} {...props} channelId={channelId} /> : null;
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
