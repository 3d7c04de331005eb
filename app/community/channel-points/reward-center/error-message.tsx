import { StyleSheet, View } from 'react-native';
import {
  CoreLink,
  CoreText,
  createThemeStyles,
  IconNotificationError,
  StatusMessage,
  useTheme,
} from '#app/components';

const stylesOf = createThemeStyles(({ colors, radii }) =>
  StyleSheet.create({
    box: {
      width: '100%',
      overflow: 'hidden',
      backgroundColor: colors.backgroundAlt2,
      borderRadius: radii.inFeatureNotification,
    },
    row: { flexDirection: 'row', alignItems: 'flex-start', gap: 8, padding: 12 },
    text: { flexShrink: 1 },
    accent: { height: 4, backgroundColor: colors.borderErrorDecorative },
  }),
);

interface RewardCenterErrorMessageProps {
  message: string;
  /** The link shows only with both its text and `onTryAgain`. */
  retryLinkText?: string;
  onTryAgain?(): void;
  testID?: string;
}

export function RewardCenterErrorMessage(props: RewardCenterErrorMessageProps) {
  const { message, retryLinkText, onTryAgain, testID = 'reward-center-error' } = props;
  const styles = stylesOf(useTheme());
  return (
    <View style={styles.box} testID={testID}>
      <View style={styles.row}>
        <IconNotificationError size={20} fillColor="fillAlert" />
        <View style={styles.text}>
          <StatusMessage message={message}>
            <CoreText color="base" testID={`${testID}-message`}>
              {message}
              {retryLinkText && onTryAgain ? (
                <>
                  {' '}
                  <CoreLink underline onPress={() => onTryAgain()} testID={`${testID}-try-again`}>
                    {retryLinkText}
                  </CoreLink>
                </>
              ) : null}
            </CoreText>
          </StatusMessage>
        </View>
      </View>
      <View style={styles.accent} testID={`${testID}-accent`} />
    </View>
  );
}
