import { type ReactNode, useEffect, useState } from 'react';
import { EventsBarProvider } from '#app/community/events-bar';
import { HighlightStackProvider } from '#app/community/highlights/store';
import { createSharedDismissalLedger, onViewerLeave } from '#app/platform';

/** The stores of a live session's community events. They share one list of dismissals, which holds on every surface. */
export function TheatreSessionStoreProviders({ children }: { children?: ReactNode }) {
  const [dismissals] = useState(createSharedDismissalLedger);
  useEffect(() => {
    // The next viewer may want to take part in what this one has dismissed.
    const subscription = onViewerLeave(() => dismissals.setState(dismissals.getInitialState(), true));
    return () => subscription.remove();
  }, [dismissals]);
  return (
    <EventsBarProvider dismissals={dismissals}>
      <HighlightStackProvider dismissals={dismissals}>{children}</HighlightStackProvider>
    </EventsBarProvider>
  );
}
