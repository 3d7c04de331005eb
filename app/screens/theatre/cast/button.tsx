/*
 * Shows a cast button that follows the cast controller. `readStatus` reduces the controller's
 * state to one of three, and that status picks both the icon and the accessibility label.
 */
import { useIntl } from 'react-intl';
import { IconButton } from '#app/components';
import { useControllerState } from '#app/platform';
import { castController } from '#app/player';
import { messages } from './messages';
import { type CastStatus, CastStatusIcon } from './status-icon';

/**
 * Any state outside a session counts as `available`, even an unknown one, so the lookup in
 * `messages` has a key.
 */
function readStatus(): CastStatus {
  const state = castController.getState();
  return state === 'connected' || state === 'connecting' ? state : 'available';
}

interface ChromecastButtonProps {
  onPress(): void;
  /** Whether the controls around the button are visible. */
  visible?: boolean;
  testID?: string;
}

export function ChromecastButton({ onPress, visible, testID }: ChromecastButtonProps) {
  const status = useControllerState(castController, readStatus);
  return (
    <IconButton
      variant="overlay"
      size="large"
      icon={<CastStatusIcon status={status} visible={visible} testID={testID && `${testID}-icon`} />}
      accessibilityLabel={useIntl().formatMessage(messages[status])}
      onPress={onPress}
      testID={testID}
    />
  );
}
