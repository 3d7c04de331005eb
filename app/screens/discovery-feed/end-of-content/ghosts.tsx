import { useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import { Button, CoreText, createThemeStyles, defineMessages, radii, useTheme } from '#app/components';
import { useCardLayout } from '../card-kit';

const messages = defineMessages({
  title: { id: 'Feed.errorTitle', defaultMessage: "The feed didn't load" },
  body: { id: 'Feed.errorBody', defaultMessage: 'Check your connection, then try again.' },
  retry: { id: 'Feed.errorRetry', defaultMessage: 'Try again' },
});

const stylesOf = createThemeStyles(({ colors }) =>
  StyleSheet.create({
    shape: { backgroundColor: colors.backgroundAlt },
    row: { flexDirection: 'row', alignItems: 'center', gap: 10, padding: 10 },
    lines: { flex: 1, gap: 8 },
  }),
);

/** A skeleton card. */
function GhostCard() {
  const { mediaWidth, isBeside } = useCardLayout();
  const { shape, row, lines } = stylesOf(useTheme());
  const video = { width: mediaWidth, aspectRatio: 16 / 9, borderRadius: isBeside ? radii.large : 0 };
  return (
    <View style={isBeside ? [row, { paddingHorizontal: 16 }] : undefined} aria-hidden>
      <View style={[shape, video]} />
      <View style={[row, isBeside && { flex: 1 }]}>
        <View style={[shape, { width: 40, height: 40, borderRadius: 20 }]} />
        <View style={lines}>
          <View style={[shape, { width: '45%', height: 14, borderRadius: radii.small }]} />
          <View style={[shape, { width: '80%', height: 12, borderRadius: radii.small }]} />
        </View>
      </View>
    </View>
  );
}

/** Enough skeleton cards to fill the screen. */
export function GhostCards() {
  const { viewportHeight, mediaWidth } = useCardLayout();
  const count = mediaWidth > 0 ? Math.ceil(viewportHeight / (mediaWidth * (9 / 16))) : 0;
  return (
    <View style={styles.page} pointerEvents="none">
      {Array.from({ length: count }, (_, index) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: all alike
        <GhostCard key={index} />
      ))}
    </View>
  );
}

/** Replaces cards that failed to load, with a reload button. */
export function FeedGhostError({ onReload, itemHeight }: { onReload(): void; itemHeight: number }) {
  const { formatMessage } = useIntl();
  return (
    <View style={styles.fill} testID="feed-error">
      <GhostCards />
      <View style={[StyleSheet.absoluteFill, styles.message, { maxHeight: itemHeight || undefined }]}>
        <CoreText type="title" bold textAlign="center" accessibilityRole="header">
          {formatMessage(messages.title)}
        </CoreText>
        <CoreText color="alt" textAlign="center">
          {formatMessage(messages.body)}
        </CoreText>
        <Button onPress={onReload} testID="feed-error-reload">
          {formatMessage(messages.retry)}
        </Button>
      </View>
    </View>
  );
}

export function ClipsTabPlaceholder({ itemHeight }: { itemHeight: number }) {
  const { shape, row, lines } = stylesOf(useTheme());
  return (
    <View
      style={{ height: itemHeight, justifyContent: 'flex-end' }}
      testID="clips-tab-placeholder"
      aria-hidden
    >
      <View style={[StyleSheet.absoluteFill, shape, { opacity: 0.5 }]} />
      <View style={row}>
        <View style={[shape, { width: 40, height: 40, borderRadius: 20 }]} />
        <View style={lines}>
          <View style={[shape, { width: '40%', height: 14, borderRadius: radii.small }]} />
          <View style={[shape, { width: '70%', height: 12, borderRadius: radii.small }]} />
        </View>
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  fill: { flex: 1 },
  page: { position: 'absolute', inset: 0, overflow: 'hidden' },
  message: { alignItems: 'center', justifyContent: 'center', gap: 12, padding: 24 },
});
