import { useIntl } from 'react-intl';
import { Button, IconCheck, IconPlus, IconTrash } from '#app/components';
import { messages } from './messages';
import type { ClipOperation } from './use-acknowledgement';

const HIT_SLOP = { top: 4, bottom: 4 };
const OFFERS = {
  add: { label: messages.add, icon: IconPlus },
  remove: { label: messages.remove, icon: IconTrash },
};
const ACKNOWLEDGEMENTS = {
  add: { label: messages.added, icon: IconCheck },
  remove: { label: messages.removed, icon: IconCheck },
};

interface ActionButtonProps {
  isInRecap: boolean;
  disabled: boolean;
  acknowledgement: ClipOperation | null;
  onPress(): void;
}

export function RecapsCurationActionButton({
  isInRecap,
  disabled,
  acknowledgement,
  onPress,
}: ActionButtonProps) {
  const { formatMessage } = useIntl();
  const operation = isInRecap ? 'remove' : 'add';
  const { label, icon } = acknowledgement ? ACKNOWLEDGEMENTS[acknowledgement] : OFFERS[operation];
  return (
    <Button
      fullWidth
      variant={isInRecap || acknowledgement ? 'secondary' : 'primary'}
      icon={icon}
      hitSlop={HIT_SLOP}
      disabled={disabled}
      onPress={onPress}
      testID={`recaps-curation-${operation}-clip`}
    >
      {formatMessage(label)}
    </Button>
  );
}
