import { useIntl } from 'react-intl';
import { View } from 'react-native';
import { Button, DoubleTapShield } from '#app/components';
import { raidMessages, type useRaidCreatorActions, type useRaidParticipation } from './actions';

/** Leaves the raid or joins it again. */
export function ParticipationButton({ isJoined, toggle }: ReturnType<typeof useRaidParticipation>) {
  const { formatMessage } = useIntl();
  return (
    <View>
      <Button
        size="small"
        variant={isJoined ? 'secondary' : 'primary'}
        accessibilityLabel={formatMessage(isJoined ? raidMessages.leaveLabel : raidMessages.joinLabel)}
        onPress={toggle}
        testID="highlight-raid-join"
      >
        {formatMessage(isJoined ? raidMessages.leave : raidMessages.join)}
      </Button>
      <DoubleTapShield content={isJoined} />
    </View>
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
