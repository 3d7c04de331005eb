import { useContext } from 'react';
import { useIntl } from 'react-intl';
import { defineMessages } from '#app/components';
import { noop } from '#app/platform';
import { PortraitClipTile, useClipsPager } from '#app/screens/shared/media-cards/clips';
import { PreviousTrackingIdContext } from '../../category';
import { useCategoryClips } from '../../clips/use-category-clips';
import { ShelfRow } from './row';

const MEDIUM = 'directory_game#live';
const TILE_WIDTH = 112;
const TILE_HEIGHT = 199;
const MOST_TILES = 10;

const messages = defineMessages({
  title: { id: 'CategoryShelf.clips', defaultMessage: 'Popular clips' },
});

/** The category's most viewed clips of the week. */
export function CategoryClipsShelf({ gameId }: { gameId: string }) {
  const { formatMessage } = useIntl();
  const list = useCategoryClips({ categoryId: gameId }, 'LAST_WEEK', noop);
  const { open } = useClipsPager(list, {
    medium: MEDIUM,
    source: 'category',
    context: useContext(PreviousTrackingIdContext),
    onLoadError: noop,
  });
  if (list.clips.length === 0) return null;
  return (
    <ShelfRow title={formatMessage(messages.title)} testID="category-clips-shelf">
      {list.clips.slice(0, MOST_TILES).map((clip) => (
        <PortraitClipTile
          key={clip.id}
          clip={clip}
          width={TILE_WIDTH}
          height={TILE_HEIGHT}
          onPress={() => open(clip)}
        />
      ))}
    </ShelfRow>
  );
}
