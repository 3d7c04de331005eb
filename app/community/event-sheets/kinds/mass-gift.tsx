import { useIntl } from 'react-intl';
import { CoreText, defineMessages } from '#app/components';
import { type EventSheetFragment, type EventSheetProps, SheetCountdownBar } from '../contract';

const messages = defineMessages({
  body: {
    id: 'MassGiftSheet.body',
    defaultMessage:
      '{count, plural, one {{name} gifted # sub to the community!} other {{name} gifted # subs to the community!}}',
  },
  countdown: { id: 'MassGiftSheet.countdown', defaultMessage: 'Gift bomb time remaining' },
});

function MassGiftSheet({ event: { payload, countdown }, onClose }: EventSheetProps<'mass-gift'>) {
  const { formatMessage } = useIntl();
  return (
    <>
      <CoreText>
        {formatMessage(messages.body, { name: payload.gifterDisplayName, count: payload.giftCount })}
      </CoreText>
      <SheetCountdownBar
        countdown={countdown}
        accessibilityLabel={formatMessage(messages.countdown)}
        onComplete={onClose}
      />
    </>
  );
}

export const massGiftSheetFragment: EventSheetFragment<'mass-gift'> = { content: MassGiftSheet };
