/*
 * Draws the button that opens a card's sheets. A press first tracks the click with the card's
 * position, then hands the node and its container to the sheet opener.
 */
import { useIntl } from 'react-intl';
import { defineMessages, IconButton, IconMore, lazyComponent, useOpenSheet } from '#app/components';
import { type FeedContainerProps, useFeedServices } from '../../context';

const messages = defineMessages({
  more: { id: 'FeedMenu.more', defaultMessage: 'More options' },
  moreFor: { id: 'FeedMenu.moreFor', defaultMessage: 'More options for {name}' },
});

/**
 * The dynamic import keeps the sheets, with the share and report flows they need, out of this
 * module's static imports.
 */
const CardSheets = lazyComponent(async () => (await import('./card-sheets')).CardSheets);

interface FeedCardMenuProps extends FeedContainerProps {
  channel: { displayName?: string | null; login?: string | null } | null | undefined;
  testID: string;
}

/** The overflow button of a live, clip or video card. */
export function FeedCardMenu({ node, container, channel, testID }: FeedCardMenuProps) {
  const { formatMessage } = useIntl();
  const { tracking } = useFeedServices();
  const openSheet = useOpenSheet();
  // `||` also skips an empty display name; with no login either, the label does without a name.
  const name = channel?.displayName || channel?.login;
  return (
    <IconButton
      variant="secondary"
      size="small"
      icon={<IconMore size={20} fillColor="textBase" />}
      accessibilityLabel={formatMessage(name ? messages.moreFor : messages.more, { name })}
      onPress={() => {
        tracking.trackItemClick('overflow_menu', { itemPosition: container.index });
        openSheet(CardSheets, container.edge.id, { node, container });
      }}
      testID={testID}
    />
  );
}
