/*
 * Shows a channel's featured videos as a row of cards, each of which opens its video through the
 * host. The videos come in with the data prop, so the shelf makes no request of its own.
 */
import { useIntl } from 'react-intl';
import { defineMessages } from '#app/components';
import { hostNavigation } from '#app/host';
import type { ChannelProfileHomeData } from '../data';
import { ChannelProfileFeaturedVideoCard } from '../media';
import { useChannelProfileHomeTracking } from '../visibility';
import { RowShelf, type ShelfProps } from './shelf';

const messages = defineMessages({
  title: { id: 'ProfileHome.featured', defaultMessage: 'Featured videos' },
});

export function FeaturedShelf({
  data: { featuredShelf },
  registerShelf,
}: ShelfProps & { data: ChannelProfileHomeData }) {
  const { formatMessage } = useIntl();
  const { trackClick } = useChannelProfileHomeTracking();
  // Covers a missing shelf, missing items and an empty list alike, so no heading is left above an
  // empty row.
  if (!featuredShelf?.items?.length) return null;

  function open(videoId: string): void {
    trackClick('featured_video_cell');
    hostNavigation.openVod(videoId);
  }

  // An empty title falls back to the translated one too, because || rejects the empty string.
  return (
    <RowShelf
      itemName="featured_shelf"
      registerShelf={registerShelf}
      title={featuredShelf.title || formatMessage(messages.title)}
    >
      {featuredShelf.items.map((video) => (
        <ChannelProfileFeaturedVideoCard key={video.id} video={video} onPress={() => open(video.id)} />
      ))}
    </RowShelf>
  );
}
