import type { LayoutChangeEvent } from 'react-native';
import { hostNavigation } from '#app/host';
import { useAppNavigation } from '#app/navigation';
import { openTheatre } from '#app/theatre-session/entry';
import { ChannelProfileLiveHeroCard } from '../../live-hero';
import { type ChannelProfileHeroItem, type ChannelProfileHomeData, isLiveHeroItem } from '../data';
import { useChannelProfileHomeTracking } from '../visibility';
import { ChannelProfileHomeHeroCard, ChannelProfileHomeHeroGrid } from './hero-card';
import { ChannelProfileRecentBroadcasts } from './recent-broadcasts';

const MAX_RECENT_BROADCASTS = 3;

interface MediaSectionProps {
  data: ChannelProfileHomeData;
  displayName: string;
  liveVisible: boolean;
  onLiveItemLayout(event: LayoutChangeEvent): void;
}

/** The hero items and recent broadcasts. No view wraps them: the live card must be a direct child of Home's content. */
export function ChannelProfileHomeMediaSection({
  data,
  displayName,
  liveVisible,
  onLiveItemLayout,
}: MediaSectionProps) {
  const navigation = useAppNavigation();
  const { trackClick } = useChannelProfileHomeTracking();
  const [first, ...rest] = data.hero;

  function open(item: ChannelProfileHeroItem): void {
    trackClick('video_cell');
    if (!isLiveHeroItem(item)) {
      hostNavigation.openVod(item.video.id);
      return;
    }
    const { id, login } = item.stream.broadcaster ?? {};
    if (login) openTheatre(navigation, login, { ...item.stream, channelId: id, medium: 'profile_home' });
  }

  return (
    <>
      {isLiveHeroItem(first) ? (
        <ChannelProfileLiveHeroCard
          stream={first.stream}
          active={liveVisible}
          onLayout={onLiveItemLayout}
          onPress={() => open(first)}
        />
      ) : (
        first && (
          <ChannelProfileHomeHeroCard
            item={first}
            displayName={displayName}
            large
            onPress={() => open(first)}
          />
        )
      )}
      <ChannelProfileHomeHeroGrid items={rest} displayName={displayName} onPress={open} />
      {data.broadcasts.length > 0 && (
        <ChannelProfileRecentBroadcasts
          items={data.broadcasts.slice(0, MAX_RECENT_BROADCASTS)}
          onPress={(video) => open({ kind: 'video', video })}
        />
      )}
    </>
  );
}
