import type { Clipping } from '#app/clips/create';
import { lazyComponent } from '#app/components';
import { ErrorBoundary } from '#app/telemetry';
import { useChannel } from '#app/theatre-session';
import type { TopOfChatProps } from './top-of-chat';

// The kinds and their services load after the first picture. If they fail to, the theatre goes on without them.
const Services = lazyComponent(async () => (await import('./highlight-services')).HighlightServices);
const Drops = lazyComponent(async () => (await import('#app/community/drops/controller')).DropsController);
const EventsBar = lazyComponent(async () => (await import('./events-bar')).EventsBarServices);
const Leaderboard = lazyComponent(async () => (await import('./leaderboard')).Leaderboard);
const LeaderboardStrip = lazyComponent(
  async () => (await import('#app/community/leaderboards/strip')).LeaderboardCarousel,
);
const TopOfChat = lazyComponent(async () => (await import('./top-of-chat')).ClassicTopOfChat);

export const TheatreHighlightServices = () => (
  <ErrorBoundary name="HighlightServices">
    <Services />
  </ErrorBoundary>
);

export const TheatreDrops = () => (
  <ErrorBoundary name="Drops" resetKeys={[useChannel().id]}>
    <Drops />
  </ErrorBoundary>
);

export const TheatreEventsBar = () => (
  <ErrorBoundary name="EventsBar" resetKeys={[useChannel().id]}>
    <EventsBar />
  </ErrorBoundary>
);

export const TheatreLeaderboard = ({ clipping }: { clipping: Clipping }) => (
  <ErrorBoundary name="Leaderboard" resetKeys={[useChannel().id]}>
    <Leaderboard clipping={clipping} />
  </ErrorBoundary>
);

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
