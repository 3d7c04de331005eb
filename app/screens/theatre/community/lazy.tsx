import { lazyComponent } from '#app/components';
import { ErrorBoundary } from '#app/telemetry';
import { useChannel } from '#app/theatre-session';
import type { TopOfChatProps } from './top-of-chat';

// The kinds and their services load after the first picture. If they fail to, the theatre goes on without them.
export const TheatreHighlightServices = lazyComponent(
  async () => (await import('./highlight-services')).HighlightServices,
);
export const TheatreDrops = lazyComponent(
  async () => (await import('#app/community/drops/controller')).DropsController,
);
export const TheatreEventsBar = lazyComponent(async () => (await import('./events-bar')).EventsBarServices);
export const TheatreLeaderboard = lazyComponent(async () => (await import('./leaderboard')).Leaderboard);
const LeaderboardStrip = lazyComponent(
  async () => (await import('#app/community/leaderboards/strip')).LeaderboardCarousel,
);
const TopOfChat = lazyComponent(async () => (await import('./top-of-chat')).ClassicTopOfChat);

export const TheatreLeaderboardStrip = () => (
  <ErrorBoundary name="LeaderboardStrip" resetKeys={[useChannel().id]}>
    <LeaderboardStrip />
  </ErrorBoundary>
);

export const TheatreTopOfChat = (props: TopOfChatProps) => (
  <ErrorBoundary name="TopOfChat">
    <TopOfChat {...props} />
  </ErrorBoundary>
);
