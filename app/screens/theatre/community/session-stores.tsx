import { type ReactNode, useState } from 'react';
import { EventsBarProvider } from '#app/community/events-bar';
import { HighlightStackProvider } from '#app/community/highlights/store';
import { createSharedDismissalLedger } from '#app/platform';

/** The stores of a live session's community events. They share one list of dismissals, which holds on every surface. */
export function TheatreSessionStoreProviders({ children }: { children?: ReactNode }) {
  const [dismissals] = useState(createSharedDismissalLedger);
  return (
    <EventsBarProvider dismissals={dismissals}>
      <HighlightStackProvider dismissals={dismissals}>{children}</HighlightStackProvider>
    </EventsBarProvider>
  );
}
