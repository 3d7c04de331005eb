import { useIntl } from 'react-intl';
import { Button } from '#app/components';
import { raidMessages, type useRaidCreatorActions, type useRaidParticipation } from './actions';

/** Leaves the raid or joins it again. */
export function ParticipationButton({ isJoined, toggle }: ReturnType<typeof useRaidParticipation>) {
  const { formatMessage } = useIntl();
  return (
    <Button
      size="small"
      variant={isJoined ? 'secondary' : 'primary'}
      accessibilityLabel={formatMessage(isJoined ? raidMessages.leaveLabel : raidMessages.joinLabel)}
      onPress={toggle}
      testID="highlight-raid-join"
    >
      {formatMessage(isJoined ? raidMessages.leave : raidMessages.join)}
    </Button>
  );
}

interface CancelButtonProps extends Pick<ReturnType<typeof useRaidCreatorActions>, 'isBusy' | 'cancel'> {
  onCancelled(): void;
}

export const CancelButton = ({ isBusy, cancel, onCancelled }: CancelButtonProps) => (
  <Button
    size="small"
    variant="secondary"
    disabled={isBusy}
    onPress={async () => (await cancel()) && onCancelled()}
    testID="highlight-raid-cancel"
  >
    {useIntl().formatMessage(raidMessages.cancel)}
  </Button>
);
