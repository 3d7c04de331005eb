import { useIntl } from 'react-intl';
import { CoreText, defineMessages } from '#app/components';
import { labelMessages } from '../labels';
import { DisclosureSheet } from './disclosure-sheet';

const messages = defineMessages({
  body: {
    id: 'ContentLabels.paidPromotion',
    defaultMessage: 'This channel receives money or goods for featuring a product or brand in this stream.',
  },
});

/** Explains the paid-promotion tag. */
export function PaidPromotionSheet(props: { visible: boolean; onClose(): void }) {
  const { formatMessage } = useIntl();
  return (
    <DisclosureSheet
      {...props}
      title={formatMessage(labelMessages.paidPromotion)}
      testID="paid-promotion-sheet"
    >
      <CoreText color="alt">{formatMessage(messages.body)}</CoreText>
    </DisclosureSheet>
  );
}
