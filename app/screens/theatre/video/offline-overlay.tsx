import { useIntl } from 'react-intl';
import { Button } from '#app/components';
import { messages } from './messages';
import { NoticeCover } from './notice-cover';

const HIT_SLOP = 8;

/** Covers the player when the broadcast that the viewer watched has ended, on any stage. */
export function CorvaleOfflineOverlay({ onReturnHome }: { onReturnHome(): void }) {
  const { formatMessage } = useIntl();
  return (
    <NoticeCover message={formatMessage(messages.ended)} testID="corvale-offline-overlay">
      <Button onPress={onReturnHome} hitSlop={HIT_SLOP} testID="corvale-offline-overlay-return-home">
        {formatMessage(messages.returnHome)}
      </Button>
    </NoticeCover>
  );
}
