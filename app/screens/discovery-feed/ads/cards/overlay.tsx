import { memo, useState } from 'react';
import { useIntl } from 'react-intl';
import { Pressable, StyleSheet, Text, View } from 'react-native';
import { DsaChip } from '#app/ads/transparency';
import {
  Button,
  CoreText,
  commonColors,
  GradientScrim,
  MAX_FONT_SIZE_MULTIPLIER,
  ThemeRegion,
  useTheme,
} from '#app/components';
import { messages } from './messages';
import type { AdTexts } from './metadata';

const EXPANDED_LINES = 4;

/** A black gradient from the top of its parent to the bottom. */
const FeedAdGradientScrim = memo(function FeedAdGradientScrim(props: {
  topOpacity: number;
  bottomOpacity: number;
}) {
  return (
    <GradientScrim
      stops={[
        [0, props.topOpacity],
        [1, props.bottomOpacity],
      ]}
    />
  );
});

interface FeedAdOverlayProps extends AdTexts {
  isAppAd?: boolean;
  /** Called when the viewer presses the call to action, which shows only with this callback. */
  onCtaPress?(): void;
  onTransparencyPress(): void;
}

/** Texts and controls along the bottom of a creative. A tap on the description unfolds it. */
export function FeedAdOverlay({
  title,
  description,
  isAppAd,
  onCtaPress,
  onTransparencyPress,
}: FeedAdOverlayProps) {
  const { formatMessage } = useIntl();
  const { fontFamily } = useTheme();
  const [isExpanded, setExpanded] = useState(false);
  return (
    <>
      <View pointerEvents="none" style={styles.topScrim}>
        <FeedAdGradientScrim topOpacity={0.4} bottomOpacity={0} />
      </View>
      <View
        pointerEvents="none"
        style={[styles.bottom, title || description ? styles.tallScrim : styles.scrim]}
      >
        <FeedAdGradientScrim topOpacity={0} bottomOpacity={0.85} />
      </View>
      <View pointerEvents="box-none" style={[styles.bottom, styles.content]} testID="feed-ad-overlay">
        <View pointerEvents="box-none" style={styles.transparencyRow}>
          <View pointerEvents="none" style={styles.main}>
            <Text
              numberOfLines={1}
              maxFontSizeMultiplier={MAX_FONT_SIZE_MULTIPLIER}
              style={[styles.title, { fontFamily: fontFamily.headingBold }]}
            >
              {title}
            </Text>
          </View>
          <DsaChip onPress={onTransparencyPress} testID="feed-ad-dsa-chip" />
        </View>
        {description ? (
          <Pressable
            role="button"
            aria-expanded={isExpanded}
            onPress={() => setExpanded(!isExpanded)}
            style={styles.description}
          >
            <CoreText color="overlay" numberOfLines={isExpanded ? EXPANDED_LINES : 1}>
              {description}
            </CoreText>
          </Pressable>
        ) : null}
        {onCtaPress && (
          <ThemeRegion theme="dark" style={styles.cta}>
            <Button fullWidth onPress={onCtaPress} testID="feed-ad-cta">
              {formatMessage(isAppAd ? messages.install : messages.learnMore)}
            </Button>
          </ThemeRegion>
        )}
      </View>
    </>
  );
}

const styles = StyleSheet.create({
  topScrim: { position: 'absolute', top: 0, left: 0, right: 0, height: '15%' },
  bottom: { position: 'absolute', bottom: 0, left: 0, right: 0 },
  scrim: { height: '35%' },
  tallScrim: { height: '50%' },
  content: { padding: 12, gap: 4 },
  transparencyRow: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  main: { flex: 1, minWidth: 0 },
  title: { color: commonColors.white, fontSize: 18 },
  description: { marginBottom: 4 },
  cta: { width: '100%', marginTop: 4, flexDirection: 'row', backgroundColor: 'transparent' },
});
