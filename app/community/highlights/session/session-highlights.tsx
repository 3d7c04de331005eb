import { useLayoutEffect } from 'react';
import { useDevSimulators } from '#app/platform';
import { ErrorBoundary } from '#app/telemetry';
import { FetchSupplementaryProvider } from '../../kernel';
import type { HighlightKind, HighlightServiceProps } from '../registry';
import { removeAll, useHighlightDispatch } from '../store';
import { SessionHighlightReaper } from './reaper';

interface SessionProps extends HighlightServiceProps {
  kinds: readonly HighlightKind[];
}

/** Keeps the nearest stack filled for a channel. A new channel starts with new services and an empty stack. */
export function TheatreSessionHighlights({
  channelId,
  ...props
}: Omit<SessionProps, 'channelId'> & { channelId: string | undefined }) {
  return channelId ? <SessionHighlightServices key={channelId} {...props} channelId={channelId} /> : null;
}

function SessionHighlightServices({ kinds, ...host }: SessionProps) {
  const dispatch = useHighlightDispatch();
  const Simulators = useDevSimulators();
  useLayoutEffect(() => () => dispatch(removeAll()), [dispatch]);
  return (
    <FetchSupplementaryProvider fetchSupplementary>
      <SessionHighlightReaper />
      {kinds.map(({ registration: { type }, Service }) => (
        <ErrorBoundary key={type} name={`HighlightService:${type}`}>
          <Service {...host} />
        </ErrorBoundary>
      ))}
      {Simulators && <Simulators channelID={host.channelId} channelLogin={host.channelLogin} />}
    </FetchSupplementaryProvider>
  );
}
