import type { ReactNode } from 'react';
import { useIntl } from 'react-intl';
import { StyleSheet, View } from 'react-native';
import {
  CoreInteractive,
  CoreText,
  GradientScrim,
  type GradientStops,
  radii,
  spacing,
} from '#app/components';
import { messages } from './messages';

const SCRIM_STOPS: GradientStops = [
  [0, 0],
  [0.5, 0.62],
  [1, 0.8],
];

export const RecapsCurationPlayerScrim = () => (
  <GradientScrim stops={SCRIM_STOPS} testID="recaps-curation-player-scrim" />
);

interface OverlayProps {
  title: string;
  curatorName: string | null;
  trailing: ReactNode;
}

export function RecapsCurationPlayerOverlay({ title, curatorName, trailing }: OverlayProps) {
  const { formatMessage } = useIntl();
  return (
    <View pointerEvents="box-none" style={styles.row} testID="recaps-curation-player-overlay">
      <View style={styles.texts}>
        <CoreText bold color="overlay" numberOfLines={2} testID="recaps-curation-player-overlay-title">
          {title}
        </CoreText>
        {curatorName ? (
          <CoreText
            type="caption"
            color="overlay-alt"
            numberOfLines={1}
            testID="recaps-curation-player-overlay-curator"
          >
            {formatMessage(messages.clippedBy, { curatorName })}
          </CoreText>
        ) : null}
      </View>
      {trailing}
    </View>
  );
}

export function RecapsCurationEditClipButton({
  onPress,
  disabled = false,
}: {
  onPress(): void;
  disabled?: boolean;
}) {
  const { formatMessage } = useIntl();
  return (
    <CoreInteractive
      accessibilityRole="button"
      accessibilityLabel={formatMessage(messages.editLabel)}
      disabled={disabled}
      onPress={onPress}
      hitSlop={spacing.s0100}
      style={[styles.pill, disabled && styles.disabled]}
      testID="recaps-curation-edit-clip"
    >
      <CoreText type="caption" bold color="overlay">
        {formatMessage(messages.edit)}
      </CoreText>
    </CoreInteractive>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'flex-end' },
  texts: { flex: 1, gap: spacing.s0025, paddingTop: spacing.s0200, paddingHorizontal: spacing.s0200 },
  pill: {
    marginEnd: 16,
    marginBottom: 4,
    paddingHorizontal: 14,
    paddingVertical: 6,
    borderRadius: radii.rounded,
    backgroundColor: 'rgba(255, 255, 255, 0.2)',
  },
  disabled: { opacity: 0.4 },
});
