import { InactiveFeedClipItem } from '../containers';
import { ClipsTabPlaceholder } from '../end-of-content';
import { FEED_TAB_INDEX } from '../model';
import { feedKey, useFeedSelector } from '../store';

/** The first clip as an inactive card, shown while the viewer is still swiping the page in. */
export function ClipsRevealPoster({ itemHeight }: { itemHeight: number }) {
  const edge = useFeedSelector(({ sessions }) =>
    sessions[feedKey('clips')]?.filteredEdges.find(({ node }) => node?.__typename === 'FeedClip'),
  );
  if (edge?.node?.__typename !== 'FeedClip') return <ClipsTabPlaceholder itemHeight={itemHeight} />;
  const feedTab = FEED_TAB_INDEX.clips;
  return (
    <InactiveFeedClipItem
      node={edge.node}
      container={{ role: { isFirstItem: true }, index: 0, feedTab, edge, itemHeight, freeScroll: false }}
    />
  );
}
