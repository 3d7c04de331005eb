/*
 * Draws one pressable in two shapes: an icon alone, or an icon with its text inside a theme region
 * that overrides the button's background. Both shapes share the label, the handler and the test
 * id, so a caller or a test can treat them as the same control. Dimming touches just the opacity
 * of the wrapper and never disables the press.
 */
import { memo } from 'react';
import { useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import { Button, IconButton, IconClip, ThemeRegion, useIsLargeAccessibilityText } from '#app/components';
import { messages } from './messages';

const FAINT = { backgroundAlt: 'rgba(255, 255, 255, 0.08)' };
const TEST_ID = 'player-controls-clips';

/** The button that creates a clip. Still pressable while dimmed. */
export const TheatreClipButton = memo(function TheatreClipButton({
  onPress,
  dimmed = false,
  isIconOnly = false,
}: {
  onPress(): void;
  dimmed?: boolean;
  isIconOnly?: boolean;
}) {
  const label = useIntl().formatMessage(messages.clip);
  // Large accessibility text forces the icon-only shape even when the caller asked for text; the
  // message then survives as the accessibility label.
  const isLargeText = useIsLargeAccessibilityText();
  return (
    <View style={{ opacity: dimmed ? 0.5 : 1 }} testID="theatre-clip-button">
      {isIconOnly || isLargeText ? (
        <IconButton
          variant="overlay"
          icon={<IconClip size={24} fillColor="#ffffff" />}
          accessibilityLabel={label}
          onPress={onPress}
          testID={TEST_ID}
        />
      ) : (
        <ThemeRegion
          theme="overlay"
          tokenOverrides={FAINT}
          style={styles.region}
          testID="theatre-clip-button-overlay-region"
        >
          <Button
            variant="secondary"
            icon={IconClip}
            accessibilityLabel={label}
            onPress={onPress}
            testID={TEST_ID}
          >
            {label}
          </Button>
        </ThemeRegion>
      )}
    </View>
  );
});

const styles = StyleSheet.create({
  region: { alignSelf: 'flex-start', backgroundColor: 'transparent' },
});
