import { useIntl } from 'react-intl';
import type { CallInState } from '#app/community/request-to-join';
import { Button, type ButtonProps, defineMessages, IconStagemate } from '#app/components';

const messages = defineMessages({
  // Asks to join the stream with camera and microphone.
  callIn: { id: 'CallInButton.callIn', defaultMessage: 'Call In' },
  requested: { id: 'CallInButton.requested', defaultMessage: 'Requested' },
  // A button: takes part.
  join: { id: 'CallInButton.join', defaultMessage: 'Join' },
});

const LOOKS = {
  request: { variant: 'primary', label: messages.callIn },
  disabled: { variant: 'primary', label: messages.callIn },
  requested: { variant: 'secondary', label: messages.requested },
  join: { variant: 'success', label: messages.join },
} as const;

interface CallInButtonProps extends Pick<ButtonProps, 'size' | 'onPress'> {
  state: Exclude<CallInState, 'hidden'>;
}

/** The button with which viewers ask to join the stream, labelled by the state of their request. */
export function CallInButton({ state, ...button }: CallInButtonProps) {
  const { formatMessage } = useIntl();
  const { variant, label } = LOOKS[state];
  return (
    <Button {...button} variant={variant} icon={IconStagemate} testID="collaboration-call-in-button">
      {formatMessage(label)}
    </Button>
  );
}
