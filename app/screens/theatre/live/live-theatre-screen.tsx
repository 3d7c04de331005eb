import type { ReactNode } from 'react';
import { SheetHost } from '#app/components';
import { useAppRoute } from '#app/navigation';
import { LatencyRootProvider, THEATRE_SCREEN_NAME, usePageTracking } from '#app/telemetry';
import { CaptionBridge, TheatreCrashStateBridge, useChannel, useCompactPlayer } from '#app/theatre-session';
import { PreloadedTheatreProvider } from '#app/theatre-session/entry';
import { TheatreTransportProvider } from '../player-overlay';
import { LiveTheatreProvider } from '../state';
import { TheatreSupportProvider } from '../subscriptions/openers';
import { TheatreFrame } from '../video';
import { TheatreContent } from './theatre-content';
import { TheatreProviders } from './theatre-providers';

const PAGE = {
  pageComponentName: 'TheatrePage',
  destination: 'theater',
  location: THEATRE_SCREEN_NAME,
};

/** Shows what opens with `useOpenSheet` above both stages, where it reads the theatre's contexts. */
const TheatreSheetHost = ({ children }: { children: ReactNode }) => (
  <SheetHost subject={useChannel().login} isHidden={useCompactPlayer()}>
    {children}
  </SheetHost>
);

/** The screen of a live theatre. It stays mounted when its route changes to another live channel. */
export function LiveTheatreScreen() {
  const { preloadedTheatre } = useAppRoute<'Theatre'>().params ?? {};
  const page = usePageTracking(PAGE);
  return (
    <LatencyRootProvider root={page.latencyRoot}>
      <PreloadedTheatreProvider preloadedTheatre={preloadedTheatre}>
        <TheatreProviders>
          <CaptionBridge />
          <TheatreCrashStateBridge />
          <TheatreFrame>
            <LiveTheatreProvider page={page}>
              <TheatreSupportProvider>
                <TheatreTransportProvider>
                  <TheatreSheetHost>
                    <TheatreContent />
                  </TheatreSheetHost>
                </TheatreTransportProvider>
              </TheatreSupportProvider>
            </LiveTheatreProvider>
          </TheatreFrame>
        </TheatreProviders>
      </PreloadedTheatreProvider>
    </LatencyRootProvider>
  );
}
