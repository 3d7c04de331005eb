/*
 * Stacks the community sections for the chosen channel. The points, watch streak and drops
 * providers each wrap a single section, so their contexts don't reach the neighbours; a section
 * that starts to read one has to be moved inside it.
 */
import { ChannelPointsProvider } from '#web/features/community-points';
import { WatchStreakProvider } from '#web/features/community-points/watch-streaks';
import { DropsCampaignsProvider } from '#web/features/drops';
import { WithChannel } from '../../scene';
import { Collaboration } from './collaboration';
import { Drops } from './drops';
import { Leaderboard } from './leaderboard';
import { Offer } from './offer';
import { PointsIcons, Rewards } from './points';
import { Recap } from './recap';
import { Streak } from './streak';
import { Zelvane } from './zelvane';
import { Zibs } from './zibs';

/**
 * Zelvane is keyed by channel ID, so it remounts with fresh state when the channel changes. The
 * other sections stay mounted and get the new channel through their props or provider.
 */
export default function CommunityScene() {
  return (
    <WithChannel>
      {(channel) => (
        <>
          <Zelvane key={channel.id} channel={channel} />
          <PointsIcons channel={channel} />
          <ChannelPointsProvider channelLogin={channel.login}>
            <Rewards channel={channel} />
          </ChannelPointsProvider>
          <Offer />
          <WatchStreakProvider channelID={channel.id}>
            <Streak channel={channel} />
          </WatchStreakProvider>
          <Zibs />
          <Leaderboard channel={channel} />
          <DropsCampaignsProvider channelID={channel.id}>
            <Drops />
          </DropsCampaignsProvider>
          <Collaboration channel={channel} />
          <Recap />
        </>
      )}
    </WithChannel>
  );
}
