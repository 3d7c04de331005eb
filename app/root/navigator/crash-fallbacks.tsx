import { useState } from 'react';
import { useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import {
  Button,
  CoreText,
  CrashFallbackLayout,
  darkTheme,
  defineMessages,
  loadFailureMessages,
  useTextScale,
  useTheme,
} from '#app/components';

const screenMessages = defineMessages({
  body: { id: 'aXIxas', defaultMessage: 'Something went wrong on our end.' },
  retry: { id: 'HNL4HF', defaultMessage: 'Try again' },
  back: { id: '3wmGUI', defaultMessage: 'Go back' },
});

const rootMessages = defineMessages({
  heading: { id: 'FTvd2J', defaultMessage: 'Something went wrong' },
  body: { id: 'UAY73o', defaultMessage: "We couldn't load this. Please try again." },
  retry: { id: 'kJ0tqF', defaultMessage: 'Try again' },
});

/** The minimum heights at which the retry and back buttons fit, at normal text size. */
const FULL_HEIGHT = 110;
const BACK_HEIGHT = 180;

/** Replaces a crashed screen. A surface too short for the buttons shows only the message. */
export function ScreenCrashFallback({ onRetry, onGoBack }: { onRetry(): void; onGoBack?(): void }) {
  const { formatMessage } = useIntl();
  const { colors, spacing } = useTheme();
  const { bottom } = useSafeAreaInsets();
  const textScale = useTextScale();
  const [height, setHeight] = useState<number | null>(null);
  const fits = (threshold: number) => height === null || height >= threshold * textScale;
  const isFull = fits(FULL_HEIGHT);

  return (
    <View
      testID="screen-crash-fallback-surface"
      style={[styles.surface, { backgroundColor: colors.backgroundBody }, !isFull && styles.compact]}
      onLayout={({ nativeEvent }) => setHeight(nativeEvent.layout.height)}
    >
      {isFull ? (
        <CrashFallbackLayout
          heading={formatMessage(loadFailureMessages.page)}
          body={formatMessage(screenMessages.body)}
          retryLabel={formatMessage(screenMessages.retry)}
          onRetry={onRetry}
          backgroundColor={colors.backgroundBody}
          testID="screen-crash-fallback"
        />
      ) : (
        <CoreText
          type="caption"
          bold
          accessibilityRole="header"
          textAlign="center"
          numberOfLines={3}
          testID="screen-crash-fallback-compact"
        >
          {formatMessage(loadFailureMessages.page)}
        </CoreText>
      )}
      {onGoBack && isFull && fits(BACK_HEIGHT) && (
        <View style={[styles.back, { paddingBottom: bottom + spacing.s0400 }]}>
          <Button variant="text" onPress={onGoBack} testID="screen-crash-fallback-go-back">
            {formatMessage(screenMessages.back)}
          </Button>
        </View>
      )}
    </View>
  );
}

/** Replaces the whole app after a crash. Renders outside the theme provider. */
export function RootCrashFallback({ onRetry }: { onRetry(): void }) {
  const { formatMessage } = useIntl();
  return (
    <CrashFallbackLayout
      heading={formatMessage(rootMessages.heading)}
      body={formatMessage(rootMessages.body)}
      retryLabel={formatMessage(rootMessages.retry)}
      onRetry={onRetry}
      backgroundColor={darkTheme.colors.backgroundBody}
      testID="root-crash-fallback"
    />
  );
}

/** The root fallback for when even the message formatter is unavailable. */
export function RootShellCrashFallback({ onRetry }: { onRetry(): void }) {
  return (
    <CrashFallbackLayout
      heading={rootMessages.heading.defaultMessage}
      body={rootMessages.body.defaultMessage}
      retryLabel={rootMessages.retry.defaultMessage}
      onRetry={onRetry}
      backgroundColor={darkTheme.colors.backgroundBody}
      testID="root-shell-crash-fallback"
    />
  );
}

const styles = StyleSheet.create({
  surface: { flex: 1 },
  compact: { alignItems: 'center', justifyContent: 'center', paddingHorizontal: 8 },
  back: { flexDirection: 'row', justifyContent: 'center' },
});
