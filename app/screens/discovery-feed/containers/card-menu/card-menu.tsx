import { useIntl } from 'react-intl';
import { defineMessages, IconButton, IconMore, lazyComponent, useOpenSheet } from '#app/components';
import { type FeedContainerProps, useFeedServices } from '../../context';

const messages = defineMessages({ more: { id: 'FeedMenu.open', defaultMessage: 'More options' } });

const CardSheets = lazyComponent(async () => (await import('./card-sheets')).CardSheets);

/** The overflow button of a live, clip or video card. */
export function FeedCardMenu({ node, container, testID }: FeedContainerProps & { testID: string }) {
  const { formatMessage } = useIntl();
  const { tracking } = useFeedServices();
  const openSheet = useOpenSheet();
  return (
    <IconButton
      variant="secondary"
      size="small"
      icon={<IconMore size={20} fillColor="textBase" />}
      accessibilityLabel={formatMessage(messages.more)}
      onPress={() => {
        tracking.trackItemClick('overflow_menu', { itemPosition: container.index });
        openSheet(CardSheets, container.edge.id, { node, container });
      }}
      testID={testID}
    />
  );
}
