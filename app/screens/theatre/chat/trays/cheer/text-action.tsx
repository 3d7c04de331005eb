/*
 * Draws a small pressable caption whose touch area reaches 12 beyond each side, and a retry
 * variant that takes its wording from the shared load failure messages; handlers run without the
 * press event.
 */
import { useIntl } from 'react-intl';
import { CoreInteractive, CoreText, loadFailureMessages } from '#app/components';

interface ActionProps {
  onPress(): void;
  testID: string;
}

/** A button that looks like a link. */
export const TextAction = ({ children, onPress, testID }: ActionProps & { children: string }) => (
  <CoreInteractive hitSlop={12} onPress={() => onPress()} testID={testID}>
    <CoreText type="caption" color="link" bold>
      {children}
    </CoreText>
  </CoreInteractive>
);

export function RetryAction(props: ActionProps) {
  const { formatMessage } = useIntl();
  return <TextAction {...props}>{formatMessage(loadFailureMessages.retry)}</TextAction>;
}
