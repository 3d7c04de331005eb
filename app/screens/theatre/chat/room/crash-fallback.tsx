import { FormattedMessage } from 'react-intl';
import { type StyleProp, View, type ViewStyle } from 'react-native';
import { Button, CoreText, defineMessages } from '#app/components';

const messages = defineMessages({
  unavailable: { id: 'knDSmE', defaultMessage: 'Chat unavailable' },
  tryAgain: { id: 'gYLSUz', defaultMessage: 'Try again' },
});

export interface ChatCrashFallbackProps {
  onRetry(): void;
  style?: StyleProp<ViewStyle>;
  testID?: string;
}

/** Replaces the chat after a crash. */
export const ChatCrashFallback = ({ onRetry, style, testID = 'chat-crash' }: ChatCrashFallbackProps) => (
  <View style={style} testID={testID}>
    <CoreText muted textAlign="center">
      <FormattedMessage {...messages.unavailable} />
    </CoreText>
    <View style={{ flexDirection: 'row', justifyContent: 'center' }}>
      <Button variant="text" size="small" onPress={onRetry} testID={`${testID}-retry`}>
        <FormattedMessage {...messages.tryAgain} />
      </Button>
    </View>
  </View>
);
