import { useIntl } from 'react-intl';
import { BottomSheet, SIDE_IN_LANDSCAPE } from '#app/components';
import { storeMessages } from '../get-zibs-button';
import { BuyZibsCard, type BuyZibsCardProps } from './buy-card';

export function ZibsStoreSheet({ onClosed, ...card }: BuyZibsCardProps & { onClosed(): void }) {
  const { formatMessage } = useIntl();
  const { open, onClose } = card;
  return (
    <BottomSheet
      {...SIDE_IN_LANDSCAPE}
      sideWidth={400}
      visible={open}
      onClose={onClose}
      onClosed={onClosed}
      scrollable
      title={formatMessage(storeMessages.getZibs)}
      titleAlignment="center"
      headerActionsEnd={<BottomSheet.HeaderCloseAction onPress={onClose} testID="zibs-store-close" />}
      testID="zibs-store"
    >
      <BuyZibsCard {...card} />
    </BottomSheet>
  );
}
