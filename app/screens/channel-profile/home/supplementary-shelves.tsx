import { memo } from 'react';
import type { ChannelProfilePanelProps } from '../core';
import type { ChannelProfileHomeData } from './data';
import {
  CategoryShelf,
  ChannelProfileClipShelf,
  ChannelProfileDropsShelf,
  CreatorMessagingCard,
  CreatorRecapPrompt,
  FeaturedShelf,
  RecapsShelf,
  StreamerShelf,
  WatchStreakShelf,
} from './shelves';
import type { RegisterShelf } from './visibility';

interface SupplementaryShelvesProps
  extends Pick<ChannelProfilePanelProps, 'profile' | 'ownership' | 'onSelectTab'> {
  /** Null when the channel has nothing of its own to show. */
  data: ChannelProfileHomeData | null;
  registerShelf: RegisterShelf;
}

/** Everything below the media section. A shelf renders nothing while it is empty, or after its request failed. */
export const SupplementaryShelves = memo(function SupplementaryShelves(props: SupplementaryShelvesProps) {
  const { profile, ownership, onSelectTab, data, registerShelf } = props;
  const ofChannel = { channelID: profile.id, registerShelf };
  return (
    <>
      {ownership === 'own' ? (
        <>
          <CreatorRecapPrompt {...ofChannel} />
          <CreatorMessagingCard {...ofChannel} />
          <ChannelProfileDropsShelf registerShelf={registerShelf} />
        </>
      ) : (
        <WatchStreakShelf {...ofChannel} />
      )}
      {data && (
        <>
          <ChannelProfileClipShelf
            profile={profile}
            data={data}
            onShowAll={() => onSelectTab('clips')}
            registerShelf={registerShelf}
          />
          <FeaturedShelf data={data} registerShelf={registerShelf} />
          <CategoryShelf data={data} registerShelf={registerShelf} />
          <StreamerShelf data={data} registerShelf={registerShelf} />
        </>
      )}
      <RecapsShelf {...ofChannel} isOwn={ownership === 'own'} />
    </>
  );
});
