import { lazyComponent } from '#app/components';
import { type AdStateController, adState as appAdState } from '#app/player';
import { ErrorBoundary } from '#app/telemetry';
import { useTheatreSelector } from '#app/theatre-session';
import { useAdStatsRecord } from './ad-record';

const VideoStatsOverlay = lazyComponent(async () => (await import('./video-stats')).VideoStatsOverlay);
const AdStatsOverlay = lazyComponent(async () => (await import('./ad-stats')).AdStatsOverlay);

function usePanel(panel: 'video' | 'ad') {
  const visible = useTheatreSelector((state) => state.statsOverlay === panel);
  const setStatsOverlay = useTheatreSelector((state) => state.setStatsOverlay);
  return { visible, onClose: () => setStatsOverlay('none') };
}

function TheatreVideoStatsOverlayContent() {
  const { visible, onClose } = usePanel('video');
  // The player reports every second; a closed panel must not re-render for that.
  const stats = useTheatreSelector((state) => (state.statsOverlay === 'video' ? state.videoStats : null));
  return visible && <VideoStatsOverlay stats={stats} onClose={onClose} />;
}

function TheatreAdStatsOverlayContent({ adState }: { adState: AdStateController }) {
  const { visible, onClose } = usePanel('ad');
  const stats = useAdStatsRecord(adState);
  return visible && <AdStatsOverlay stats={stats} onClose={onClose} />;
}

export const TheatreVideoStatsOverlayHost = () => (
  <ErrorBoundary name="VideoStatsOverlay" level="error" fallback={null}>
    <TheatreVideoStatsOverlayContent />
  </ErrorBoundary>
);

export const TheatreAdStatsOverlayHost = ({ adState = appAdState }: { adState?: AdStateController }) => (
  <ErrorBoundary name="AdStatsOverlay" level="error" fallback={null}>
    <TheatreAdStatsOverlayContent adState={adState} />
  </ErrorBoundary>
);
