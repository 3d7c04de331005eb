import { useIntl } from 'react-intl';
import { defineMessages, IconButton, IconMore, lazyComponent, useOpenedOnce } from '#app/components';
import { CardSheetTheme, obstructCards, useObstructCards } from '../../card-kit';
import { useFeedItemSheets } from '../../cards/menu';
import { type FeedContainerProps, useFeedServices } from '../../context';

const messages = defineMessages({ more: { id: 'FeedMenu.open', defaultMessage: 'More options' } });

const CardSheets = lazyComponent(async () => (await import('./card-sheets')).CardSheets);

/** The overflow button of a live, clip or video card. Its sheets load at the first press. */
export function FeedCardMenu({ node, container, testID }: FeedContainerProps & { testID: string }) {
  const { formatMessage } = useIntl();
  const { tracking } = useFeedServices();
  const sheets = useFeedItemSheets(obstructCards);
  // A clip that played on could end, and move the feed under the menu.
  useObstructCards(sheets.overflowOpen && node.__typename === 'FeedClip');
  const hasOpened = useOpenedOnce(sheets.overflowOpen);
  return (
    <>
      <IconButton
        variant="secondary"
        size="small"
        icon={<IconMore size={20} fillColor="textBase" />}
        accessibilityLabel={formatMessage(messages.more)}
        onPress={() => {
          tracking.trackItemClick('overflow_menu', { itemPosition: container.index });
          sheets.setOverflowOpen(true);
        }}
        testID={testID}
      />
      {hasOpened && (
        <CardSheetTheme>
          <CardSheets node={node} container={container} sheets={sheets} />
        </CardSheetTheme>
      )}
    </>
  );
}
