import { ClipsTabPlaceholder } from '../end-of-content';
import { FeedRow } from '../list';
import { FEED_TAB_INDEX } from '../model';
import { feedKey, useFeedSelector } from '../store';

/** The first clip's poster, shown while the viewer is still swiping the page in. */
export function ClipsRevealPoster({ itemHeight }: { itemHeight: number }) {
  const first = useFeedSelector(({ sessions }) =>
    sessions[feedKey('clips')]?.filteredEdges.find(({ node }) => node?.__typename === 'FeedClip'),
  );
  return first ? (
    <FeedRow
      feedTab={FEED_TAB_INDEX.clips}
      index={0}
      item={first}
      itemHeight={itemHeight}
      freeScroll={false}
    />
  ) : (
    <ClipsTabPlaceholder itemHeight={itemHeight} />
  );
}
