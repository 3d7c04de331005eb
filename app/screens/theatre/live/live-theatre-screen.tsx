import { useAppRoute } from '#app/navigation';
import { LatencyRootProvider, THEATRE_SCREEN_NAME, usePageTracking } from '#app/telemetry';
import { CaptionPreferencesBridge, TheatreCrashStateBridge } from '#app/theatre-session';
import { PreloadedTheatreProvider } from '#app/theatre-session/entry';
import { TheatreFrame } from '../video';
import { TheatreContent } from './theatre-content';
import { TheatreProviders } from './theatre-providers';

const PAGE = {
  pageComponentName: 'TheatrePage',
  destination: 'theater',
  location: THEATRE_SCREEN_NAME,
};

/** One live theatre, for as long as its route shows one; the channel may change in it. */
export function LiveTheatreScreen() {
  const { preloadedTheatre } = useAppRoute<'Theatre'>().params ?? {};
  const page = usePageTracking(PAGE);
  return (
    <LatencyRootProvider root={page.latencyRoot}>
      <PreloadedTheatreProvider preloadedTheatre={preloadedTheatre}>
        <TheatreProviders>
          <CaptionPreferencesBridge />
          <TheatreCrashStateBridge />
          <TheatreFrame>
            <TheatreContent page={page} />
          </TheatreFrame>
        </TheatreProviders>
      </PreloadedTheatreProvider>
    </LatencyRootProvider>
  );
}
