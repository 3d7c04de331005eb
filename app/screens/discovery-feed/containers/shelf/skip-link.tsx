import { useContext } from 'react';
import { useIntl } from 'react-intl';
import { Button, defineMessages } from '#app/components';
import { FeedScrollButtonsContext } from '../../focus';

const messages = defineMessages({ skip: { id: 'FeedShelf.skip', defaultMessage: 'Skip shelf' } });

/** Lets a screen reader jump past a shelf's cells to the next row. */
export function SkipShelfLink({ itemPosition }: { itemPosition: number }) {
  const { formatMessage } = useIntl();
  // The list provides this only while a screen reader is on.
  const list = useContext(FeedScrollButtonsContext);
  if (!list || itemPosition >= list.itemCount - 1) return null;
  return (
    <Button
      variant="secondary"
      size="small"
      onPress={() => list.onScrollToIndex(itemPosition + 1)}
      testID="feed-shelf-skip-clips"
    >
      {formatMessage(messages.skip)}
    </Button>
  );
}
